/*
 * Draws a side's leader with its buff marks and plays its shake and its death. Dying runs in two
 * stages: a black silhouette fades in over the paused figure, then takes its place and dissolves
 * behind a mask. The silhouette lives in `remains_`, which also tells whether a death has been
 * shown already, so a new figure has to empty it first.
 */
#include "features/battle/scene/battle_hand_panel.h"

#include "controls/pixel_mask_display_object.h"
#include "display/tween.h"
#include "shell/layers.h"
#include "ui/animation/animation_utils.h"
#include "ui/effects/display_object_utils.h"
#include "ui/effects/effect.h"

namespace zizod {
namespace {

constexpr double figureScale = 0.4, blackeningSeconds = 0.7;

/// Downwards, on both sides of the figure.
constexpr SignLines signsOfLeader{{{{-124, -154}, {0, 76}}, {{128, -154}, {0, 76}}}};

constexpr double shakeStepSeconds = 0.033;
/// Where a shaken figure is before and after each step, in design units.
constexpr std::array shakeOffsets = {0.0, 15.96, -15.95, 19.25, -3.85, 0.0};

// Interpolates between neighbouring offsets: 0.5 steps give half of 15.96, that is 7.98. The cap
// on `step` keeps `step + 1` inside the array at the very end, where 5 steps give step 4 and a
// full fraction, hence the last offset.
double shakeOffsetAt(double steps) {
    const size_t step = std::min(size_t(steps), shakeOffsets.size() - 2);
    return design(std::lerp(shakeOffsets[step], shakeOffsets[step + 1], steps - step));
}

} // namespace

void BattleSkeletalLoader::die(const Ref<Container>& remains) {
    // Remains that hold something mean that this figure has died already.
    if (!onStage() || !skeleton() || !skeleton()->data() || remains->count() > 0) return;
    // Paused before it is drawn, so the silhouette matches the pose that stays visible beneath it.
    skeleton()->pause();
    const Rect area = bounds();
    const auto silhouette = DisplayObjectUtils::drawDisplayImage(this);
    silhouette->colour(0);
    silhouette->alpha(0);
    silhouette->place(area.x, area.y);
    remains->add(silhouette);
    // Runs in the silhouette's scope, so it can't outlive the silhouette and call `dissolve` for
    // it.
    tween(silhouette->scope(), silhouette, blackeningSeconds)
        .fadeTo(1)
        .onEnd([this, &holder = *remains, black = silhouette.get()] { dissolve(holder, black); });
}

void BattleSkeletalLoader::dissolve(Container& remains, const Ref<DisplayObject>& silhouette) {
    visible(false);
    const auto fading = make<PixelMaskDisplayObject>();
    fading->place(silhouette->x(), silhouette->y());
    fading->setFixedSize(silhouette->width(), silhouette->height());
    // The silhouette now lies inside `fading`, which has taken over its position.
    silhouette->place(0, 0);
    fading->masked(silhouette);
    remains.add(fading);
    if (const auto mask = AnimationUtils::getAnimation("Battle.DieMask", false)) {
        fading->maskObject(mask);
        AnimationUtils::playAnimation(mask, false, [over = fading.get()] { over->visible(false); });
    }
    playOnce("Battle.DieParticle", &remains, {});
}

void BattleSkeletalLoader::revive() {
    visible(true);
    if (skeleton()) skeleton()->resume();
}

BattleHandPanel::BattleHandPanel(Who side) {
    touchable(false);
    figure_->scale(figureScale);
    // The player's leader is mirrored.
    if (side == Who::my) figure_->scaleX(-figureScale);
    // The order of drawing: base marks behind the figure, its remains over it, top marks in front.
    add(base_);
    add(figure_);
    add(remains_);
    add(top_);
}

void BattleHandPanel::skeletonId(int id) {
    remains_->removeAll(true);
    figure_->skeletonId(id);
    figure_->revive();
}

void BattleHandPanel::effectPos(Point at) {
    base_->place(at.x, at.y);
    top_->place(at.x, at.y);
}

void BattleHandPanel::skillBuffs(SkillBuffs buffs) {
    buffs_ = std::move(buffs);
    showBuffMarks(top_, BattleSF::HAND_STATUS_TOP, buffs_, true, signsOfLeader);
    showBuffMarks(base_, BattleSF::HAND_STATUS_BASE, buffs_, true);
}

void BattleHandPanel::shake() {
    if (std::exchange(shaking_, true)) return;
    // Six offsets make five steps, 0.165 seconds in total.
    const double steps = shakeOffsets.size() - 1;
    tween(scope(), this, steps * shakeStepSeconds)
        .number(0, steps, [this, rest = x()](double done) { x(rest + shakeOffsetAt(done)); })
        .onEnd([this] { shaking_ = false; });
}

void BattleHandPanel::die() {
    skillBuffs({});
    figure_->die(remains_);
}

} // namespace zizod
