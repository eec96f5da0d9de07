/*
 * Searches the records held at the moment for something the player could turn to in the city. Each
 * search follows the order of its list and stops at the first match.
 */
#include "features/city/city_rules.h"

#include "features/campaign/data/instance_data.h"
#include "features/campaign/open_campaign.h"
#include "features/guild/data/sociaty_data.h"
#include "features/shop/data/limit_store_data.h"
#include "rules/states.h"
#include "shell/records/player_info.h"
#include "shell/records/rows.h"

#include <algorithm>

namespace zizod {

std::optional<int> storeWithWantedItem() {
    if (!LimitStoreData::storeList()) return {};
    for (const auto& store : *LimitStoreData::storeList()) {
        // The guild's store can be open in the list of a player without a guild; it is then passed
        // over.
        const bool barred = store->storeGroup == OccultStoreDto::StoreGroup_Sociaty && !SociatyData::hasSociaty();
        if (store->open && !barred && std::ranges::any_of(store->items, LimitStoreData::isWanted))
            return store->storeGroup;
    }
    return {};
}

Ref<PartyInstanceDto> playableSpecial() {
    const int level = PlayerInfo::level();
    for (const auto& special : InstanceData::specialList()) {
        // Level and count are checked for each type; a world boss must also be running and its
        // gate reached. At level 30 an `openGrade` of 30 passes, 31 doesn't.
        if (level < special->openGrade || special->count <= 0) continue;
        if (special->type != PartyInstanceDto::InstanceType_WorldBoss) return special;
        if (special->flag == WorldBossState::RUNNING && specialStagesGate.reached()) return special;
    }
    return {};
}

Ref<SociatyBossDto> guildBossIn(int state) {
    const auto& bosses = SociatyData::sociatyBossList();
    return bosses ? firstWith(*bosses, &SociatyBossDto::state, state) : nullptr;
}

} // namespace zizod
