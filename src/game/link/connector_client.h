#pragma once

#include "base/scope.h"

#include <string>

namespace zizod {

/// The game's link to the chosen server: it connects, tells the player when the link is gone, and connects again.
/// The link is there before a session and between two, so this is no part of one.
class ConnectorClient {
public:
    /// No login has been begun yet; until then only the launcher starts over after a lost link.
    static inline bool firstConnect = true;
    /// The player has been told that the link is gone.
    static inline bool isDisconnect = false;
    /// From the start of a reconnection until its join.
    static inline bool isReconnection = false;

    /// Ends the former link and connects to the selected server, behind the loading mask.
    static void connect();
    static void reconnection();
    /// Reconnects if the link is known to be lost and nobody is doing so already.
    static void checkConnect();
    /// Ends the link in silence. Its requests end as failed, at once.
    static void disconnect();
    /// Ends with the link: the owner for whatever is of no use on another one.
    static Scope& scope();

    /// Has the channel kit sign in again.
    static void restart();

    // The alerts. They wait until the application is in front, and do nothing while one of them is open.
    // While the launcher's screen is up, the launcher shows their text.
    static void duplicateLogin();
    static void reconnectionIOTip();
    static void reconnectionTimeoutTip();
    /// The server has refused to take the player back after a reconnection.
    static void loginRefused(const std::string& message);
    /// A request was made without a link. The network alert comes even over one of the others.
    static void requestDropped();
};

} // namespace zizod
