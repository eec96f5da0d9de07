/*
 * Runs the login as a chain in which each answer starts the next request: the optional verdict on
 * the sign-in, the static tables, the account's role, then the role's login or its creation.
 * `step` sends most of these requests and turns failures into `Main::giveUp`; the verdict has its
 * own path, which repeats after time-outs. `PlayerInfo::loginVO()` carries the account and role
 * ids between the steps. Leaving the game, going back to the launcher and the help page are
 * handled here as well.
 */
#include "channel/game_coop_sdk.h"

#include "channel/create_role_win.h"
#include "channel/customer_service.h"
#include "channel/intro.h"
#include "connector/actions/data_cache_action.h"
#include "connector/actions/login_action.h"
#include "connector/actions/other_action.h"
#include "connector/actions/sdk_action.h"
#include "connector/connector_manager.h"
#include "game/link/connector_client.h"
#include "game/link/default_connector_listener.h"
#include "game/link/player_data_ready.h"
#include "game/main.h"
#include "platform/app.h"
#include "platform/json.h"
#include "shell/params.h"
#include "shell/records/game_info.h"
#include "shell/records/player_info.h"
#include "shell/servers.h"
#include "shell/sound_manager.h"
#include "ui/loading_tip.h"
#include "ui/notice.h"
#include "ui/tip_win.h"

