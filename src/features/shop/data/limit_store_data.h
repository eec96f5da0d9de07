#pragma once

#include "game/data/fetched.h"
#include "messages/store.h"
#include "shell/notification.h"

namespace zizod {

/// The six stores whose wares change by the hour, and the hours in which the discount store is open.
class LimitStoreData {
public:
    static constexpr auto LIMIT_DATA_CHANGE = "LIMIT_DATA_CHANGE";
    static constexpr auto UPDATE_LIMIT_STORE = "UPDATE_LIMIT_STORE";
    /// True when a discount hour begins, false when it ends.
    static constexpr Notification<bool> SHOW_OR_HIDE_ZHEKOU{"SHOW_OR_HIDE_ZHEKOU"};
    /// The store groups in the order in which they are shown.
    static constexpr int SORT_ARRAY[] = {0, 5, 1, 2, 3, 4};

    static const Fetched<OccultStoreDto>& storeList();
    /// Fetches the stores unless they are held, then calls `done`.
    static void reset(bool isClear = false, Callback<> done = {});
    /// Fetches the stores again, since a new VIP level opens more of them.
    static void vipChange();
    /// Arranges the next `SHOW_OR_HIDE_ZHEKOU` of each discount hour, in place of what was arranged before.
    static void setZheKouTime();
    static void merchantArrived(Ref<StartTempStoreNotify> push);
    /// The merchant whose arrival the server has pushed last, for the campaign map to announce. It is handed out once.
    static Ref<StartTempStoreNotify> takeNewStore();
};

} // namespace zizod
