/*
 * Builds the side-by-side comparison of a hero's two records, and the popup that carries it in.
 * HeroCompareAppear picks an effect by kind, hangs the comparison on the effect's moving layer and
 * waits for the end; then the "playone" layers go and the comparison may add its own light.
 */
#include "features/heroes/scene/hero_comparer_win.h"

#include "controls/tap.h"
#include "display/stage.h"
#include "ui/animation/frame_tween.h"
#include "ui/builder/common_uis.h"
#include "ui/effects/effect.h"
#include "ui/icon.h"

#include <cmath>

namespace zizod {
namespace {

struct Column {
    Ref<Container> icon;
    Ref<UITextField> stars, attack, hp, armor, backHp;

    void show(const Ref<PetDto>& hero) const {
        showIcon(icon, hero);
        stars->text("x" + std::to_string(hero->star ? hero->star->star : 0));
        attack->text(hero->attack);
        hp->text(hero->hp);
        armor->text(hero->armor);
        backHp->text(hero->backHp);
    }
};

} // namespace

HeroComparerWin::HeroComparerWin(const Ref<PetDto>& before, const Ref<PetDto>& now, Kind kind) : kind_(kind) {
    title->select(kind);
    Column{lIcon, lStart, lAtt, lHp, lArrmor, lBackHp}.show(before);
    Column{nIcon, nStart, nAtt, nHp, nArrmor, nBackHp}.show(now);
    // Cutting to whole numbers, such as 200 for a width of 401, keeps the pivot off half pixels.
    const Point size = designSize().value();
    pivotX(std::trunc(size.x / 2));
    pivotY(std::trunc(size.y / 2));
}

void HeroComparerWin::addEff() {
    if (kind_ == QUALITY) playOnce(UI10081::hero_UpQuality, this, {lIcon->x() + 3, lIcon->y() + 3});
}

HeroCompareAppear::HeroCompareAppear(Ref<PetDto> before, Ref<PetDto> now, HeroComparerWin::Kind kind)
    : WindowBase({.centred = false, .closeOutside = true}, std::string(UI10081::LAYOUT)), before_(std::move(before)),
      now_(std::move(now)), kind_(kind) {}

void HeroCompareAppear::build() {
    const auto effect = as<CombineAnimation>(CommonUIs::createUI(
        kind_ == HeroComparerWin::STAR ? UI10081::eff_StartHeroComper : UI10081::eff_QualityHeroComper));
    const auto carrier = as<FrameTween>(effect->getAnimation("tweenObj"));
    const auto comparison = make<HeroComparerWin>(before_, now_, kind_);
    as<Container>(carrier->tweenObject())->add(comparison);
    tap(comparison->closeBtn, [this] { close(); });

    // Only the carrier takes touches, since the close button rides on it and other layers could
    // lie over it.
    for (const auto& layer : effect->getAnimations())
        if (layer) layer->touchable(layer == carrier);
    effect->loop(false);
    // The listener holds plain pointers: a Ref to the effect inside its own listener would keep it
    // alive.
    effect->addEventListener(scope(), "complete", [played = effect.get(), shown = comparison.get()] {
        for (const auto& layer : played->getAnimations())
            if (layer && layer->name().starts_with("playone")) layer->removeFromParent();
        shown->addEff();
    });
    add(effect);
}

// Centring is switched off in the constructor, so the popup puts its own origin at the middle of
// the stage here.
void HeroCompareAppear::resize() { place(Stage::get().width() / 2, std::round(Stage::get().height() / 2)); }

} // namespace zizod
