/*
 * Appends the start of a battle to the time line: the wave's banner, the table, both hands, and
 * then one of three continuations. A replayed round goes to the battle handle, a stage brings its
 * enemy's entrance and talk, and any other battle gets the fight banner. The banners go through
 * showBanner(), which centres one on the stage and plays it once.
 */
#include "features/battle/playback/opening.h"

#include "controls/display_group.h"
#include "controls/parts.h"
#include "features/battle/playback/card_steps.h"
#include "features/battle/scene/battle_scene.h"
#include "features/campaign/data/instance_data.h"
#include "features/tutorial/open_tutorial.h"
#include "shell/records/rows.h"
#include "ui/animation/animation_utils.h"
#include "ui/animation/combine_animation.h"
#include "ui/animation/frame_tween.h"

#include <cmath>

namespace zizod {

using namespace BattleSF;

namespace {

Ref<DisplayObject> showBanner(BattleScene& scene, const char* name) {
    const auto banner = addEffect(scene.numberSprite, name);
    if (!banner) return {};
    const Point middle = middleOf(scene.stageRect());
    banner->name(name);
    // Rounded down, so that a stage with an odd width or height doesn't put the banner on half a
    // unit.
    banner->place(std::floor(middle.x), std::floor(middle.y));
    AnimationUtils::playEndDisposeAnimation(banner);
    return banner;
}

void showRoundEffect(BattleScene& scene, int wave, int waves) {
    const auto banner = as<CombineAnimation>(showBanner(scene, "Battle.RoundEffect"));
    if (!banner) return;
    // The digits are chosen from 0, so wave 2 of 3 selects 1 and 2. A number of 0 or less is
    // skipped, as it would select a negative index.
    for (const auto& [part, number] : {std::pair{"monsterIndex", wave}, {"monsterCount", waves}})
        if (const auto motion = as<FrameTween>(banner->getAnimation(part)); motion && number > 0)
            if (const auto digits = as<DisplayGroup>(motion->tweenObject())) digits->select(number - 1);
}

void appendBossBanner(BattleScene& scene) {
    scene.timerLine().addFunc(SHOW_BOSS_ROUND_TIMER, [&scene] { showBanner(scene, "Battle.EndRoundEffect"); });
}

void appendWaveBanner(BattleScene& scene, int wave, int waves) {
    // A single wave gets no banner here; if its enemy is a boss, appendStageStart() adds the boss
    // banner. The last of several waves has the boss banner instead of its number.
    if (waves <= 1) return;
    if (wave == waves) return appendBossBanner(scene);
    scene.timerLine().addFunc(SHOW_ROUND_TIMER, [=, &scene] { showRoundEffect(scene, wave, waves); });
}

/// He and the enemy talk before a stage that is still to be won. Auto-play waits for that.
void showStartDialogue(BattleScene& scene, const InstanceDto& stage) {
    const Callback<> over(scene.showing(), [&scene] {
        scene.isShowDialogue(false);
        scene.resumeAuto();
    });
    // The callback also runs when there is nothing to say. It clears the flag that
    // appendStageStart() set, and auto-play would otherwise keep waiting.
    if (stage.pass || stage.talk1.empty()) return over();
    openDialogue(stage.talk1, over);
}

/// The enemy is announced and speaks once in a stage: a boss with the last wave, which is his, any other at once.
void appendStageStart(BattleScene& scene, const PveBattleDto& battle) {
    if (!InstanceData::hasInstanceInfoById(battle.instanceId)) return;
    // The wave numbers are copied, so the callback doesn't depend on the battle record when the
    // stage's details arrive.
    const auto append = [&scene, wave = battle.monsterIndex, waves = battle.monsterCount](Ref<InstanceDto> stage) {
        const bool boss = stage->spine > 0;
        if (boss && waves <= 1) appendBossBanner(scene);
        // Of three waves, a boss speaks in the third and any other enemy in the first.
        if (boss ? wave < waves : wave > 1) return;
        // Set while appending, not in the step, so that the dialogue is already known about during
        // the steps before it.
        scene.isShowDialogue(true);
        scene.timerLine().addFunc(0, [&scene, stage] { showStartDialogue(scene, *stage); });
    };
    InstanceData::getDetailInstanceInfoById(battle.instanceId, {scene.showing(), append});
}

} // namespace

void appendOpening(BattleScene& scene, const Ref<RoundResult>& replayed) {
    const auto battle = scene.data();
    const auto stage = as<PveBattleDto>(battle);
    if (stage) appendWaveBanner(scene, stage->monsterIndex, stage->monsterCount);
    // The table's list may have gaps. It is passed on whole, but only the cards present count
    // towards the time.
    appendDeal(scene, CardKind::table, battle->tablePokers, int(present(battle->tablePokers).size()));
    appendDeal(scene, CardKind::my, battle->myMember->pokers, Hand::SLOTS);
    appendDeal(scene, CardKind::anti, battle->antiMember->pokers, Hand::SLOTS);

    if (replayed) {
        // Handed over after the deals were appended, so that the round follows them on the time
        // line.
        if (const auto handle = scene.battleHandle()) handle->roundResultHandle(replayed);
    } else if (stage) {
        appendStageStart(scene, *stage);
    } else {
        scene.timerLine().addFunc(SHOW_FIGHT_TIMER, [&scene] { showBanner(scene, "Battle.FightEffect"); });
    }
}

void showKOEffect(BattleScene& scene) { showBanner(scene, "Battle.KOEffect"); }

} // namespace zizod
