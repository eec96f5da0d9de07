/*
 * Holds the stores with changing wares and keeps their list current. A full reply passes through
 * keepInOrder, which sorts it and tells the upkeep that the list is fresh; haveChanged tells the
 * upkeep when a store's time has run out. The state sits in one LimitStores of the session, and
 * changes to the stores are announced by LIMIT_DATA_CHANGE. A separate ticker follows the discount
 * hours once setZheKouTime has been called.
 */
#include "features/shop/data/limit_store_data.h"

#include "base/local_time.h"
#include "base/text.h"
#include "connector/actions/store_action.h"
#include "display/frame_clock.h"
#include "game/data/equip_data_model.h"
#include "game/data/pet_util.h"
#include "shell/on.h"
#include "shell/records/game_info.h"
#include "shell/records/player_info.h"
#include "shell/records/rows.h"

#include <algorithm>
#include <ctime>

namespace zizod {

namespace {

constexpr int lastSecondsWithoutSale = 2;

void receive(const Ref<ListDto>& reply);
bool haveChanged();

struct LimitStores {
    Fetched<OccultStoreDto> list;
    Upkeep<ListDto> upkeep{{.request = StoreAction::occultStoreDto(), .keep = receive, .isOver = haveChanged}};
    Ms updated{};
    Ref<OccultStoreDto> discount;
    Ref<StartTempStoreNotify> newStore;
    Scope discountHours;
    bool discountAnnounced = false;
};

LimitStores& stores() { return Session::get<LimitStores>(); }

// A reply without items leaves the old list as it is and doesn't count as a renewal. Stores are
// taken group by group, so reply groups 2, 0, 5 become 0, 5, 2, and a group that SORT_ARRAY lacks
// is dropped.
void keepInOrder(const Ref<ListDto>& reply) {
    if (reply->items.missing()) return;
    auto& list = stores().list.emplace();
    for (int group : LimitStoreData::SORT_ARRAY)
        for (const auto& store : itemsOf<OccultStoreDto>(reply))
            if (store->storeGroup == group) list.push_back(store);
    stores().updated = Loop::get().now();
    stores().upkeep.renewed();
}

void receive(const Ref<ListDto>& reply) {
    keepInOrder(reply);
    post(LimitStoreData::LIMIT_DATA_CHANGE);
}

/// It has closed or has other wares now. A closed one may come without an end.
bool hasChanged(const Ref<OccultStoreDto>& store) {
    // Without the second condition a closed store with no end would have 0 seconds left for good
    // and count as changed after each fetch.
    const Remaining time = LimitStoreData::timeLeft(*store);
    return time.left() == 0 && (store->open || time.seconds > 0);
}

bool haveChanged() { return stores().list && std::ranges::any_of(*stores().list, hasChanged); }

/// By the server's clock. The hour 24 is midnight.
bool isListedHour() {
    const int now = localTime(PlayerInfo::getCurTime() / 1000).tm_hour;
    const auto hours = wholeNumbers(GameInfo::config().DISCOUNT_STORE_REFRESH_TIME, ',');
    // The clock's hour runs from 0 to 23, so a listed 24 would not match without the extra test.
    return std::ranges::count(hours, now) > 0 || (now == 0 && std::ranges::count(hours, 24) > 0);
}

} // namespace

const Fetched<OccultStoreDto>& LimitStoreData::storeList() { return stores().list; }

Ms LimitStoreData::updateTime() { return stores().updated; }

Ref<OccultStoreDto> LimitStoreData::zheKouStore() { return stores().discount; }

Ref<OccultStoreDto> LimitStoreData::getByType(int group) {
    return storeList() ? firstWith(*storeList(), &OccultStoreDto::storeGroup, group) : nullptr;
}

const std::vector<Ref<OccultStoreItemDto>>& LimitStoreData::waresOf(const OccultStoreDto& store) {
    return store.open ? store.items : store.previewItems;
}

Remaining LimitStoreData::timeLeft(const OccultStoreDto& store) {
    return {store.oddCloseTime > 0 ? store.oddCloseTime : store.oddRefreshTime, store.received};
}

// Raising the time to the margin before subtracting keeps the result from falling below 0: 30
// seconds give 28, and 1 gives 0.
Remaining LimitStoreData::saleTimeLeft(const OccultStoreDto& store) {
    Remaining time = timeLeft(store);
    time.seconds = std::max(time.seconds, lastSecondsWithoutSale) - lastSecondsWithoutSale;
    return time;
}

bool LimitStoreData::isWanted(const Ref<OccultStoreItemDto>& ware) {
    if (!ware || ware->sold || !ware->item) return false;
    const int id = ware->item->staticId;
    return PetUtil::doesTeamNeedRune(id) || EquipDataModel::isInTeamByStaticId(id);
}

// Without a list outdate does nothing, but then the missing list alone leads to the fetch. With a
// current list `done` runs at once.
void LimitStoreData::reset(bool isClear, Callback<> done) {
    if (isClear) outdate();
    storeList() && !stores().upkeep.isOutdated() ? done.once() : stores().upkeep.fetch("", std::move(done));
}

void LimitStoreData::outdate() {
    if (storeList()) stores().upkeep.outdate();
}

void LimitStoreData::vipChange() {
    fetchInto(StoreAction::occultStoreDto(), "", [](const Ref<ListDto>& reply) {
        keepInOrder(reply);
        post(UPDATE_LIMIT_STORE);
        post(LIMIT_DATA_CHANGE);
    });
}

void LimitStoreData::requestSingleStore(int group, Callback<> done) {
    const auto keep = [](const Ref<OccultStoreDto>& store) {
        // The discount store is kept apart too, so zheKouStore can serve it even if the list was
        // never fetched.
        if (store->storeGroup == OccultStoreDto::StoreGroup_Discount) stores().discount = store;
        if (stores().list) replaceBy(&OccultStoreDto::storeGroup, *stores().list, store);
        post(LIMIT_DATA_CHANGE);
    };
    fetchInto(StoreAction::singleOccultStoreDto(group), "", keep, std::move(done));
}

void LimitStoreData::closeLimitByType(int group) {
    const auto store = getByType(group);
    if (!store) return;
    store->open = false;
    post(LIMIT_DATA_CHANGE);
}

Ref<OccultStoreItemDto> LimitStoreData::update(int group, int index) {
    const auto store = getByType(group);
    const auto ware = store ? firstWith(store->items, &OccultStoreItemDto::index, index) : nullptr;
    if (!ware) return {};
    // The held ware is changed in place, without a fetch. In the discount store the count falls as
    // well, from 3 to 2, but 0 stays 0.
    ware->sold = true;
    if (group == OccultStoreDto::StoreGroup_Discount && ware->count > 0) --ware->count;
    post(LIMIT_DATA_CHANGE);
    return ware;
}

void LimitStoreData::setZheKouTime() {
    // Ends the ticker of an earlier call, so that two don't run side by side.
    stores().discountHours.renew();
    every(stores().discountHours, 1, [isNew = true]() mutable {
        const bool open = isListedHour();
        // Who has just begun to listen hasn't heard of an hour that goes on.
        const bool untold = std::exchange(isNew, false) && open;
        // The exchange stands first so that the state is stored on every tick. A change from false
        // to true posts true; an unchanged state is posted only on the first tick, and only in an
        // open hour.
        if (std::exchange(stores().discountAnnounced, open) != open || untold) post(SHOW_OR_HIDE_ZHEKOU, open);
    });
}

bool LimitStoreData::isDiscountHour() { return stores().discountAnnounced; }

void LimitStoreData::merchantArrived(Ref<StartTempStoreNotify> push) {
    stores().newStore = std::move(push);
    // The held list still has his store closed.
    outdate();
}

Ref<StartTempStoreNotify> LimitStoreData::takeNewStore() {
    const auto news = std::exchange(stores().newStore, nullptr);
    // The list is consulted only while it is current, since an outdated one may still show the
    // store as closed. In that case, or if the group isn't in the list, the news is handed out as
    // it is.
    const auto store = news && !stores().upkeep.isOutdated() ? getByType(news->stroeGroup) : nullptr;
    return store && !store->open ? nullptr : news;
}

} // namespace zizod
