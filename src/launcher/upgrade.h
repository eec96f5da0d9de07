#pragma once

#include "display/container.h"
#include "launcher/kits/mini_coop_sdk.h"

namespace zizod::launcher {

class LoginPage;

/// Leads the player from the start to the game: kit, sign-in, agreement, notices, server list, updates, hand-over.
/// Afterwards the game reports to its loading screen through the event "STAGE3D_MSG_EVENT" on the root, as "code:text":
/// 1 is an alert, 2 an alert that quits, 3 an alert that starts the launcher again, 4 what the next sign-in tells, and
/// all else the status line.
class Upgrade : public Container {
public:
    /// Starts the game, which gets the launcher's root.
    using GameEntry = std::function<void(Ref<Container> root)>;

    static void init(GameEntry entry);
    /// As `init`, but shows nothing yet.
    static void prepare(GameEntry entry);
    /// Empties the root and starts from the sign-in again.
    static void reCreate();

private:
    void start();
    void showLogo(std::function<void()> next);
    void startKit();
    void buildPage();
    void signedIn(const SignInData& data);
    void signedOut();
    void showNotices();
    void fetchServers();
    void checkVersions();
    void offerServers();
    void selectServer(const std::string& id);
    void enterGame();
    void handOver();

    std::function<void()> whenSignedIn(std::function<void()> step);
    void onDispose() override;

    Ref<LoginPage> page_;
    std::optional<SignInData> loginData_;
    Scope signIn_; ///< What is under way for the player who has signed in.
};

} // namespace zizod::launcher
