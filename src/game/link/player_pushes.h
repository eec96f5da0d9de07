#pragma once

#include "messages/chat.h"
#include "messages/player.h"

#include <deque>
#include <string>

namespace zizod {

/// Keeps the player's currencies current. A screen may hold the pushes back until a prize has flown into the bar.
struct WealthNotifyProcessor {
    static void process(Ref<WealthNotify> push);
    /// From now on only the newest push is remembered. Whoever holds must call `showNotify` on every way out.
    static void hold();
    /// Ends the hold and applies the remembered push.
    static void showNotify();
    /// Ends the hold and drops the remembered push, which a login's new record has overtaken.
    static void forget();
};

/// Queues the server's notices for the scrolling banner. Of many at once the newest twenty are kept.
struct NoticeNotifyProcessor {
    static constexpr auto NOTICE_NOTIFY = "NOTICE_NOTIFY";

    static void process(Ref<GeneralBroadcastNotify> push);
    /// The waiting notices, with markup, oldest first.
    static const std::deque<std::string>& sNoticeList();
    /// The banner has shown the oldest.
    static void dropFirst();
};

/// Keeps the player's level and experience current, and the heroes that changed with them.
struct ExpNotifyProcessor {
    static void process(Ref<ExpNotify> push);
};

/// Takes from the player's whole record what is counted for a day: a new one has begun, or an answer was lost.
struct PlayerRecordProcessor {
    static void process(Ref<ZizodPlayerDto> push);
};

/// Keeps the player's stamina current.
struct StrengthNotifyProcessor {
    static void process(Ref<StrengthNotify> push);
};

/// Keeps the player's power current.
struct CapabilityNotifyProcessor {
    static void process(Ref<CapabilityNotify> push);
};

} // namespace zizod
