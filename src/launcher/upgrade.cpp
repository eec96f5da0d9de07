/*
 * Leads the player from the first screen into the game: layout and texts are loaded, the kit is
 * started, the page is built, and after the sign-in come notices, server list, version check and
 * the choice of a server. Each step starts the next from a callback. Those that belong to one
 * player hang on signIn_, which is renewed at every sign-in and sign-out, so that nothing started
 * for a former player goes on. loginData_ tells whether somebody is signed in. At the end the
 * controller disposes of itself and calls the game's entry with the same root.
 */
#include "launcher/upgrade.h"

#include "controls/tap.h"
#include "game/main.h"
#include "launcher/installation.h"
#include "launcher/kits/ios_notification.h"
#include "launcher/update/version_checker.h"
#include "launcher/windows/agreement_win.h"
#include "launcher/windows/dialogs.h"
#include "launcher/windows/login_page.h"
#include "launcher/windows/notice_win.h"
#include "launcher/windows/ornament.h"
#include "launcher/windows/root.h"
#include "launcher/windows/server_list_win.h"
#include "platform/app.h"
#include "platform/loop.h"
#include "shell/gettext.h"
#include "shell/layers.h"
#include "shell/params.h"
#include "shell/sound_manager.h"
#include "ui/builder/launcher_layout.h"
#include "ui/ui_theme.h"

