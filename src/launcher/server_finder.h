#pragma once

#include "base/scope.h"
#include "launcher/kits/mini_coop_sdk.h"
#include "shell/servers.h"

#include <deque>

namespace zizod::launcher {

/// A game server with what the player needs to choose it.
struct ServerVO : zizod::ServerVO {
    static constexpr int CROWD_FAVOURED = 3, CROWD_NEW = 4;

    bool open = false;   ///< Newly opened.
    bool enable = false; ///< False during maintenance.
    bool recommend = false;
    bool lastLogin = false;
};

/// The launcher's server list: it finds a login server, asks it for an account's game servers and remembers the choice.
/// It lasts through restarts of the launcher, since some kits choose a server before the login page is built.
class ServerFinder {
public:
    static ServerFinder& instance();

    /// `done` comes once a reply with servers has been read. Until then each failure is an alert that asks again.
    void getInfo(Scope& owner, const SignInData& player, std::function<void()> done);
    /// Takes a login server's reply for this account.
    void read(const Value& reply, const std::string& accountId);
    /// Forgets the list and the choice, and breaks a lookup off.
    void reset();

    /// Each gives an enabled server or null.
    const ServerVO* findLastLogin() const;
    const ServerVO* findRecommended() const;
    const ServerVO* defaultChoice() const { return findLastLogin() ? findLastLogin() : findRecommended(); }

    const ServerVO* findById(const std::string& id) const;

    const ServerVO* selectedServer() const { return selected_ ? findById(*selected_) : nullptr; }
    /// Also stores the choice for the account's next start.
    void select(const std::string& id);

    Value json; ///< The whole reply, which the game reads again.
    VersionVO versionVO;
    std::vector<ServerVO> serverList;

private:
    void fetchLoginList();
    void offerRetry();
    void askNextLoginServer();

    Scope lookup_;
    Task ownerWatch_;
    std::string accountId_, query_;
    std::deque<std::string> loginServers_; ///< Those that are still to be asked.
    std::function<void()> done_;
    std::optional<std::string> selected_;
};

/// What a login server is asked, without the testers' addition.
std::string loginQuery(const SignInData& player);

} // namespace zizod::launcher
