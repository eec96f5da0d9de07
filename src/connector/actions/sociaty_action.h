/*
 * Declares the guild's calls, from finding or founding one to running it: applications, posts,
 * drinks, bosses, training, dice and techs. Queries are repeatable, and calls that change
 * something are not. Some changes answer with the new state, others with a GeneralResponse, after
 * which the caller has to query again to see it.
 */
#pragma once

#include "connector/request.h"
#include "messages/backpack.h"
#include "messages/guild.h"

namespace zizod {

/// The guild: members, offices, feast, bosses and booty.
REQUEST_FAMILY(SociatyAction, "/sociaty/") {
    REPEATABLE(ListDto, sociatyList); // of SociatyDto
    // Lets a name be tried without founding a guild; createSociaty sends it again with the icon.
    REPEATABLE(GeneralResponse, checkName, (std::string, name));
    REQUEST(SociatyDto, createSociaty, (std::string, name), (int32_t, icon));
    REQUEST(GeneralResponse, changeIcon, (int32_t, icon));
    REPEATABLE(SociatyDto, sociatyInfo);
    REPEATABLE(ListDto, applyJoinList); // of SociatyApplyJoinDto
    REQUEST(GeneralResponse, applyJoin, (std::string, id));
    REQUEST(GeneralResponse, ratifyJoin, (std::string, id));
    REQUEST(SociatyDto, attornChairman, (std::string, id));
    REQUEST(SociatyDto, changePost, (std::string, id), (int32_t, postId));
    // Answers with a list, unlike changePost and attornChairman, which answer with the guild.
    REQUEST(ListDto, expel, (std::string, id));
    REPEATABLE(SociatyDrinkDto, drinkInfo);
    REQUEST(SociatyDrinkDto, drink, (int32_t, id));
    REQUEST(DrinkRewardDto, drinkReward, (int32_t, happinessValue));
    REQUEST(GeneralResponse, updatePlacard, (std::string, placard));
    REPEATABLE(ListDto, sociatyBossList); // of SociatyBossDto
    // Opens the boss only; the battle is entered with the same bossId through enterSociatyBoss in
    // PveBattleAction.
    REQUEST(SociatyBossDto, openSociatyBoss, (int32_t, bossId));
    REQUEST(PetOrItemDto, inspire, (int32_t, bossId));
    REPEATABLE(ListDto, bossRank, (int32_t, bossId));       // of SociatyBossRankDto
    REPEATABLE(ListDto, bossRewardList, (int32_t, bossId)); // of SociatyBossRewardUnitDto
    // Three numbers come before the text id, in the order boss, unit, count.
    REQUEST(ListDto, allotBossBooty, (int32_t, bossId), (int32_t, unitId), (int32_t, count),
            (std::string, id));             // of SociatyBossRewardUnitDto
    REPEATABLE(ListDto, allotRewardRecord); // of RewardAllotRecodeDto
    // Answers with a list of guilds, as quit and sociatyList do.
    REQUEST(ListDto, disband);              // of SociatyDto
    REQUEST(ListDto, quit);                 // of SociatyDto
    REPEATABLE(ListDto, bossRankRewards, (int32_t, bossId));
    REPEATABLE(SociatyTrainerListDto, trainerList);
    // The hero is named by text, the trainer and the action by numbers.
    REQUEST(GeneralResponse, trainAction, (int32_t, trainerId), (int32_t, action), (std::string, petUId));
    REPEATABLE(GeneralResponse, diceInfo);
    REQUEST(GeneralResponse, throwDice, (int32_t, action));
    REPEATABLE(GeneralResponse, techInfo, (int32_t, listId));
    REQUEST(GeneralResponse, techContribute, (int32_t, contributeId));
};

} // namespace zizod
