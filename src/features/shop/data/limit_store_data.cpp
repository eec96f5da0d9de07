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

constexpr int hour = 3600;
constexpr int day = 24 * hour;
constexpr int lastSecondsWithoutSale = 2;

struct LimitStores {
    LimitStores();

    Fetched<OccultStoreDto> list;
    std::map<int, Ms> arrivals; // By group.
    Ms updated{};
    Ref<OccultStoreDto> discount;
    bool outdated = false;
    Ref<StartTempStoreNotify> newStore;
    Scope discountHours;
    bool discountAnnounced = false;
};

LimitStores& stores() { return Session::get<LimitStores>(); }

void keepInOrder(const Ref<ListDto>& reply) {
    if (reply->items.missing()) return;
    auto& list = stores().list.emplace();
    for (int group : LimitStoreData::SORT_ARRAY)
        for (const auto& store : itemsOf<OccultStoreDto>(reply))
            if (store->storeGroup == group) list.push_back(store);
    stores().updated = Loop::get().now();
    for (const auto& store : list) stores().arrivals[store->storeGroup] = stores().updated;
    stores().outdated = false;
}

void receive(const Ref<ListDto>& reply) {
    keepInOrder(reply);
    post(LimitStoreData::LIMIT_DATA_CHANGE);
}

/// It has closed or has other wares now. A closed one may come without an end.
bool hasChanged(const Ref<OccultStoreDto>& store) {
    const Remaining time = LimitStoreData::timeLeft(*store);
    return time.left() == 0 && (store->open || time.seconds > 0);
}

bool areOutOfDate() {
    const LimitStores& held = stores();
    return held.list && (held.outdated || std::ranges::any_of(*held.list, hasChanged));
}

LimitStores::LimitStores() { keepCurrent(areOutOfDate, StoreAction::occultStoreDto(), receive); }

int secondOfTheDay() {
    const std::tm now = localTime(PlayerInfo::getCurTime() / 1000);
    return now.tm_hour * hour + now.tm_min * 60 + now.tm_sec;
}

void announceDiscount(bool open, int inSeconds) {
    after(stores().discountHours, inSeconds, [open] {
        stores().discountAnnounced = open;
        post(LimitStoreData::SHOW_OR_HIDE_ZHEKOU, open);
    });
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
    return {store.oddCloseTime > 0 ? store.oddCloseTime : store.oddRefreshTime, stores().arrivals[store.storeGroup]};
}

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

void LimitStoreData::reset(bool isClear, Callback<> done) {
    if (isClear) outdate();
    fetchOnce(storeList() && !stores().outdated, StoreAction::occultStoreDto(), "", receive, std::move(done));
}

void LimitStoreData::outdate() { stores().outdated = true; }

void LimitStoreData::vipChange() {
    fetchInto(StoreAction::occultStoreDto(), "", [](const Ref<ListDto>& reply) {
        keepInOrder(reply);
        post(UPDATE_LIMIT_STORE);
        post(LIMIT_DATA_CHANGE);
    });
}

void LimitStoreData::requestSingleStore(int group, Callback<> done) {
    const auto keep = [](const Ref<OccultStoreDto>& store) {
        if (store->storeGroup == OccultStoreDto::StoreGroup_Discount) stores().discount = store;
        if (stores().list && replaceBy(&OccultStoreDto::storeGroup, *stores().list, store))
            stores().arrivals[store->storeGroup] = Loop::get().now();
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
    ware->sold = true;
    if (group == OccultStoreDto::StoreGroup_Discount && ware->count > 0) --ware->count;
    post(LIMIT_DATA_CHANGE);
    return ware;
}

void LimitStoreData::setZheKouTime() {
    stores().discountHours.renew();
    const int now = secondOfTheDay();
    auto hours = wholeNumbers(GameInfo::config().DISCOUNT_STORE_REFRESH_TIME, ',');
    std::erase_if(hours, [](int one) { return one < 0 || one > 24; });
    const auto isListed = [&hours](int one) {
        return std::ranges::any_of(hours, [one](int h) { return h % 24 == one % 24; });
    };
    // The frame clock stands still in the background, so the end of an hour may have been missed.
    if (stores().discountAnnounced && !isListed(now / hour)) announceDiscount(false, 0);
    for (int one : hours) {
        const int untilEnd = (one * hour + hour - now + day - 1) % day + 1;
        announceDiscount(true, untilEnd > hour ? untilEnd - hour : 1);
        // The end of one hour must not close the store for the hour that follows it.
        if (!isListed(one + 1)) announceDiscount(false, untilEnd);
    }
}

bool LimitStoreData::isDiscountHour() { return stores().discountAnnounced; }

void LimitStoreData::merchantArrived(Ref<StartTempStoreNotify> push) {
    stores().newStore = std::move(push);
    // The held list still has his store closed.
    outdate();
}

Ref<StartTempStoreNotify> LimitStoreData::takeNewStore() {
    const auto news = std::exchange(stores().newStore, nullptr);
    const auto store = news && !stores().outdated ? getByType(news->stroeGroup) : nullptr;
    return store && !store->open ? nullptr : news;
}

} // namespace zizod
