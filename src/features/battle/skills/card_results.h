#pragma once

#include "features/battle/skills/play_skill_data.h"

/// The steps of the results that change cards, lock them or hide them.
namespace zizod::CardResults {

/// What sweeping or dealing the nine inner cards takes.
constexpr double REDEAL_SECONDS = 9 * BattleSF::ZIZOD_MOVE_TIMER + BattleSF::ZIZOD_DISAPPEAR_TIMER;

/// These show on the cards while the hero casts.
void sacrifice(PlaySkillData& play);
void lockOtherHand(PlaySkillData& play);

/// These come with the hit.
void redealCentre(PlaySkillData& play);
void trade(PlaySkillData& play);
void unlock(PlaySkillData& play);
void reveal(PlaySkillData& play);

/// These play the buff effect over the cards, and complete the result.
void makeHandJoker(PlaySkillData& play);
void makeAnyJoker(PlaySkillData& play);
void redealCard(PlaySkillData& play);
void exchange(PlaySkillData& play);
void swapHands(PlaySkillData& play);
void breakLocks(PlaySkillData& play);
void hide(PlaySkillData& play);

} // namespace zizod::CardResults
