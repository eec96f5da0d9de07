// The steps from which both kinds of handle build the playback of a round, and the end of a battle.

#include "features/battle/handles/battle_handle.h"

#include "features/battle/playback/card_steps.h"
#include "features/battle/playback/line_show.h"
#include "features/battle/playback/opening.h"
#include "features/battle/scene/battle_scene.h"
#include "shell/records/rows.h"

namespace zizod {

using namespace BattleSF;

namespace {

constexpr double restAfterRound = 0.1;

} // namespace

// The result is settled here, while the steps are appended, not when they play. True means that
// the battle's end is on the line already, so the caller leaves out the rest of the round.
bool BattleHandle::appendMove(Who who, const Ref<PutZizodResult>& flying, const Ref<BattleResult>& result,
                              double bannerSeconds) {
    appendPlacement(scene_, who, flying);
    line_.addWait(PUT_ZIZOD_WAIT_TIMER);
    appendScoring(scene_, who, result, bannerSeconds);
    return victoryOrDefeat(result, who);
}

// The first skill that ends the battle stops the walk, and the status refresh is then left off the
// line. A null status appends nothing.
bool BattleHandle::appendStatus(Who who, const Ref<SkillStatusResult>& status) {
    if (!status) return false;
    appendPower(who, status->currentPower);
    for (const auto& fired : present(status->mySkillResults))
        if (scene_.skillHandle().activeSkillResultHandle(fired, who, true)) return true;
    line_.addFunc(0, [&side = scene_.side(who), status] { side.refreshSkillStatus(status); });
    return false;
}

void BattleHandle::appendPower(Who who, int power) {
    line_.addFunc(0, [&side = scene_.side(who), power] { side.setPower(power, true, true); });
}

void BattleHandle::appendDiscard(Who who, double seconds) {
    line_.addFunc(seconds, [&hand = scene_.side(who).hand()] { hand.clearZizod(); });
}

void BattleHandle::appendNextRound(int round) {
    // Zero stands for no new round, and the shown number stays.
    if (round != 0) line_.addFunc(0, [this, round] { scene_.setRound(round, maxRound_); });
}

void BattleHandle::appendRoundEnd() {
    line_.addFunc(restAfterRound, [&scene = scene_] {
        scene.skillHandle().clear();
        scene.masks().clearMask();
        if (scene.my().member().currentHp <= 0 || scene.anti().member().currentHp <= 0)
            scene.outOfStep("a leader has no life, and the battle goes on");
    });
}

void BattleHandle::decide(bool won, const Ref<RewardResult>& reward) {
    scene_.outcome(won, reward ? reward : scene_.battleResult().rewardResult);
    // The course moves forward only: an outcome that comes while the loser dies leaves `ending` in
    // place, as `std::max` compares the enumerators in their declared order.
    course_ = std::max(course_, Course::decided);
}

bool BattleHandle::decides(const Ref<BattleResult>& result, Who who) {
    if (!result || !(result->win || result->fail)) return false;
    // `win` is told from the side of `who`. An enemy result with `win` set gives true == false, so
    // the player has lost; one with `fail` gives false == false, so he has won.
    decide(result->win == (who == Who::my), result->rewardResult);
    return true;
}

bool BattleHandle::victoryOrDefeat(const Ref<BattleResult>& result, Who who) {
    const bool ends = decides(result, who);
    if (ends) resultHandle();
    return ends;
}

void BattleHandle::resultHandle() {
    // Set when the line gets here, not now. Until then the course is `decided`, the one state in
    // which jumpToEnd still cuts the playback.
    line_.addFunc(0, [this] { course_ = Course::ending; });
    if (scene_.round() == 1) line_.addFunc(SHOW_KO_TIMER, [this] { showKOEffect(scene_); });
    // Chosen while appending, so the outcome must have been taken before.
    BattleSide& loser = scene_.side(scene_.battleResult().isWin ? Who::anti : Who::my);
    line_.addFunc(SHOW_DIE_TIMER, [&loser] { loser.leader().die(); });
    line_.addFunc(0, [this] { finish(); });
}

void BattleHandle::finish() {
    // A second call finds `over` and does nothing.
    if (std::exchange(course_, Course::over) != Course::over) openResult();
}

void BattleHandle::jumpToEnd() {
    if (course_ != Course::decided) return;
    scene_.cutPlaybackShort();
    // The blows that took it are not seen any more.
    scene_.side(scene_.battleResult().isWin ? Who::anti : Who::my).setHp(0, true);
    play([this] { resultHandle(); });
}

} // namespace zizod
