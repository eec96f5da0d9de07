/*
 * Turns skill results into steps on the scene's time line and keeps their lasting changes in
 * order. Result handlers lead to skillHandle(), which splits a combined result or creates a
 * PlaySkillData, lets begin() run at its turn, and ties the record's own steps to the effects.
 * `begun_` lists the results that have started; a result that refreshes first settles the older
 * ones, and clear() settles all. Whether a result names a loser is judged while its steps are
 * being appended, before they play.
 */
#include "features/battle/skills/battle_skill_handle.h"

#include "features/battle/playback/hp_checker.h"
#include "features/battle/scene/battle_scene.h"
#include "features/battle/skills/skill_banner.h"
#include "features/battle/skills/skill_result_handle.h"
#include "features/battle/skills/skill_use.h"
#include "messages/skill_result.h"
#include "shell/sound_manager.h"

#include <algorithm>

namespace zizod {

using namespace BattleSF;
using Form = SkillResultHandle::Form;

namespace {

// Seconds for which the hero stays in front once the result's steps are through.
constexpr double ACTIVESKILL_WAIT_TIMER = 1;

/// The two parts of a combined attack as results of their own; the second is there only when it has fired.
std::array<Ref<ActiveSkillResult>, 2> partsOf(const ActiveSkillResult& whole, const SkillResult_116& combined) {
    const auto part = [&](Ref<SkillResult> record) {
        // Pet id and buff lists are copied into both parts. The copy is a plain ActiveSkillResult
        // even when the whole is an ActiveSkillResult2, so the power and valid skills of a use
        // stay with the whole.
        const auto result = make<ActiveSkillResult>(whole);
        result->skillResult = std::move(record);
        return result;
    };
    const bool fired = combined.triggerSecond && combined.secondSkillResult;
    return {part(combined.attackSkillResult), fired ? part(combined.secondSkillResult) : nullptr};
}

/// Only the hit is seen, and its number comes as it starts.
void appendSecondForm(const Ref<PlaySkillData>& play, const Action& steps) {
    // The time line is held up to the effect's NEXT_ACTION mark. The buff step runs on a clock of
    // its own up to PLAY_BUFF, so it may come after later steps of the line.
    const EffectTiming& timing = play->scene.effects().timingOf(numbered(SKILL_HURT, play->resId()));
    play->scene.timerLine().addFunc(timing.until(NEXT_ACTION), [play, steps, untilBuff = timing.until(PLAY_BUFF)] {
        steps.onShown();
        steps.onHit();
        const auto hurt = play->point ? play->playSkill(SKILL_HURT, *play->point) : nullptr;
        // Without a point or an effect there is nothing to wait for, but the buff step must still
        // run, as it may be the one that refreshes the sides.
        if (!hurt) return steps.onBuff();
        hurt->scaleX(play->activePart == Who::my ? 1 : -1);
        SoundManager::addEffectMusic(numbered(SoundStaticFinal::HURT, play->resId()));
        after(play->scene.showing(), untilBuff, steps.onBuff);
    });
}

void appendForm(Form form, const Ref<PlaySkillData>& play, Action action) {
    if (form == Form::second) return appendSecondForm(play, action);
    // No effect is there to trigger the steps, so what the play owes is done at this place in the
    // line.
    if (form == Form::nothing) return play->scene.timerLine().addFunc(0, [play] { play->settle(); });
    action.petId = play->activeSkillResult->petId;
    action.target = play->point;
    action.common = form == Form::attack;
    const auto hero = play->scene.getPetById(action.petId);
    // A common attack looks like the hero's ordinary one. If the hero isn't found, or the form
    // isn't an attack, the skill's own number is used.
    action.effectId = action.common && hero ? hero->hero()->attackType : play->resId();
    play->own().attackControl().playAction(std::move(action));
}

// Only the result of a use carries new power and valid skills; for other results this does
// nothing.
void endUse(BattleScene& scene, const Ref<ActiveSkillResult>& result, Who who) {
    const auto used = as<ActiveSkillResult2>(result);
    if (!used) return;
    scene.side(who).refreshPetsValidActiveSkill(used->validSkills);
    scene.side(who).setPower(used->currentPower, true);
}

} // namespace

BattleSkillHandle::BattleSkillHandle(BattleScene& scene) : scene_(scene), use_(std::make_unique<SkillUse>(scene)) {}

BattleSkillHandle::~BattleSkillHandle() = default;

void BattleSkillHandle::activeSkillHandle(const Ref<BattleMemberUnitDto>& hero) {
    if (hero) use_->begin(*hero);
}

bool BattleSkillHandle::inUse() const { return use_->step() != SkillUse::Step::none; }

// Everything here is appended now and seen later. Around the banner and the result lie 0.3 seconds
// forward, 1 second of rest and 0.2 seconds back, 1.5 in all. The returned verdict is known at
// once, before the first step has played.
bool BattleSkillHandle::activeSkillResult2Handle(const Ref<ActiveSkillResult2>& result, Who who) {
    if (!result) return false;
    TimerLine& line = scene_.timerLine();
    BattleSide& side = scene_.side(who);
    const auto caster = side.heroes().find(result->petId);
    line.addFunc(HeroRow::FORWARD_SECONDS, [this, &side, caster] {
        scene_.raiseHeroes();
        if (caster) caster->validActiveSkill(false);
        side.heroes().stepForward(caster);
    });
    appendActiveSkillBanner(scene_, result);
    const bool ended = activeSkillResultHandle(result, who);
    line.addWait(ACTIVESKILL_WAIT_TIMER);
    line.addFunc(HeroRow::BACK_SECONDS, [&side, caster] { side.heroes().stepBack(caster); });
    line.addFunc(0, [this] {
        // What follows may need the cards that the skill has changed.
        clear();
        scene_.lowerCards(false);
    });
    return ended;
}

bool BattleSkillHandle::activeSkillResultHandle(const Ref<ActiveSkillResult>& result, Who who, bool turnStart) {
    if (!result) return false;
    skillHandle(result, who);
    const bool ended = judgeDieForSkillResult(result->skillResult);
    // Must follow the judgement above, which has passed the outcome to decide().
    if (ended && turnStart) scene_.battleHandle()->resultHandle();
    return ended;
}

void BattleSkillHandle::petAttackSkillResultHandle(const Ref<PetAttackResult>& attack, Who who) {
    if (!attack) return;
    // Without a record there is no skill to announce, and the plain way also accepts a missing
    // result. The verdicts of these calls can be dropped, since a loser has then already been
    // passed to decide().
    if (attack->skillResult && attack->skillResult->skillResult)
        appendSkillOfAttack(attack, who);
    else
        activeSkillResultHandle(attack->skillResult, who);
    activeSkillResultHandle(attack->selfEffectResult, who);
    activeSkillResultHandle(attack->antiEffectResult, who);
}

void BattleSkillHandle::appendSkillOfAttack(const Ref<PetAttackResult>& attack, Who who) {
    const Ref<ActiveSkillResult>& result = attack->skillResult;
    TimerLine& line = scene_.timerLine();
    BattleSide& side = scene_.side(who);
    if (!result->composeWith.empty()) appendComposeSkillBanner(scene_, result);
    // Thorns are the other side's skill.
    const auto skill = scene_.getStaticSkillBySkillId(result->skillResult->skillId);
    if (skill && !as<SkillResult_110_2>(result->skillResult))
        line.addFunc(0, [&side, skill] { side.showSkillTip(skill->name); });

    const auto combined = as<SkillResult_116>(result->skillResult);
    // Split here and not left to skillHandle(), because the attack's callback belongs to the hit
    // of the first part.
    const auto [first, second] = combined ? partsOf(*result, *combined) : std::array{result, Ref<ActiveSkillResult>()};
    skillHandle(first, who, true, [this, &side, attack, isLast = !second] {
        side.attackCallBack(*attack, true);
        if (isLast) hpChecker(scene_, *attack, side.who());
    });
    line.addFunc(0, [&side] { side.showSkillTip(""); });
    if (second) skillHandle(second, who, false);
}

void BattleSkillHandle::skillHandle(const Ref<ActiveSkillResult>& result, Who who, bool common, Done resultFun) {
    // The parts play one after the other. `resultFun` goes to the last one that exists, so it is
    // handed on just once. The second part is passed as not common, which gives it the short form.
    if (const auto combined = as<SkillResult_116>(result->skillResult)) {
        const auto [first, second] = partsOf(*result, *combined);
        skillHandle(first, who, true, second ? nullptr : resultFun);
        if (second) skillHandle(second, who, false, resultFun);
        // The parts are plain results, for which endUse() does nothing, so the whole one is ended
        // after them.
        return scene_.timerLine().addFunc(0, [this, result, who] { endUse(scene_, result, who); });
    }

    const SkillResultHandle handle = handleFor(result->skillResult);
    const auto play = make<PlaySkillData>(scene_, result, who);
    // The target is fixed while appending, before earlier steps of the line have played.
    if (handle.aim) play->point = handle.aim(*play);
    // Must be on the line ahead of the form: begin() sets `refreshResult`, which the steps may
    // call.
    scene_.timerLine().addFunc(0, [this, play] { begin(play); });

    // Wraps a step so that the play owes it. The record's step comes first and the extra callback
    // second, so the callback meets the state after the hit; either may be empty.
    const auto owed = [&played = *play](SkillResultHandle::Step step, Done then = {}) {
        return played.owe([&played, step, then = std::move(then)] {
            if (step) step(played);
            if (then) then();
        });
    };
    Action steps;
    steps.onShown = owed(handle.actionedShow);
    steps.onHit = owed(handle.showSkillResult, std::move(resultFun));
    steps.onBuff = owed(handle.playBuff);
    // A part that isn't common is reduced to its hit, except when its record shows nothing at all.
    appendForm(common || handle.form == Form::nothing ? handle.form : Form::second, play, std::move(steps));
    scene_.timerLine().addWait(handle.rest);
}

// A missing record is normal and shows nothing. An unknown kind is reported and then gets the
// default handling, so the line goes on.
SkillResultHandle BattleSkillHandle::handleFor(const Ref<SkillResult>& record) {
    if (!record) return {.aim = nullptr, .form = Form::nothing};
    if (const auto* own = skillResultHandleOf(*record)) return *own;
    scene_.outOfStep("no playback for a " + std::string(record->className()));
    return {};
}

/// The time line doesn't wait for buff effects, so a result may be complete only after what came later. Its lists must
/// not replace newer ones: neither those of a later result, nor those of a turn that has begun since.
void BattleSkillHandle::begin(const Ref<PlaySkillData>& play) {
    begun_.push_back(play);
    // `turn` is the status object that the side has as the result begins. If another has taken its
    // place by the time of the refresh, the list is out of date and is dropped.
    const auto takeBuffs = [](BattleSide& side, const Many<Ref<SkillBuffDto>>& buffs) {
        return [&side, buffs, turn = side.member().skillStatusResult] {
            if (!buffs.missing() && side.member().skillStatusResult == turn) side.refreshBuffs(buffs);
        };
    };
    // Refers to the play by plain reference, since a Ref stored in its own member would keep it
    // alive for good. Older results are settled before this one's lists are taken, so the newest
    // lists win.
    play->refreshResult = [this, &played = *play, own = takeBuffs(play->own(), play->activeSkillResult->myBuffs),
                           other = takeBuffs(play->other(), play->activeSkillResult->antiBuffs)] {
        settleBefore(&played);
        own();
        other();
        endUse(scene_, played.activeSkillResult, played.activePart);
    };
}

// With A, B and C begun and C refreshing, A and then B are settled, and C stays in the list. A
// null argument matches no entry and empties the list. The local Ref keeps the entry alive while
// it settles, and erasing only afterwards means that its own refresh finds it in front and stops
// there.
void BattleSkillHandle::settleBefore(const PlaySkillData* newer) {
    while (!begun_.empty() && begun_.front().get() != newer) {
        const auto oldest = begun_.front();
        oldest->settle();
        std::erase(begun_, oldest);
    }
}

void BattleSkillHandle::clear() { settleBefore(nullptr); }

bool BattleSkillHandle::judgeDieForSkillResult(const Ref<SkillResult>& result) {
    // Once the first part names a loser, the second isn't judged, so decide() isn't called twice.
    if (const auto combined = as<SkillResult_116>(result))
        return judgeDieForSkillResult(combined->attackSkillResult) ||
               judgeDieForSkillResult(combined->secondSkillResult);
    const auto decides = [this](const auto& hit) {
        // An empty `failId` means that nobody has lost. Otherwise the player has won exactly when
        // the id isn't his own.
        if (!hit || hit->failId.empty()) return false;
        scene_.battleHandle()->decide(hit->failId != scene_.my().member().id, hit->reward);
        return true;
    };
    return decides(as<AttackSkillResult>(result)) || decides(as<SkillResult_102_2>(result));
}

} // namespace zizod