namespace zizod {
namespace {

/// One step of the login. Whatever goes wrong, the launcher hears of it once: giving up ends the link, and with the
/// link all that waits on it. A late answer counts as long as the player waits for it.
template<class Reply>
void step(const Request<Reply>& request, const char* status, std::type_identity_t<Step<Reply>> next,
          std::string refusal = "") {
    reportStep(status);
    const Callback<> failed(ConnectorClient::scope(), [] { Main::giveUp(gettext("网络异常，请重试")); });
    // A time-out isn't the end: cancelling `failed` keeps the step alive, the player is told of
    // the delay, and `onLate` can still run `next`.
    const auto timedOut = [failed] {
        failed.cancel();
        Main::tellDelay();
    };
    ConnectorManager::request(request, status,
                              {.onSuccess = next,
                               .onError = [refusal](ErrorResponse& error) { Main::giveUp(refusal + error.message); },
                               .onTimeout = timedOut,
                               .quiet = true,
                               .afterFailure = failed,
                               .onLate = next});
}

// With no server selected this is the id of a default `ServerVO`.
std::string serverId() { return Servers::selectedServer.value_or(ServerVO()).id; }

} // namespace

void GameCoopSdk::gameLogin() {
    TipWin::clear();
    requestGameInfo();
}

// `loginData` is taken by value, so the two added keys don't reach the caller's data.
void GameCoopSdk::verifyLogin(int loginSdkId, Value loginData, const std::string& addressKey) {
    TipWin::clear();
    loginData.set(addressKey, ConnectorManager::config().localIp);
    loginData.set("hostid", toWhole(serverId()));
    reportStep("验证用户身份");
    askForVerdict(SdkAction::verifySdkLogin(loginSdkId, writeJson(loginData)),
                  {ConnectorClient::scope(), [this](VerifySdkLoginDto& verdict) { gameSdkLoginSuccess(verdict); }});
}

// All tries share one `verdict`. The first reply uses it up through `once`, after which refusals
// and time-outs of the other tries find it inactive and do nothing.
void GameCoopSdk::askForVerdict(const Request<VerifySdkLoginDto>& request, const Verdict& verdict) {
    const auto answered = [verdict](VerifySdkLoginDto& reply) { verdict.once(reply); };
    const Callback<std::string> refused(ConnectorClient::scope(), [=, this](std::string why) {
        if (verdict.active()) sdkLoginErrorHandle(why);
    });
    // Only this try's refusal is cancelled. Its late answer still counts, so whichever of the old
    // and the new request is answered first decides.
    const auto timedOut = [=, this] {
        refused.cancel();
        if (verdict.active()) askForVerdict(request, verdict);
    };
    ConnectorManager::request(request, "",
                              {.onSuccess = answered,
                               .onError = [refused](ErrorResponse& error) { refused.once(error.message); },
                               .onTimeout = timedOut,
                               .quiet = true,
                               .afterFailure = [refused] { refused.once(""); },
                               .onLate = answered});
}

// A reply can arrive and still say no, which ends like a refused request. `loginVerified` runs
// before the login record is filled, so an override can't yet read the new values there.
void GameCoopSdk::gameSdkLoginSuccess(const VerifySdkLoginDto& verdict) {
    if (!verdict.success) return sdkLoginErrorHandle("");
    loginVerified(verdict);
    LoginVO& login = PlayerInfo::loginVO();
    login.comefrom = verdict.comeFrom;
    login.accountId = verdict.accountId;
    login.nickName = verdict.nickName;
    requestGameInfo();
}

void GameCoopSdk::sdkLoginErrorHandle(const std::string& message) {
    Main::giveUp(gettext("登录验证失败，请重试。") + message);
}

void GameCoopSdk::requestGameInfo() {
    // The tables outlive a connection, so a repeated login goes straight to the role.
    if (GameInfo::instance().filled()) return requestRole();
    step(DataCacheAction::getData(), "加载游戏配置数据", [this](DataCacheDto& tables) {
        GameInfo::instance().fillAtStart(tables);
        requestRole();
    });
}

void GameCoopSdk::requestRole() {
    LoginVO& login = PlayerInfo::loginVO();
    // The kit's own `getAccountId` replaces the id that `gameSdkLoginSuccess` may have stored, and
    // the request is built from the result.
    login.accountId = getAccountId();
    step(LoginAction::getAccount2(login.accountId, serverId(), login.loginInfo), "加载用户角色",
         [this](RoleDto& role) { role.id.empty() ? createRoleView() : loginByRole(role); });
}

// After a refused creation the window calls `lookAgain`. If the account has a role by then,
// `requestRole` logs it in; if not, it comes back here, and `isShow_` keeps the intro and the
// window from opening a second time.
void GameCoopSdk::createRoleView() {
    if (std::exchange(isShow_, true)) return LoadingTip::hide();
    const std::function<void()> lookAgain = Callback<>(scope(), [this] { requestRole(); });
    playIntro(*this, [lookAgain] { openWindow<CreateRoleWin>(lookAgain); });
}

void GameCoopSdk::loginByRole(const RoleDto& role) {
    PlayerInfo::loginVO().id = role.id;
    PlayerInfo::loginVO().accountId = role.accountId;
    step(
        LoginAction::login2(role.id, role.accountId, ConnectorManager::config().localIp, clientInfo()),
        "用户角色登录验证", [this](ZizodPlayerDto& player) { loginSuccess(player); }, gettext("登录失败，"));
}

// The player is stored before `PlayerDataReady` starts, and the first scene is opened only from
// its callback.
void GameCoopSdk::loginSuccess(ZizodPlayerDto& player) {
    notifySubscribe();
    PlayerInfo::playerDto(&player);
    reportStep("初始化角色数据");
    PlayerDataReady::start([] {
        ChannelKit::current().uploadUserInfo(UserInfoReport::ENTERED);
        openFirstScene();
    });
}

// A second call on a disposed kit does nothing. The proxy lets go of the kit near the end, and the
// restart after it uses none of the kit's members.
void GameCoopSdk::sdkLogin() {
    if (disposed()) return;
    Main::forgetPlayer();
    SoundManager::setStageVolume(0, false);
    Main::yieldToLauncher();
    CoopSdkProxy::instance(nullptr);
    if (Main::restartLauncher) Main::restartLauncher();
}

void GameCoopSdk::share(int /*target*/, const std::string& /*request*/, const Bitmap* /*picture*/) {
    red("当前渠道不支持分享");
}

void GameCoopSdk::exit() {
    // The weak reference tells whether the question is still open, so asking to leave again
    // doesn't stack a second one.
    if (!exitQuestion_.lock()) exitQuestion_ = askToQuit(quit);
}

Ref<Disposable> GameCoopSdk::askToQuit(std::function<void()> agreed) {
    return TipWin::confirm(gettext("是否确定退出游戏？"), std::move(agreed));
}

void GameCoopSdk::quit() {
    ConnectorManager::leave();
    ConnectorClient::disconnect();
    App::get().close();
}

void GameCoopSdk::openServicePage(int pageType) {
    if (Params::isPC()) return;
    const auto open = [pageType](const std::string& token) {
        // A caller's 0 means the ordinary help page, though 0 is the error page's number in
        // `CustomerService`. Other values pass unchanged: 2 opens the question page.
        CustomerService::openCustomerWin(token, pageType == 0 ? CustomerService::SPRITE : pageType);
    };
    // If no token can be had, the page is opened with an empty one, which leads to the error page.
    ConnectorManager::request(
        OtherAction::customToken(), "",
        {.onSuccess = [open](CustomTokenDto& reply) { open(reply.token); }, .onError = [open] { open(""); }});
}

} // namespace zizod
