/*
 * Turns the result of a move into steps on the scene's time line and keeps the banners of its
 * hands. showPetAttack() appends the whole course at once: heroes forward, the attacks of each
 * line, its banner out, heroes back, then the clean-up. The steps run later, so they capture what
 * they need by value or through counted references. A banner sits in banners_ under its line's
 * index until it goes back to the effects pool.
 */
#include "features/battle/playback/attack_handle.h"

#include "display/tween.h"
#include "features/battle/playback/hp_checker.h"
#include "features/battle/scene/battle_scene.h"
#include "shell/layers.h"
#include "shell/records/rows.h"

#include <algorithm>

namespace zizod {
namespace {

constexpr double restAfterStepping = 0.36, slideOutSeconds = 0.2, slideBeyondStage = 200;
/// From one banner to the next, and from the last one's middle to the edge, in design units.
constexpr double bannerGap = 104, bannerMargin = 52;

} // namespace

AttackHandle::AttackHandle(BattleScene& scene, Who attacker) : scene_(scene), attacker_(attacker) { touchable(false); }

void AttackHandle::showPetAttack(const Ref<BattleResult>& result) {
    if (!result) return;
    TimerLine& line = scene_.timerLine();
    HeroRow& heroes = scene_.side(attacker_).heroes();
    line.addFunc(HeroRow::FORWARD_SECONDS + restAfterStepping, [&heroes] {
        for (const auto& icon : heroes.icons()) heroes.stepForward(icon);
    });

    std::vector<int> toCome = result->lines;
    int index = 0;
    for (const auto& ofLine : result->oneLineResults) {
        line.addFunc(0, [this, toCome] { scene_.masks().showLinesMask(toCome); });
        if (!toCome.empty()) toCome.erase(toCome.begin());
        // A missing line result adds no attacks, but its banner still slides out and the index
        // still advances, which keeps the later banners matched to their lines.
        if (ofLine)
            for (const auto& attack : present(ofLine->petAttacks)) appendAttack(attack);
        // The index is taken while appending. Read when the step runs, it would already stand at
        // its final value.
        line.addFunc(0, [this, played = index++] { unShowModelEffect(played); });
    }

    line.addWait(BattleSF::ATTACK_ALL_END_WAIT_TIMER);
    line.addFunc(HeroRow::BACK_SECONDS, [&heroes] {
        for (const auto& icon : heroes.icons()) heroes.stepBack(icon);
    });
    line.addFunc(0, [this] {
        scene_.lowerCards(false);
        scene_.masks().clearMask();
        // Also returns banners that had no line result to slide them out.
        putBannersAway();
    });
}

void AttackHandle::appendAttack(const Ref<PetAttackResult>& attack) {
    if (attack->petId.empty()) return;
    // Attacks with a skill are left to the skill handle, and plain ones are played here.
    if (attack->skillResult) return scene_.skillHandle().petAttackSkillResultHandle(attack, attacker_);
    BattleSide& side = scene_.side(attacker_);
    const auto icon = side.heroes().find(attack->petId);
    playAction({.petId = attack->petId,
                .effectId = icon ? icon->hero()->attackType : 0,
                .target = side.opponent().skillPoint(),
                .common = true,
                .onHit = [this, &side, attack] {
                    // The hit has to be applied before the check, which compares the life shown
                    // with the life after the attack.
                    side.attackCallBack(*attack);
                    hpChecker(scene_, *attack, attacker_);
                }});
}

void AttackHandle::playAction(Action action) {
    auto hero = scene_.side(attacker_).heroes().find(action.petId);
    // A hero who isn't in this side's row is looked up in the whole scene before the strike is
    // given up.
    if (!hero) hero = scene_.getPetById(action.petId);
    if (hero) return make<Strike>(scene_, *this, hero, std::move(action))->appendToTimeLine();

    // The leader's id is expected to have no hero, so only other ids are reported. The steps are
    // appended either way, so that the hit still counts.
    if (action.petId != BattleSide::LEADER_ID) scene_.outOfStep("no hero " + action.petId);
    for (const auto& step : {action.onShown, action.onHit, action.onBuff}) scene_.timerLine().addFunc(0, step);
}

void AttackHandle::showModelEffect(int handType, int index, int count) {
    const auto banner = scene_.effects().fromEffectsPool(BattleSF::numbered("Battle.ModelTypeEffect", handType));
    // The new banner takes the slot, and the one that held it before goes to the pool.
    scene_.effects().toEffectsPool(std::exchange(banners_[index], banner));
    if (!banner) return;
    // Has to be set before bannerPlace(), which spaces the banners by it.
    count_ = count;
    const Point at = bannerPlace(index);
    banner->place(at.x, at.y);
    add(banner);
    showPlaying(banner, false);
}

Point AttackHandle::bannerPlace(int index) const {
    const bool mine = attacker_ == Who::my;
    const Point first = scene_.placeOf(mine ? *scene_.ui().myModelPos : *scene_.ui().antiModelPos);
    const Rect stage = scene_.stageRect();
    const double room = (mine ? stage.bottom() - first.y : first.y - stage.y) - design(bannerMargin);
    // With 300 units of room, three banners could stand 150 apart and keep to 104, while five move
    // together to 300 / 4 = 75. The lower bound of 1 covers a single banner. My banners run
    // downwards from the first, the other side's upwards.
    const double gap = std::min(design(bannerGap), room / std::max(1, count_ - 1));
    return {first.x, first.y + gap * (mine ? index : -index)};
}

void AttackHandle::followStage() {
    // Only y is set, so a banner that is just sliding out keeps its way along x.
    for (const auto& [index, banner] : banners_)
        if (banner) banner->y(bannerPlace(index).y);
}

void AttackHandle::unShowModelEffect(int index) {
    const auto banner = banners_[index];
    if (!banner) return;
    const Rect stage = scene_.stageRect();
    tween(scope(), banner, slideOutSeconds)
        .xTo(attacker_ == Who::my ? stage.x - slideBeyondStage : stage.right() + slideBeyondStage)
        .onEnd([this, index] { scene_.effects().toEffectsPool(std::exchange(banners_[index], nullptr)); });
}

void AttackHandle::putBannersAway() {
    for (const auto& [index, banner] : std::exchange(banners_, {})) scene_.effects().toEffectsPool(banner);
}

void AttackHandle::clear() {
    putBannersAway();
    removeAll(true);
}

} // namespace zizod
