/*
 * Draws one stage and plays its animations. The constructor picks the skin, sets stars and touch,
 * and adds a boss figure and a treasure marker where the stage has them. The motions are all
 * reckoned from home_, the stage's place on the page, while marks and effects are placed around
 * middle(), which depends on whether there is a figure. Marks and the opening effect add the
 * button to its parent again, so it must already be on a page by then.
 */
#include "features/campaign/map/stage_button.h"

#include "controls/display_group.h"
#include "controls/tap.h"
#include "controls/zizod_button.h"
#include "display/tween.h"
#include "features/campaign/data/instance_data.h"
#include "features/common/picture_button.h"
#include "features/tutorial/open_tutorial.h"
#include "rules/states.h"
#include "shell/gettext.h"
#include "shell/layers.h"
#include "shell/on.h"
#include "ui/animation/skeletal_loader.h"
#include "ui/builder/common_uis.h"
#include "ui/effects/effect.h"

namespace zizod {

namespace {

constexpr int starCount = 3, litStar = 0, emptyStar = 1;
constexpr double starInterval = 0.2, bossStarScale = 1.2;
constexpr double figureScale = 0.42, dropHeight = 400, openEffectSize = 120, buttonHeight = 196;
constexpr Point figureFeet{90, 140}, iconMiddle{90, 66}, figureMiddle{90, 40}, markerPlace{140, 20};
/// Where the arrow of the current stage hangs, from the middle of what it points at.
constexpr Point overIcon{-60, -160}, overFigure{-60, -205};

// A stage whose own skin can't be made falls back to a fixed one, so view_ is never null.
Ref<UI10060_L_instanceBtn> skinOf(const InstanceDto& stage) {
    const auto name = StringUtils::format("instanceBtn___{0}_{1}", stage.setId, stage.posType);
    const auto skin = as<UI10060_L_instanceBtn>(CommonUIs::createUI(name));
    return skin ? skin : make<UI10060_L_instanceBtn>("instanceBtn___0_1");
}

} // namespace

StageButton::StageButton(Ref<InstanceDto> stage, Step open, Step openTreasure)
    : stage_(stage), open_(open), view_(skinOf(*stage)), home_{design(stage->x), design(stage->y)} {
    name("item" + std::to_string(stage->id));
    place(home_.x, home_.y);
    add(view_);
    showStars(stage->star);
    tap(view_->btn_item, open);

    // A repeatable stage can always be played. A stage for one time only is playable until it is
    // passed, and not at all if its type is BOSS_MAP.
    const bool playable = stage->repeat || (!stage->pass && stage->type != BOSS_MAP), boss = stage->spine > 0;
    view_->btn_item->touchable(playable);
    if (const auto skin = as<Container>(view_->btn_item->defaultSkin()))
        if (const auto icon = skin->find("icon")) icon->visible(playable && !boss);
    if (boss) {
        addFigure(open);
        addTreasureMarker(openTreasure);
    }
    // A stage whose predecessor is passed is finished here; the locked look is for the others.
    if (InstanceData::isPreInstancePass(stage->preInstanceId)) return;
    showLocked(view_->btn_item, true);
    showLocked(figure_, true);
}

void StageButton::addFigure(Step open) {
    figure_ = make<SkeletalLoader>(0);
    figure_->name("figure");
    figure_->scale(figureScale);
    figure_->place(figureFeet.x, figureFeet.y);
    figure_->skeletonId(stage_->spine);
    // Index 1 puts the figure above the view's first child and below the later ones.
    view_->addAt(figure_, 1);
    tap(figure_, open);
}

// The marker appears for an offer that isn't bought, even a locked one. It goes when an update
// finds the offer bought or gone. The handler hangs on the marker's own scope, so its bare
// reference can't outlive the marker.
void StageButton::addTreasureMarker(Step openTreasure) {
    const auto onSale = [id = stage_->id] {
        const auto offer = InstanceData::getTreasureDtoByInstanceId(id);
        return offer && offer->state != TreasureState::BOUGHT;
    };
    const auto marker = onSale() ? CommonUIs::createUI(UI10060::Instance_Precious) : nullptr;
    if (!marker) return;
    marker->name("treasure");
    marker->place(markerPlace.x, markerPlace.y);
    add(marker);
    tap(marker, openTreasure);
    on(marker->scope(), InstanceData::UPDATE_PRECIOUS, [onSale, &shown = *marker] {
        if (!onSale()) shown.dispose();
    });
}

double StageButton::bottom() const { return home_.y + buttonHeight; }

Point StageButton::middle() const { return figure_ ? figureMiddle : iconMiddle; }

Ref<DisplayGroup> StageButton::star(int index) const {
    return view_->child<DisplayGroup>("star" + std::to_string(index + 1));
}

// The button waits unseen 400 above its place, falls in 0.167 seconds and then settles at 10, 2
// and 0 above home_, 0.042 seconds each. After the delay the whole takes about 0.29 seconds.
void StageButton::dropIn(double delay, Step landed) {
    y(home_.y - dropHeight);
    alpha(0);
    Ref<Tween> last = &tween(scope(), this, 0.167, Ease::easeOut).delay(delay).yTo(home_.y).fadeTo(1);
    for (const double above : {10, 2, 0}) {
        const auto bounce = makeTween(scope(), this, 0.042, Ease::easeOut);
        bounce->yTo(home_.y - above);
        // Each bounce is hooked to the one before, and `last` moves on, so that landed runs after
        // the final one.
        std::exchange(last, bounce)->next(bounce);
    }
    last->onEnd(std::move(landed));
}

void StageButton::bob(double delay) {
    // Stages with a figure keep still. This moves y just as dropIn() does, so the delay has to
    // outlast the fall.
    if (!figure_) tween(scope(), this, 3, Ease::easeInOut).delay(delay).yTo(home_.y - 10).rounds(0, true);
}

// With lit at 2, stars 0 and 1 are lit and star 2 is empty. Stages that can't be repeated show no
// stars.
void StageButton::showStars(int lit) {
    for (int i = 0; i < starCount; ++i) {
        star(i)->select(i < lit ? litStar : emptyStar);
        star(i)->visible(stage_->repeat);
        star(i)->touchable(false);
    }
}

void StageButton::lightStars(Step done) {
    // At least one star is lit even if the stage has none, as done is only called from a star's
    // effect and would otherwise never run.
    starsToLight_ = std::clamp(stage_->star, 1, starCount);
    for (int i = 0; i < starsToLight_; ++i) {
        const auto spark = make<Container>();
        spark->place(star(i)->x(), star(i)->y());
        spark->scale(figure_ ? bossStarScale : 1);
        add(spark);
        // Three stars start at 0, 0.2 and 0.4 seconds. Each counts down as its effect ends, and
        // the one that reaches 0 calls done, so it runs once.
        const auto lit = [this, i, done] {
            star(i)->select(litStar);
            if (--starsToLight_ == 0) done();
        };
        after(scope(), i * starInterval, [spark, lit] { playOnce(UI10060::StarOpenEffect, spark, {}, lit); });
    }
}

void StageButton::playOpening(Step done) {
    parent()->add(this);
    // The effect is placed by its corner: around an icon's middle of 90, 66 it goes to 30, 6.
    playOnce(UI10060::InstanceOpenEffect, this, {middle().x - openEffectSize / 2, middle().y - openEffectSize / 2},
             done);
}

void StageButton::markCurrent() {
    const Point over = figure_ ? overFigure : overIcon;
    // The arrow comes to 30, -94 over an icon and to 30, -165 over a figure, which stands taller.
    const auto sign = addMark(UI10060::CurInstnceEffect, {middle().x + over.x, middle().y + over.y});
    if (!sign) return;
    // It looks like a button.
    sign->touchable(true);
    tap(sign, open_);
}

void StageButton::highlight() { addMark("common_nbEffect", middle()); }

void StageButton::pointOut() {
    const auto hand = makeTutorialHand();
    hand->place(middle().x, middle().y);
    add(hand);
}

// Gives null if the mark can't be made, and then the button keeps its place among its siblings.
// Marks let touches through unless the caller changes that.
Ref<DisplayObject> StageButton::addMark(const char* name, Point at) {
    const auto mark = CommonUIs::createUI(name);
    if (!mark) return {};
    mark->name(name);
    mark->touchable(false);
    mark->place(at.x, at.y);
    add(mark);
    parent()->add(this);
    return mark;
}

} // namespace zizod