namespace zizod::launcher {
namespace {

constexpr Ms MOMENT{1000};

// These two last through every restart of the launcher.
Upgrade::GameEntry gameEntry;
bool logoLoad = false;

/// The game's last alert. What the game says next takes its place: a login may go on that seemed to have failed.
Weak<ModalWin> told;

MiniCoopSdk& kit() { return MiniCoopSdkProxy::instance(); }

/// Two Android stores show pictures of their own first, and an advert before the sign-in.
bool storeComesFirst() { return kit().loginChannel() == "orvend" || kit().loginChannel() == "tavrik"; }

void startAgain() {
    Main::abandonLogin();
    Upgrade::reCreate();
}

// Takes "number:text" and splits at the first colon, so "1:at 10:30" has status 1 and the text "at
// 10:30". A message without a colon is shown whole, with status 0. The former alert goes first,
// whatever the new status is.
void showMsg(const Event& event) {
    const auto* message = event.get<std::string>();
    if (!message) return;
    const size_t colon = message->find(':');
    const std::string text = colon == std::string::npos ? *message : message->substr(colon + 1);
    if (const auto former = told.lock()) former->dispose();
    switch (Main::Status(colon == std::string::npos ? 0 : toWhole(message->substr(0, colon)))) {
    case Main::Status::alert: told = alert(text); break;
    case Main::Status::alertThenQuit: told = alert(text, exitApp); break;
    case Main::Status::alertThenRestart: told = alert(text, startAgain); break;
    case Main::Status::greeting: kit().greetWith(text); break;
    default: showStatus(text);
    }
}

} // namespace

void Upgrade::init(GameEntry entry) {
    prepare(std::move(entry));
    reCreate();
}

void Upgrade::prepare(GameEntry entry) {
    gameEntry = std::move(entry);
    logoLoad = false;
    Layers::init();
    // Hangs on the root's scope and not on a controller's, because the game sends its messages
    // when the controller is already disposed.
    root().setEventListener(root().scope(), Main::STAGE3D_MSG_EVENT, showMsg);
}

// Empties the root before the new controller goes in. Sign-in and page belong to the controller,
// so a restart begins without either.
void Upgrade::reCreate() {
    root().removeAll(true);
    const auto controller = make<Upgrade>();
    root().add(controller);
    controller->start();
}

void Upgrade::start() {
    App::get().keepAwake(true);
    if (Params::isIOS()) IosNotification::instance().subscribe();
    SoundManager::stopBackGroundMusic(); // The game that was left may play the same, without end.
    SoundManager::PlayBackGroundMusic("downtownbgMusic", false);
    UITheme::letButtonsSound();
    const Callback<> ready(scope(), [this] {
        Ornament::show();
        // On Android the logo comes before the kit, except for the two stores, where startKit
        // shows it after the kit's own pictures.
        Params::isAndroid() && !storeComesFirst() ? showLogo([this] { startKit(); }) : startKit();
    });
    // The pages come first: without them nothing can be told on the screen, so their error must reach the caller.
    loadLauncherLayout(scope(), [ready] { Gettext::init("zizod.mo", ready); });
}

void Upgrade::showLogo(std::function<void()> next) {
    // Once shown, the logo is skipped until `prepare` runs again, and the next step follows at
    // once.
    if (std::exchange(logoLoad, true)) return next();
    const auto layer = ModalWin::open("Logo", as<UISprite>(launcherArt("varneloLogo")));
    layer->bg->colour(0x170E2B);
    layer->bg->alpha(1);
    Loop::get().after(scope(), MOMENT, [layer, next = std::move(next)] {
        layer->dispose();
        next();
    });
}

void Upgrade::startKit() {
    // Listens before `init` is called, so that a kit which answers at once is heard too.
    kit().addEventListener(scope(), MiniCoopSdk::SDK_INIT_SUCCESS_EVENT, [this] {
        Params::isAndroid() && storeComesFirst() ? showLogo([this] { buildPage(); }) : buildPage();
    });
    kit().init(Params::isPC() ? Params::params().page : std::map<std::string, std::string>());
}

void Upgrade::buildPage() {
    // A second success event must not build another page or add the listeners twice.
    if (page_) return;
    add(page_ = make<LoginPage>(kit().loginChannel()));
    tap(page_->gameLoginBtn, whenSignedIn([this] { enterGame(); }));
    tap(page_->selectServerLabel, whenSignedIn([this] { offerServers(); }));
    tap(page_->userCenterBtn, whenSignedIn([this] {
            kit().userCenter();
            page_->mc_userTip->visible(false);
        }));

    // These listeners must be in place before sdkLogin below, whose answer they receive.
    kit().addEventListener(scope(), MiniCoopSdk::SDK_LOGIN_SUCCESS_EVENT,
                           [this](Event& event) { signedIn(std::any_cast<SignInData>(event.data)); });
    kit().addEventListener(scope(), MiniCoopSdk::SDK_LOGOUT_SUCCESS_EVENT, [this] { signedOut(); });
    App::get().addEventListener(scope(), "key", [](KeyEvent& event) {
        // A key that something else has dealt with, such as a window closed by it, must not also
        // leave the program.
        if (event.handled || !event.goesBack()) return;
        event.handled = true;
        kit().exit();
    });

    // Takes back what `start` asked for; the channel is known only from the kit.
    if (kit().loginChannel() == "mossel_sdk") App::get().keepAwake(false);
    if (!storeComesFirst()) return kit().sdkLogin();
    Loop::get().after(scope(), MOMENT, [] {
        kit().showAdView();
        kit().sdkLogin();
    });
}

// The order matters. signIn_ is renewed first to end what the former player started, and
// loginData_ is set before fetchServers reads it. "dovrel" enters before the reset below, which
// would drop the selected server that enterGame needs. "zarn" goes straight to the server list,
// without agreement or notices.
void Upgrade::signedIn(const SignInData& data) {
    signIn_.renew();
    loginData_ = data;
    page_->mc_userTip->visible(kit().hasNewMsg());
    if (data.channel == "dovrel") return enterGame();
    ServerFinder::instance().reset(); // Until the new list is there, nobody enters by the former player's.
    if (data.channel == "zarn") return fetchServers();
    page_->userCenterBtn->touchable(false); // The agreement would cover what it opens.
    Loop::get().after(signIn_, MOMENT, [this] {
        page_->setSomeVisible(false);
        // The agreement is asked for as long as no resource version is recorded; the version check
        // further on records one.
        getResVersion().empty() ? openAgreementWin(signIn_, [this] { showNotices(); }) : showNotices();
    });
}

// With loginData_ empty, the page's buttons lead to the sign-in again instead of to their own
// steps.
void Upgrade::signedOut() {
    signIn_.renew();
    loginData_.reset();
    ServerFinder::instance().reset();
    page_->showServer("");
    page_->setSomeVisible(kit().loginChannel() != "dovrel");
}

void Upgrade::showNotices() {
    openNoticeWin(signIn_, [this] { fetchServers(); });
}

void Upgrade::fetchServers() {
    page_->setSomeVisible(true);
    page_->showServer(gettext("加载服务器列表"));
    // loginData_ is set whenever this runs, because the steps that lead here hang on signIn_ and
    // end at a sign-out.
    ServerFinder::instance().getInfo(signIn_, *loginData_, [this] { checkVersions(); });
}

void Upgrade::checkVersions() {
    const auto checker = make<VersionCheckerII>(ServerFinder::instance().versionVO, [this] {
        page_->showVersion();
        const ServerVO* server = ServerFinder::instance().defaultChoice();
        server ? selectServer(server->id) : page_->showMaintenance();
    });
    // Keeps the checker alive after this function returns, and stops its downloads when the player
    // signs out or the controller goes. It must be set before `check`, which may finish at once.
    signIn_.atEnd([checker] { checker->dispose(); });
    checker->check();
}

void Upgrade::offerServers() {
    if (ServerFinder::instance().serverList.empty()) return;
    openServerListWin(signIn_, [this](const std::string& id) { selectServer(id); });
}

// `id` must be in the server list, since the selected server is used right away without a test.
void Upgrade::selectServer(const std::string& id) {
    ServerFinder::instance().select(id);
    page_->showServer(ServerFinder::instance().selectedServer()->name);
}

void Upgrade::enterGame() {
    // Between the reset at a sign-in and the choice of a server nothing is selected, and a tap on
    // the button does nothing.
    if (!ServerFinder::instance().selectedServer()) return;
    if (Params::isPC()) {
        StartParameters parameters = Params::params();
        // On a PC the version parameter becomes the offered resource build alone: 1.4.101057 gives
        // "57".
        parameters.version = std::to_string(resourceBuild(ServerFinder::instance().versionVO.version));
        Params::setup(std::move(parameters));
    }
    loading(gettext("加载主模块"));
    try {
        handOver();
    } catch (const std::exception& error) {
        logLine(std::string("The game can't start: ") + error.what());
        // Has no scope, because handOver may have disposed of this controller before the error
        // came.
        alert(gettext("加载资源失败"), exitApp);
    }
}

void Upgrade::handOver() {
    kit().gameLogin();
    zizod::Servers::init(ServerFinder::instance().json, ServerFinder::instance().selectedServer()->id);
    // Ends the launcher's listeners, timers and music before the game takes over the root. The
    // entry lies outside the controller and can still be called afterwards.
    dispose();
    gameEntry(&root());
}

// Looks at loginData_ at each tap, not when the handler is made. A tap without a sign-in opens the
// sign-in, and its own step is not made up for later.
std::function<void()> Upgrade::whenSignedIn(std::function<void()> step) {
    return [this, step = std::move(step)] { loginData_ ? step() : kit().sdkLogin(); };
}

void Upgrade::onDispose() {
    // signIn_ is a scope of its own beside the controller's, so it is ended here by hand.
    signIn_.end();
    SoundManager::stopBackGroundMusic();
}

} // namespace zizod::launcher
