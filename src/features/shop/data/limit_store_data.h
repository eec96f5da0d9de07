#pragma once

#include "display/countdown.h"
#include "game/data/fetched.h"
#include "messages/store.h"
#include "shell/notification.h"

namespace zizod {

/// The six stores whose wares change by the hour, and the hours in which the discount store is open. Once the stores
/// are held they stay up to date by themselves.
class LimitStoreData {
public:
    static constexpr auto LIMIT_DATA_CHANGE = "LIMIT_DATA_CHANGE";
    static constexpr auto UPDATE_LIMIT_STORE = "UPDATE_LIMIT_STORE";
    /// True when a discount hour begins, false when it ends.
    static constexpr Notification<bool> SHOW_OR_HIDE_ZHEKOU{"SHOW_OR_HIDE_ZHEKOU"};
    /// The store groups in the order in which they are shown.
    static constexpr int SORT_ARRAY[] = {0, 5, 1, 2, 3, 4};

    static const Fetched<OccultStoreDto>& storeList();
    /// When all of them were fetched last, on the loop's clock.
    static Ms updateTime();
    /// The discount store as it was last fetched by itself; empty before.
    static Ref<OccultStoreDto> zheKouStore();
    /// The first store of that group; empty for none.
    static Ref<OccultStoreDto> getByType(int group);
    /// What it sells, or would if it were open.
    static const std::vector<Ref<OccultStoreItemDto>>& waresOf(const OccultStoreDto& store);
    /// Until it closes if it does, else until its wares change.
    static Remaining timeLeft(const OccultStoreDto& store);
    /// Until its wares should no longer be bought: a request names only a slot, and the server may have put another
    /// ware there a moment before the client hears of it.
    static Remaining saleTimeLeft(const OccultStoreDto& store);
    /// The ware is still to be had, and the default team needs it.
    static bool isWanted(const Ref<OccultStoreItemDto>& ware);

    /// Fetches the stores unless those held are current, then calls `done`. With `isClear` they are not.
    static void reset(bool isClear = false, Callback<> done = {});
    /// The stores stay as they are held until they have been fetched again, which happens by itself.
    static void outdate();
    /// Fetches the stores again, since a new VIP level opens more of them.
    static void vipChange();
    static void requestSingleStore(int group, Callback<> done = {});
    static void closeLimitByType(int group);
    /// The player has bought the ware in that slot. Hands it out; empty for none.
    static Ref<OccultStoreItemDto> update(int group, int index);

    /// From now on posts `SHOW_OR_HIDE_ZHEKOU` whenever a discount hour begins or ends, and in a second if one goes on.
    static void setZheKouTime();
    /// What the last `SHOW_OR_HIDE_ZHEKOU` has said.
    static bool isDiscountHour();
    static void merchantArrived(Ref<StartTempStoreNotify> push);
    /// The merchant whose arrival the server has pushed last, for the campaign map to announce. It is handed out once,
    /// and not when he has gone meanwhile.
    static Ref<StartTempStoreNotify> takeNewStore();
};

} // namespace zizod
