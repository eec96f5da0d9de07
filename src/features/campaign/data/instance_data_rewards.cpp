/*
 * Keeps two lists for the session, the star chests by area and the treasures on sale, and edits
 * their rows as the player earns, opens or buys them. A reply to a fetch replaces the rows of its
 * list and posts that list's notification. Lookups answer null until the first reply. The rows
 * they return are the held ones, so setting a `state` on one changes what later lookups see.
 */
#include "features/campaign/data/instance_data.h"

#include "connector/actions/pve_battle_action.h"
#include "connector/actions/store_action.h"
#include "game/data/fetched.h"
#include "game/gain.h"
#include "rules/states.h"
#include "shell/on.h"
#include "shell/records/rows.h"

namespace zizod {

namespace {

using Chest = AreaStarBoxDto;

constexpr size_t tutorialChest = 1;

template<class Row> struct RewardList {
    // `keep` and `isNeeded` hold `this`, so a list must stay at the address where it was built.
    RewardList(const Request<ListDto>& request, const char* notification)
        : upkeep({.request = request,
                  .keep =
                      [this, notification](const Ref<ListDto>& reply) {
                          rows = itemsOf<Row>(reply);
                          post(notification);
                      },
                  .isNeeded = [this] { return rows.has_value(); }}) {}

    /// What is held stays until the reply has come.
    void fetch(bool anew, const char* loadingText, Callback<> done, Callback<> failed) {
        // The test is for a value, not for rows, so a list that was received empty is also held
        // and is not fetched again unless `anew` is set.
        if (rows && !anew) return done.once();
        // Nobody waits for one that takes the place of another.
        const auto unasked = rows ? std::make_optional<Unasked>() : std::nullopt;
        upkeep.fetch(loadingText, std::move(done), std::move(failed));
    }

    Fetched<Row> rows;
    Upkeep<ListDto> upkeep;
};

struct Rewards {
    RewardList<AreaStarBoxListDto> boxes{PveBattleAction::allAreaStarBox(), InstanceData::UPDATE_BOXS};
    RewardList<TreasureStoreDto> treasures{StoreAction::listTreasureStore(), InstanceData::UPDATE_PRECIOUS};
    Ref<TreasureStoreDto> newTreasure;
    // Set by the first `isGotBox` that finds no chests, so that repeated calls don't send a
    // request each time.
    bool askedForTutorial = false;
};

Rewards& rewards() { return Session::get<Rewards>(); }

template<class Row> Ref<Row> lookUp(const RewardList<Row>& list, int32_t Row::*key, int wanted) {
    return list.rows ? firstWith(*list.rows, key, wanted) : nullptr;
}

// The vector is new, but its chests belong to the held list. Callers rely on that when they set
// `state`.
std::vector<Ref<Chest>> chestsOf(int areaId) {
    const auto entry = InstanceData::getBoxByAreaId(areaId);
    return itemsOf<Chest>(entry ? entry->starBox : nullptr);
}

} // namespace

void InstanceData::requestBox(bool isClear, Callback<> done, Callback<> failed) {
    rewards().boxes.fetch(isClear, "副本宝箱数据", std::move(done), std::move(failed));
}

void InstanceData::requestPrecious(bool isClear, Callback<> done, Callback<> failed) {
    rewards().treasures.fetch(isClear, "副本宝藏数据", std::move(done), std::move(failed));
}

void InstanceData::catchUp() {
    resetDetail();
    rewards().boxes.upkeep.outdate();
    rewards().treasures.upkeep.outdate();
}

Ref<AreaStarBoxListDto> InstanceData::getBoxByAreaId(int areaId) {
    return lookUp(rewards().boxes, &AreaStarBoxListDto::areaId, areaId);
}

void InstanceData::requestGetBox(int areaId, int index, Callback<> done) {
    const auto open = [=](Ref<PetOrItemDto> contents) {
        gain(contents);
        // Looked up again once the reply is here, because a fetch may have replaced the rows in
        // the meantime. `index` is matched against the chest's own field, not its place in the
        // list. The contents have been granted by then, even if the chest is no longer found.
        const auto chest = firstWith(chestsOf(areaId), &Chest::index, index);
        if (!chest) return;
        chest->state = Chest::AreaStarBoxState_ISDRAW;
        post(UPDATE_BOXS);
    };
    fetchInto(PveBattleAction::drawAreaStarBox(areaId, index), "领取宝箱", open, done);
}

// Tells whether the second chest, by position, of the first visible common area has been drawn.
// Without chest data it answers false and, once per session, asks for it, so a later call can give
// the real answer.
bool InstanceData::isGotBox() {
    const auto areas = visibleAreas(COMMON_MAP);
    if (areas.empty()) return false;
    const auto chests = chestsOf(areas[0]->id);
    if (chests.empty() && !std::exchange(rewards().askedForTutorial, true)) requestBox();
    return chests.size() > tutorialChest && chests[tutorialChest]->state == Chest::AreaStarBoxState_ISDRAW;
}

// Adds up the stars of the repeatable stages, at most 3 each, so stars of 3, 2 and 5 make 8.
// Chests whose threshold is now met become drawable.
void InstanceData::countStars(const AreaDto& area) {
    int total = 0;
    for (const auto& stage : area.instances) total += stage->repeat ? std::clamp(stage->star, 0, 3) : 0;
    const auto entry = getBoxByAreaId(area.id);
    // The stored count only rises here. A total that is equal or lower leaves the entry and its
    // chests alone.
    if (!entry || total <= entry->star) return;
    entry->star = total;
    bool reached = false;
    for (const auto& chest : chestsOf(area.id)) {
        // Chests in other states are skipped, so a drawn one can't become drawable again. With a
        // total of 8, a locked chest at 6 opens and one at 12 stays shut.
        if (chest->state != Chest::AreaStarBoxState_CANNOT || chest->star > total) continue;
        chest->state = Chest::AreaStarBoxState_CANDRAW;
        reached = true;
    }
    if (reached) post(UPDATE_BOXS);
}

Ref<TreasureStoreDto> InstanceData::getTreasureDtoByWareId(int wareId) {
    return lookUp(rewards().treasures, &TreasureStoreDto::wareId, wareId);
}

Ref<TreasureStoreDto> InstanceData::getTreasureDtoByInstanceId(int instanceId) {
    return lookUp(rewards().treasures, &TreasureStoreDto::instanceId, instanceId);
}

// Only a locked offer opens, so a repeated call can't turn a bought one back into an open one.
void InstanceData::unlockTreasure(int instanceId) {
    const auto offer = getTreasureDtoByInstanceId(instanceId);
    if (!offer || offer->state != TreasureState::LOCKED) return;
    offer->state = TreasureState::OPEN;
    post(UPDATE_PRECIOUS);
}

void InstanceData::buyTreasure(int wareId, Callback<> done) {
    // Captures the id and not the offer, since the rows may be replaced before the reply comes.
    const auto take = [wareId](Ref<PetOrItemDto> contents) {
        gain(contents);
        const auto offer = getTreasureDtoByWareId(wareId);
        if (!offer) return;
        offer->state = TreasureState::BOUGHT;
        post(UPDATE_PRECIOUS);
    };
    fetchInto(StoreAction::buyTreasureStore(wareId), "购买副本宝藏物品", take, done);
}

void InstanceData::treasureOffered(Ref<TreasureStoreDto> push) { rewards().newTreasure = std::move(push); }

// Hands over the pushed offer once. The next call gives null until another push arrives.
Ref<TreasureStoreDto> InstanceData::takeNewTreasure() { return std::exchange(rewards().newTreasure, nullptr); }

} // namespace zizod
