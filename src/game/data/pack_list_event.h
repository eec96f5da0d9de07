#pragma once

#include "base/event.h"
#include "messages/backpack.h"
#include "messages/envelope.h"

namespace zizod {

/// Tells that the backpack has changed, or that a window has used, renamed, sold or merged something of it.
struct PackListEvent : Event {
    /// Posted by the backpack itself after every change, when all hints are current again.
    static constexpr auto BACK_UPDATA = "PackListEvent.BACK_UPDATA";
    static constexpr auto CHANGE_PACK_LIST = "PackListEvent.CHANGE_PACK_LIST";
    static constexpr auto TYPE1_USE_CALLBACK = "PackListEvent.TYPE1_USE_CALLBACK";
    static constexpr auto CHANGE_NAME_SUCCESS = "PackListEvent.CHANGE_NAME_SUCCESS";
    static constexpr auto SELL_SUCCESS_CALL_BACK = "PackListEvent.SELL_SUCCESS_CALL_BACK";
    static constexpr auto RUNE_MERGE_COMPLETE = "PackListEvent.RUNE_MERGE";

    explicit PackListEvent(std::string type, Ref<PackUnitDto> unit = {}, Ref<GeneralResponse> reply = {})
        : Event(std::move(type)), param(std::move(unit)), pones(std::move(reply)) {}

    Ref<PackUnitDto> param;
    Ref<GeneralResponse> pones; ///< The reply that brought the change.
};

} // namespace zizod
