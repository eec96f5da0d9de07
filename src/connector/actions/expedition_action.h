/*
 * Declares the calls for reading the map, changing it and opening its boxes. The battle at a point
 * is entered through PveBattleAction's enterExpedition.
 */
#pragma once

#include "connector/request.h"
#include "messages/campaign.h"
#include "messages/expedition.h"

namespace zizod {

/// The expedition's map.
REQUEST_FAMILY(ExpeditionAction, "/expedition/") {
    // Answers with the list, as refresh, getList and rush do.
    REQUEST(ExpeditionListDto, lockPetTeam);
    REQUEST(ExpeditionListDto, refresh);
    REPEATABLE(ExpeditionListDto, getList);
    REPEATABLE(ExpeditionInfoDto, expeditionInfo, (int32_t, pointId));
    REQUEST(OpenBoxDto, openBox, (int32_t, pointId));
    REQUEST(ExpeditionListDto, rush);
};

} // namespace zizod
