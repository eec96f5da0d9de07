#pragma once

#include "messages/backpack.h"
#include "messages/envelope.h"
#include "shell/notification.h"

namespace zizod {

/// What a window has done with a unit of the backpack.
struct PackAction {
    Ref<PackUnitDto> unit;
    Ref<GeneralResponse> reply; ///< The reply that brought the change.
};

/// Tells that the backpack has changed, or that a window has used, renamed or merged something of it.
struct PackListEvent {
    /// The backpack or the hero book has changed, and all hints are current again.
    static constexpr auto BACK_UPDATED = "PackListEvent.BACK_UPDATED";
    static constexpr Notification<PackAction> CHANGE_PACK_LIST{"PackListEvent.CHANGE_PACK_LIST"};
    static constexpr Notification<PackAction> CHANGE_NAME_SUCCESS{"PackListEvent.CHANGE_NAME_SUCCESS"};
    static constexpr auto RUNE_MERGE_COMPLETE = "PackListEvent.RUNE_MERGE";
};

} // namespace zizod
