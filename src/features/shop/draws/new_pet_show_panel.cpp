/*
 * Stages the reveal of one hero. A new hero first gets an omen, whose end or a touch leads to
 * `burst`; an owned one goes to `burst` directly. `burst` shows the figure, and then either the
 * name and stars or the fragments. The parts start together and are set apart by delays, while
 * `heroShown_` decides what a touch does. The small helpers above the class's methods carry the
 * shared motions.
 */
#include "features/shop/draws/new_pet_show_panel.h"

#include "controls/parts.h"
#include "controls/way_out.h"
#include "display/quad.h"
#include "display/tween.h"
#include "display/ui_text_field.h"
#include "game/data/pet_util.h"
#include "shell/gettext.h"
#include "shell/layers.h"
#include "shell/sound_manager.h"
#include "ui/animation/skeletal_loader.h"
#include "ui/builder/common_uis.h"
#include "ui/effects/effect.h"
#include "ui/icon.h"

#include <algorithm>

namespace zizod {
namespace {

constexpr double drawnFigureScale = 0.9, starScale = 0.42, fragmentScale = 0.76;
// Seconds after the burst.
constexpr double ribbonComes = 0.35, nameComes = 0.55, firstStarComes = 0.85, starsApart = 0.2, fragmentsCome = 0.3;

/// Lets it fall into its place from `times` its size.
Tween& stamp(const Ref<DisplayObject>& part, double times, double delay) {
    // The scale that the part has now is the one it ends with, so it must be set before the call.
    // A star at 0.42 with `times` 3 starts at 1.26.
    const double scale = part->scaleX();
    part->visible(true);
    // Stays clear through the delay, although it is already visible and enlarged.
    part->alpha(0);
    part->scale(scale * times);
    return tween(part->scope(), part, 0.2, Ease::easeIn).scaleTo(scale, scale).fadeTo(1).delay(delay);
}

void fadeIn(const Ref<DisplayObject>& part, double seconds, double delay = 0) {
    part->visible(true);
    part->alpha(0);
    tween(part->scope(), part, seconds, Ease::easeOut).fadeTo(1).delay(delay);
}

// The white sheet disposes of itself when it has faded, so that none is left lying over the
// window.
void flash(Container& screen, double strength) {
    const auto white = make<Quad>(Layers::SCENE_DESIGN_WIDTH, Layers::screenHeight(), 0xFFFFFF);
    white->alpha(strength);
    screen.add(white);
    tween(white->scope(), white, 0.45, Ease::easeOut).fadeTo(0).onEnd([own = white.get()] { own->dispose(); });
}

} // namespace

// Only the first entry counts.
Ref<ZizodPackItemDto> fragmentsOf(const PetDto& hero) { return hero.scrapGet.empty() ? nullptr : hero.scrapGet[0]; }

NewPetShowPanel::NewPetShowPanel(Ref<PetDto> hero, bool isNew)
    : Window({.alsoLoads = {LIGHTS_LAYOUT}}), hero_(std::move(hero)), isNew_(isNew) {
    name("reveal");
}

std::string NewPetShowPanel::light(const char* kind) const {
    // A score outside the known classes takes the light of the nearest one, so the template's name
    // stays within the range.
    return kind +
           std::to_string(std::clamp<int>(hero_->score, PetConfig::SCORE_TYPE_COMMON, PetConfig::SCORE_TYPE_SHENHUA));
}

void NewPetShowPanel::build() {
    view->touchGroup(true);
    // The whole view takes the touch, not a button.
    wayOut(view, [this] { touched(); });
    // Hidden here and brought in by the later steps, each at its own time.
    showAll({view->pos, view->newPet, view->caption, view->nameTxt, view->decsBg, view->descTxt, view->fragmentTxt},
            false);

    // The figure loads while the card spins.
    const auto figure = make<SkeletalLoader>();
    figure->skeletonId(hero_->spine);
    view->pos->add(figure);
    // Without an omen there is nothing to wait for, so the first touch already closes the window.
    if (!isNew_) return burst();
    SoundManager::addEffectMusic(SoundStaticFinal::CALL);
    playOnce(light("reveal.Omen"), view->front, {}, [this] { burst(); });
}

// A touch during the omen cuts it short; the next one closes.
void NewPetShowPanel::touched() { heroShown_ ? close() : burst(); }

void NewPetShowPanel::burst() {
    // Set before anything is shown, so that a touch from now on closes instead of starting a
    // second burst.
    heroShown_ = true;
    // Takes the omen away before the burst uses the same place.
    view->front->removeAll(true);
    SoundManager::addEffectMusic(isNew_ ? SoundStaticFinal::Hero_UP : SoundStaticFinal::PIECE_CHANGE);
    showFigure();
    fadeIn(view->caption, 0.3);
    flash(*view, isNew_ ? 1 : 0.5);
    if (!isNew_) return showFragments();

    showNameAndStars();
    playOnce(light("reveal.Burst"), view->front, {});
    if (const auto sparks = CommonUIs::createUI("reveal.Sparks")) {
        sparks->y(-design(640));
        view->effect->add(sparks);
    }
    // With the pivot in the middle, the ribbon shrinks towards its centre.
    view->newPet->alignPivot(true);
    stamp(view->newPet, 2.2, ribbonComes);
}

void NewPetShowPanel::showFigure() {
    view->effect->add(CommonUIs::createUI(light("reveal.Aura")));
    view->effect->scale(0.4);
    tween(scope(), view->effect, 0.7, Ease::easeOut).scaleTo(1, 1);
    fadeIn(view->effect, 2);
    view->waterEffect->add(CommonUIs::createUI("reveal.Water"));
    view->pos->visible(true);
    // Starts at 0.9 * 1.25 = 1.125 and settles at 0.9.
    view->pos->scale(drawnFigureScale * 1.25);
    tween(scope(), view->pos, 0.6, Ease::easeOut).scaleTo(drawnFigureScale, drawnFigureScale);
}

void NewPetShowPanel::showNameAndStars() {
    view->nameTxt->text(hero_->name);
    view->nameTxt->alignPivot(true);
    stamp(view->nameTxt, 1.8, nameComes);

    // Draws at most five stars, and none when the hero has no star record.
    const int stars = hero_->star ? std::min(hero_->star->star, maxStarLevel) : 0;
    for (int i = 0; i < stars; ++i) {
        const auto star = CommonUIs::createUI("smallStar");
        if (!star) return;
        star->alignPivot();
        star->scale(starScale);
        // Centres the row around 0: three stars stand at -1, 0 and 1 widths, four at -1.5 to 1.5.
        // Dividing by 2.0 keeps the half.
        star->x((i - (stars - 1) / 2.0) * star->width());
        view->starPos->add(star);
        // The third star starts 0.85 + 2 * 0.2 = 1.25 seconds after the burst. Its `x` is captured
        // so that the landing effect plays where it came down.
        stamp(star, 3, firstStarComes + i * starsApart).onEnd([this, x = star->x()] {
            SoundManager::addEffectMusic(SoundStaticFinal::CARD_SET);
            playOnce("reveal.StarLands", view->starPos, {x, 0});
        });
    }
}

void NewPetShowPanel::showFragments() {
    const auto fragments = fragmentsOf(*hero_);
    // Without named fragments, just the figure and the caption remain.
    if (!fragments) return;
    view->descTxt->isHtmlText(true);
    view->descTxt->text(gettext(
        "已拥有此英雄，将自动转换为<font color='#FFFF00'>{0}个</font>英雄碎片，可用于该英雄升星", fragments->count));
    fadeIn(view->decsBg, 0.3, fragmentsCome);
    fadeIn(view->descTxt, 0.3, fragmentsCome);
    // The icon leaves out its number, because the text below shows the count.
    const auto icon = showIcon(view->fragmentPos, fragments, {.scale = fragmentScale, .number = false});
    stamp(icon, 2, fragmentsCome);
    view->fragmentTxt->text("+" + std::to_string(fragments->count));
    view->fragmentTxt->alignPivot(true);
    stamp(view->fragmentTxt, 2, fragmentsCome);
}

} // namespace zizod
