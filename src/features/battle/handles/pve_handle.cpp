/*
 * Runs battles whose rounds come from the server as one record with the player's turn and the
 * enemy's. A round is laid out on the time line before it plays: the two turns, a correction of
 * cards and power against the server's state, and the round's end, stopping at the step that
 * decides the battle. `awaitTurn` then gives the player his turn. Skipping bypasses the line: the
 * rounds received are searched for the deciding one, and the end is played at once. The stage or
 * activity record comes through a callback.
 */
#include "features/battle/handles/pve_handle.h"

#include "connector/actions/pve_battle_action.h"
#include "features/battle/handles/battle_controller.h"
#include "features/battle/handles/goal_pane.h"
#include "features/battle/playback/card_steps.h"
#include "features/battle/scene/battle_scene.h"
#include "features/campaign/data/instance_data.h"
#include "features/tutorial/open_tutorial.h"
#include "shell/records/game_info.h"
#include "shell/records/rows.h"
#include "ui/notice.h"
#include "ui/tip_win.h"

namespace zizod {

using namespace BattleSF;

namespace {

constexpr double proofreadSeconds = 0.1;

// Equal cards are left untouched. The row gets a copy, so that it doesn't share a card with the
// server's state.
void correct(CardRow& row, const Cards& cards) {
    for (int place = 0; place < row.size(); ++place) {
        const auto shown = row.at(place) ? row.at(place)->zizodDto() : nullptr, right = cardAt(cards, place);
        if (!ZizodDtoContrast(shown, right)) row.replaceZizod(place, copyOf(right));
    }
}

} // namespace

PveHandle::PveHandle(BattleScene& scene)
    : BattleHandle(scene, Requests::of<PveBattleAction>("离开战斗"), scene.anti().member().oneHitKillRound),
      goal_(make<GoalPane>(scene)) {
    scene.ui().skipBtn->addEventListener(scope(), "triggered", [this] { onSkip(); });
    if (const auto battle = as<PveBattleDto>(scene.data()))
        InstanceData::getDetailInstanceInfoById(battle->instanceId,
                                                {scope(), [this](Ref<InstanceDto> stage) { getInstanceDto(stage); }});
    if (const auto battle = as<PartyBattleDto>(scene.data())) {
        const auto show = [this](Ref<PartyInstanceDto> activity) {
            goal_->showActivity(activity);
            // An activity shows the round pane even without a round limit, so the number is set
            // here too.
            scene_.setRound(scene_.round(), maxRound_);
            scene_.ui().roundPane->visible(true);
        };
        InstanceData::getSpecialById(battle->partyId, {scope(), show});
    }
}

void PveHandle::onDispose() { goal_->dispose(); }

void PveHandle::getInstanceDto(const Ref<InstanceDto>& stage) {
    stage_ = stage;
    const bool onMap = stage->type == InstanceDto::InstanceType_Main || stage->type == InstanceDto::InstanceType_Boss;
    if (onMap && stage->repeat) goal_->showStars(*stage);
    scene_.PlayMusic(onMap && stage->spine > 0);
}

void PveHandle::timerLineStart() {
    scene_.setEnabled(false, scene_.taught());
    if (scene_.taught()) return;
    scene_.controller().dropCurrentZizod();
    scene_.controller().hint().hidePairLineTip();
}

void PveHandle::awaitTurn() {
    if (!mayMove()) {
        red("你被冻住了，本回合无法行动");
        // The idle request stands in for the move, so that the battle goes on without one.
        return sendIdle();
    }
    // Also under auto-play, which may be switched off at any moment; its request keeps touches away.
    scene_.setEnabled(true, scene_.taught());
    const bool playsByItself = scene_.myAuto() && !scene_.explained();
    playsByItself ? scene_.resumeAuto() : scene_.controller().hint().countDownStart();
}

bool PveHandle::mayMove() const { return !bansAction(scene_.my().member().skillStatusResult); }

// A turn that returns true has put the battle's end on the line, so neither the proofreading nor
// the round's end is appended after it.
void PveHandle::appendRound(const Ref<RoundResult>& any) {
    const auto round = as<PveRoundResult>(any);
    if (!round) return scene_.outOfStep("a round of another kind of battle");
    scene_.controller().hint().hidePairLineTip();
    const auto state = scene_.takeProofreadData();
    // In a priority round the player's turn is left out and the enemy plays alone.
    if (!round->priorityRound && appendMyTurn(*round)) return;
    if (appendEnemyTurn(*round)) return;

    if (state) line_.addFunc(proofreadSeconds, [this, state] { proofreadData(*state); });
    appendRoundEnd();
}

bool PveHandle::appendMyTurn(const PveRoundResult& round) {
    appendCasts(Who::my, round.myActiveSkillResults);
    bool over = false;
    if (round.myResult) {
        // Cards that the player laid himself lie there already, and the null placement keeps them
        // from flying in again.
        const bool lies = scene_.controller().commit(round.myPutZizod);
        over = appendMove(Who::my, lies ? nullptr : round.myPutZizod, round.myResult, MODEL_TYPE_TIMER);
    } else if (mayMove()) {
        // No result from a player who is free to move means a pass: laid cards are taken back
        // before the hand is discarded. A frozen player skips this.
        scene_.controller().takeBackAll();
        appendPower(Who::my, round.myPassPower);
        appendDiscard(Who::my, DISCARD_SECONDS);
    }
    // Stands ahead of the check on `over`, so that a winning move's progress is appended too.
    if (const auto progress = round.myProcessResult) line_.addFunc(0, [this, progress] { goal_->update(*progress); });
    if (over || appendStatus(Who::anti, round.antiSkillStatusResult)) return true;
    appendReset(scene_, Who::my, round.myReset);
    appendRefill(scene_, Who::my, round.mySendZizod);
    return false;
}

bool PveHandle::appendEnemyTurn(const PveRoundResult& round) {
    appendCasts(Who::anti, round.antiActiveSkillResults);
    if (appendMove(Who::anti, round.antiPutZizod, round.antiResult, MODEL_TYPE_GAP_TIMER)) return true;
    // No result and no ban in this round's status means that the enemy passed.
    if (!round.antiResult && !bansAction(round.antiSkillStatusResult)) {
        appendPower(Who::anti, round.antiPassPower);
        appendDiscard(Who::anti, Hand::SLOTS * ZIZOD_MOVE_TIMER);
    }
    if (appendStatus(Who::my, round.mySkillStatusResult)) return true;
    appendReset(scene_, Who::anti, round.antiReset);
    appendNextRound(round.nextRoundIndex);
    appendRefill(scene_, Who::anti, round.antiSendZizod);
    return false;
}

void PveHandle::appendCasts(Who who, const std::vector<Ref<ActiveSkillResult2>>& casts) {
    for (const auto& cast : present(casts)) scene_.skillHandle().activeSkillResult2Handle(cast, who);
}

void PveHandle::proofreadData(const AbstractBattleDto& state) {
    for (const auto& [who, member] : {std::pair{Who::my, state.myMember}, {Who::anti, state.antiMember}}) {
        if (!member) continue;
        correct(scene_.side(who).hand(), member->pokers);
        scene_.side(who).setPower(member->power);
    }
    correct(scene_.table(), state.tablePokers);
}

void PveHandle::onSkip() {
    if (!scene_.enabledSkip()) return red("VIP{0}开启战斗跳过功能", GameInfo::config().BATTLE_CANCEL_VIP_LV);
    // Comes before the checks below: auto-play goes off even when an answer is still awaited and
    // no skip is sent.
    scene_.myAuto(false);
    if (awaitsServer()) return;
    if (decided()) return jumpToEnd();
    sendMove(
        PveBattleAction::skip(), "跳过剩余战斗，直接出结果",
        [this](GeneralResponse& reply) { skipReceive(itemsOf<PveRoundResult>(as<ListDto>(reply))); },
        [this](Failure) { refreshBattle(); });
}

// Goes through a round in the order of play: the player's result, the enemy's status, the enemy's
// result, the player's status. `any_of` stops at the first round that decides, and the rounds
// themselves are not put on the line.
void PveHandle::skipReceive(const std::vector<Ref<PveRoundResult>>& rounds) {
    const auto endsBattle = [this](const Ref<PveRoundResult>& round) {
        if (endsIn(round->myResult, Who::my)) return true;
        if (round->nextRoundIndex != 0) scene_.setRound(round->nextRoundIndex, maxRound_);
        return endsIn(round->antiSkillStatusResult) || endsIn(round->antiResult, Who::anti) ||
               endsIn(round->mySkillStatusResult);
    };
    // Without an end the server has played on, and the screen hasn't.
    std::ranges::any_of(rounds, endsBattle) ? jumpToEnd() : refreshBattle();
}

// The attacks' skills are judged first. `decides` stands left of `||`, so that the result's own
// outcome and reward are taken even after a skill has ended the battle.
bool PveHandle::endsIn(const Ref<BattleResult>& result, Who who) {
    if (!result) return false;
    bool bySkill = false;
    for (const auto& ofLine : present(result->oneLineResults))
        for (const auto& attack : present(ofLine->petAttacks)) bySkill = bySkill || endsIn(attack->skillResult);
    return decides(result, who) || bySkill;
}

bool PveHandle::endsIn(const Ref<SkillStatusResult>& status) {
    return status && std::ranges::any_of(status->mySkillResults, [this](const auto& skill) { return endsIn(skill); });
}

bool PveHandle::endsIn(const Ref<ActiveSkillResult>& skill) {
    return skill && scene_.skillHandle().judgeDieForSkillResult(skill->skillResult);
}

void PveHandle::openResult() {
    // A further wave brings a new record, and with it a new handle, so no result opens here.
    if (const auto wave = nextWave()) return scene_.resetShow(wave);
    scene_.touchable(true);
    // The closing dialogue belongs to the first win of a stage. A loss, a stage record that hasn't
    // come, a stage passed before or an empty text leads straight to the result.
    if (!scene_.battleResult().isWin || !stage_ || stage_->pass || stage_->talk2.empty())
        return BattleHandle::openResult();
    TipWin::clear();
    openDialogue(stage_->talk2, {scope(), [this] { BattleHandle::openResult(); }});
}

} // namespace zizod
