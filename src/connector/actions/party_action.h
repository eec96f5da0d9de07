/*
 * Declares the calls of several separate events that share one path prefix. Each event mostly
 * pairs a repeatable query with requests that claim, pay or act, and these are not marked
 * repeatable. Rewards within an event are picked by index.
 */
#pragma once

#include "connector/request.h"
#include "messages/activity.h"
#include "messages/backpack.h"
#include "messages/vip.h"
#include "messages/world_boss.h"

namespace zizod {

/// Activities, alchemy, activity instances and the world boss.
REQUEST_FAMILY(PartyAction, "/party/") {
    REPEATABLE(ListDto, partyTypes); // of PartyTypeDto
    REPEATABLE(PartyDto, partyDto, (int32_t, partyId));
    REQUEST(GetPartyRewardDto, getPartyReward, (int32_t, partyId), (int32_t, index));
    REPEATABLE(AlchemyDto, alchemyDto);
    REQUEST(GetAlchemyDto, getAlchemy);
    REPEATABLE(ListDto, partyInstance);                                              // of PartyInstanceDto
    // Answers with a list of the same kind as partyInstance, so a caller can show it in the same
    // way.
    REQUEST(ListDto, partyInstanceDeplete, (int32_t, id), (int32_t, virtualItemId)); // of PartyInstanceDto
    REPEATABLE(BonfireInfoDto, bonfireInfo);
    REQUEST(GeneralResponse, bonfireReward);
    REQUEST(GeneralResponse, rewardMissBonfireStrength);
    // The spelling "frist" runs through the message type and the claim below as well, so search
    // for it in that form.
    REPEATABLE(FristPayPackDto, fristPayPackDto);
    REQUEST(PetOrItemDto, getFristPayReward);
    REPEATABLE(WorldBossRankListDto, getWorldBossRank);
    REQUEST(KeyRewardDto, getKeyReward, (std::string, key));
    // Takes an instanceId, as protect does, whereas the battle is entered by partyId in
    // PveBattleAction.
    REQUEST(PetOrItemDto, inspire, (int32_t, instanceId));
    REQUEST(PetOrItemDto, protect, (int32_t, instanceId));
    REPEATABLE(WorldBoonDto, worldBoonDto);
    REQUEST(WorldBoonDto, worldBoonPay);
    // Needs a type besides the index, unlike getVipWeekReward, which takes the index alone.
    REQUEST(GetWorldBoonReward, getWorldBoonReward, (int32_t, type), (int32_t, index));
    REPEATABLE(FindAxeDto, findAxeDto);
    REQUEST(TryFindAxeDto, tryFindAxeDto);
    REQUEST(FindAxeConfirmDto, findAxeConfirm);
    REPEATABLE(VipWeekDto, vipWeekDto);
    REQUEST(GetVipWeekRewardDto, getVipWeekReward, (int32_t, index));
};

} // namespace zizod
