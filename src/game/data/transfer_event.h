/*
 * Defines the event that carries a request to open a screen, with the target as the event's name
 * and either a number or a stage as its detail. Whoever posts it picks one of the names below; the
 * receiver reads param or instanceDto depending on the target.
 */
#pragma once

#include "base/event.h"
#include "messages/campaign.h"

namespace zizod {

/// Asks the router for another feature's screen: `post(TransferEvent(TransferEvent::GO_TO_SEARCH, 1))`.
struct TransferEvent : Event {
    static constexpr auto GO_TO_INSTANCE = "TransferEvent.GO_TO_INSTANCE"; ///< With `instanceDto`.
    static constexpr auto GO_TO_SPECIAL = "TransferEvent.GO_TO_SPECIAL";   ///< `param`: the activity instance.
    static constexpr auto GO_TO_LOGING_REWARD_WIN = "TransferEvent.GO_TO_LOGING_REWARD_WIN"; ///< `param`: the day.
    static constexpr auto GO_TO_SEARCH = "TransferEvent.GO_TO_SEARCH"; ///< `param`: the draw pool.
    static constexpr auto GO_TO_STORE_MYSTERIOUS = "TransferEvent.GO_TO_STORE_MYSTERIOUS";
    static constexpr auto GO_TO_STORE_ARENAPOINT = "TransferEvent.GO_TO_STORE_ARENAPOINT";
    static constexpr auto GO_TO_STORE_MEDAL = "TransferEvent.GO_TO_STORE_MEDAL";
    static constexpr auto GO_TO_STORP_UNION = "TransferEvent.GO_TO_STORP_UNION";
    static constexpr auto GO_TO_STORP_DISOUNTABLE = "TransferEvent.GO_TO_STORP_DISOUNTABLE";
    static constexpr auto GO_TO_STORE_DISTENT = "TransferEvent.GO_TO_STORE_DISTENT";
    static constexpr auto GO_TO_ALCHEMY = "TransferEvent.GO_TO_ALCHEMY";
    static constexpr auto GO_TO_CHALLENGE = "TransferEvent.GO_TO_CHALLENGE";
    static constexpr auto GO_TO_FUMO = "TransferEvent.GO_TO_FUMO";
    static constexpr auto GO_TO_HERO = "TransferEvent.GO_TO_HERO";
    static constexpr auto GO_TO_STORE = "TransferEvent.GO_TO_STORE";
    static constexpr auto GO_TO_VIP = "TransferEvent.GO_TO_VIP";
    static constexpr auto GO_TO_FIRST_RECHARGE = "TransferEvent.GO_TO_FIRST_RECHARGE";
    static constexpr auto GO_TO_EXPEDITION = "TransferEvent.GO_TO_EXPEDITION";
    // Mode -1 has to be passed explicitly, because param is 0 when left out.
    static constexpr auto GO_TO_PK = "TransferEvent.GO_TO_PK"; ///< `param`: the mode, -1 for any.

    static constexpr auto GO_TO_FRIENDS = "TransferEvent.GO_TO_FRIENDS";
    static constexpr auto GO_TO_BONFIRE = "TransferEvent.GO_TO_BONFIRE";
    static constexpr auto GO_TO_GUILD = "TransferEvent.GO_TO_GUILD";

    // A target that needs no detail can leave param out. GO_TO_INSTANCE should use the other
    // constructor, since this one leaves instanceDto null.
    explicit TransferEvent(std::string target, int param = 0) : Event(std::move(target)), param(param) {}
    // The target is fixed here, so a stage can't be sent along with another target's name.
    explicit TransferEvent(Ref<InstanceDto> stage) : Event(GO_TO_INSTANCE), instanceDto(std::move(stage)) {}

    // Its meaning depends on the target; 0 may be a real value or just the default.
    int param = 0;
    // Null for events made from a target name.
    Ref<InstanceDto> instanceDto;
};

} // namespace zizod
