#pragma once

#include "connector/request.h"
#include "connector/request_callback.h"
#include "game/coop_sdk.h"

namespace zizod {

struct RoleDto;
struct VerifySdkLoginDto;
struct ZizodPlayerDto;

/// The login that all kits share: the static tables, the account's role, the creation of one where there is none, the
/// role's login and the first scene. It runs behind the launcher's loading screen, and whatever fails in it ends in an
/// alert there. A kit changes it by overriding its steps.
class GameCoopSdk : public CoopSdk {
public:
    /// For kits whose sign-in the server doesn't check. The others override it and call `verifyLogin`.
    void gameLogin() override;
    void sdkLogin() override;
    void exit() override;
    /// Few channels can share anything. The others say so.
    void share(int target, const std::string& request, const Bitmap* picture) override;

protected:
    /// Leaves the gateway and ends the program.
    static void quit();
    static Ref<Disposable> askToQuit(std::function<void()> agreed);
    /// The help site, signed in with a token of the server's. Nothing on a PC.
    static void openServicePage(int pageType);

    /// Has the server check what the channel said at the sign-in, to which it adds the client's address and the server.
    /// It asks again after each time-out, and takes the first answer that comes.
    void verifyLogin(int loginSdkId, Value loginData, const std::string& addressKey = "ip");
    /// The server has accepted the sign-in, and the account is about to be looked up.
    virtual void loginVerified(const VerifySdkLoginDto&) {}
    virtual void sdkLoginErrorHandle(const std::string& message);
    virtual std::string getAccountId() { return ""; }
    virtual void createRoleView();
    /// What the role's login tells the server about the device.
    virtual std::string clientInfo() { return ""; }
    virtual void loginSuccess(ZizodPlayerDto& player);

private:
    using Verdict = Callback<VerifySdkLoginDto&>;
    void askForVerdict(const Request<VerifySdkLoginDto>& request, const Verdict& verdict);
    void gameSdkLoginSuccess(const VerifySdkLoginDto& verdict);
    void requestGameInfo();
    void requestRole();
    void loginByRole(const RoleDto& role);

    bool isShow_ = false; // The role creation has been opened; a reconnection runs the steps before it again.
    Weak<Disposable> exitQuestion_;
};

} // namespace zizod
