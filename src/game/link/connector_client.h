#pragma once

#include "base/scope.h"

#include <string>

namespace zizod {

/// The game's link to the chosen server: it connects, tells the player when the link has ended, and leads on from
/// there. The link is there before a session and between two, so this is no part of one.
class ConnectorClient {
public:
    /// Ends the former link and connects to the selected server, behind the loading mask. A player who is logged in is
    /// logged in again.
    static void connect();
    /// Until the gateway has taken the client in.
    static bool isConnecting();
    static void joined();
    /// Ends the link in silence. Its requests end as failed, at once.
    static void disconnect();
    /// Ends with the link: the owner for whatever is of no use on another one.
    static Scope& scope();

    /// The server has ended the login. The player is led to the sign-in at once, and reads there why.
    static void loggedOut();

    // What ends the link. The player hears of it once the application is in front, and only of the first that happens.
    // While the launcher's screen is up, the launcher shows the text.
    /// The player may connect again.
    static void lost();
    /// The same: the server is there and doesn't answer.
    static void overdue();
    /// The login after a reconnection isn't answered in time. The player may connect again; the link is kept until
    /// then, and `cameLate` closes the question when the answer comes after all.
    static void slow();
    static void cameLate();
    /// The account is used elsewhere. The player may only sign in again, and so decide who plays on.
    static void duplicateLogin();
    /// The server has refused to take the player back after a reconnection.
    static void loginRefused(const std::string& message);

    /// A request was made without a link: the player is told again why there is none.
    static void requestDropped();
};

} // namespace zizod
