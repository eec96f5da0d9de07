/*
 * Plays one chain of timed steps, each starting the next: the figure comes to the middle, shrinks
 * away, a light flies to the player's seat, and a burst there gives way to the halo. The steps run
 * on this object's scope and share the bracket and the mask. The seat is looked up afresh at each
 * stage, since `ContestWin` may show a new room in the bracket meanwhile. A missing seat cuts the
 * chain short, but it still goes through `end`, which frees the screen and tells the owner.
 */
#include "features/arena/contest/contest_opening.h"

#include "display/tween.h"
#include "shell/layers.h"
#include "shell/records/game_info.h"
#include "shell/records/player_info.h"
#include "shell/sound_manager.h"
#include "ui/animation/skeletal_loader.h"
#include "ui/effects/effect.h"

namespace zizod {

namespace {

constexpr double stepSeconds = 0.5, poseSeconds = 1, dropDelay = 1.3, dropSeconds = 1;
/// A figure stands on its origin, and is about twice so high.
constexpr double halfFigure = 310;
constexpr double landingScale = 1.55, landingShift = -5, haloToHead = 1.25;
/// The sides of the two templates' pictures, in design units.
constexpr double lightSide = 260, haloSide = 250;

Point middle() { return {Layers::SCENE_DESIGN_WIDTH / 2.0, Layers::screenHeight() / 2}; }

Ref<Container> holderIn(Container& parent, Point at, double scale) {
    const auto holder = make<Container>();
    holder->touchable(false);
    holder->place(at.x, at.y);
    holder->scale(scale);
    parent.add(holder);
    return holder;
}

} // namespace

ContestOpening::ContestOpening(Ref<Bracket> bracket, Ref<DisplayObject> mask, std::function<void()> ended)
    : bracket_(std::move(bracket)), mask_(std::move(mask)), ended_(std::move(ended)) {
    touchable(false);
    SoundManager::addEffectMusic(SoundStaticFinal::COMBAT_START);
    mask_->visible(true);

    const auto figure = make<SkeletalLoader>();
    // Without a matching row the figure has no skeleton, but its tween still runs, so the chain
    // goes on to `end`.
    if (const auto role = GameInfo::instance().getFashionById(PlayerInfo::playerDto()->roleId))
        figure->skeletonId(role->spine);
    figure->place(Layers::SCENE_DESIGN_WIDTH - halfFigure / 2, Layers::screenHeight());
    figure->scale(0.5);
    figure->alpha(0);
    add(figure);
    // The origin is at the feet, so a target 310 below the middle brings the middle of the
    // full-size figure to the middle of the screen.
    tween(scope(), figure, stepSeconds, Ease::easeOut)
        .moveTo(middle().x, middle().y + halfFigure)
        .scaleTo(1, 1)
        .fadeTo(1)
        .onEnd([this, own = figure.get()] { vanish(own); });
}

void ContestOpening::vanish(const Ref<DisplayObject>& figure) {
    tween(scope(), figure, stepSeconds, Ease::easeOut)
        .delay(poseSeconds)
        .moveTo(middle().x, middle().y)
        .scaleTo(0.2, 0.2)
        .fadeTo(0)
        .onEnd([this, own = figure.get()] {
            own->dispose();
            // The mask turns transparent but stays visible, so it goes on holding back touches
            // until `end`.
            mask_->alpha(0);
        });
    // Counted from the same moment as the tween above, which takes 1 + 0.5 seconds: the light
    // appears at 1.3, while the figure is still fading for another 0.2.
    after(scope(), dropDelay, [this] { drop(); });
}

void ContestOpening::drop() {
    if (!bracket_->ownSeat()) return end();
    const auto light = holderIn(*this, middle(), 1);
    light->alpha(0);
    // The offset of minus half the picture's side centres the light on its holder, so moving the
    // holder moves the light's centre.
    playOnce("contst.DropEffect", light, {-design(lightSide) / 2, -design(lightSide) / 2});
    const double half = bracket_->ownSeat()->size / 2;
    tween(scope(), light, dropSeconds, Ease::easeOut)
        .moveTo(seatPlace().x + half, seatPlace().y + half)
        .fadeTo(1)
        .onEnd([this, own = light.get()] {
            own->dispose();
            land();
        });
}

void ContestOpening::land() {
    if (!bracket_->ownSeat()) return end();
    const double half = bracket_->ownSeat()->size / 2, corner = -design(100);
    const Point at{seatPlace().x + half, seatPlace().y + half + landingShift};
    playOnce("cotest.ShowSelfEffect", holderIn(*this, at, landingScale * bracket_->ownSeat()->scale), {corner, corner},
             [this] { end(); });
}

// The mask goes first: `ContestWin::update` leaves the halo to this method for as long as the mask
// is visible, and sets it itself afterwards.
void ContestOpening::end() {
    mask_->visible(false);
    markOwnSeat(*bracket_);
    ended_();
}

// Goes from the head's own coordinates over the stage to this object's, as the head and the moving
// light have different parents.
Point ContestOpening::seatPlace() const { return fromStage(bracket_->ownSeat()->head->toStage({})); }

void markOwnSeat(const Bracket& bracket) {
    const auto& seat = bracket.ownSeat();
    if (!seat) return;
    // The halo is wider than the head, so the rim is negative: a size of 80 gives a side of 100
    // and a rim of -10, which lets it stand out by 10 on each side.
    const double side = seat->size * haloToHead, rim = (seat->size - side) / 2;
    playOnce("contest.selfEffect", holderIn(*seat->head, {rim, rim}, side / design(haloSide)), {});
}

} // namespace zizod
