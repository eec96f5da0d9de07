/*
 * Runs the start-up as a chain of callbacks: the translations lead to `initGame`, that goes
 * through `readBundle` or straight to `loadCommonArt`, and the shared layouts lead to `goOnline`.
 * The callbacks are handed over with the object's scope and wrapped by `step`, which turns an
 * exception into an alert. The connection comes last, so the layouts are there before a login can
 * open a scene.
 */
#include "game/game.h"

#include "connector/connector_manager.h"
#include "display/frame_clock.h"
#include "display/stage.h"
#include "game/coop_sdk.h"
#include "game/link/connector_client.h"
#include "game/main.h"
#include "platform/bad_document.h"
#include "platform/files.h"
#include "platform/loop.h"
#include "shell/app_utils.h"
#include "shell/assets.h"
#include "shell/bitmap_fonts.h"
#include "shell/gettext.h"
#include "shell/layers.h"
#include "shell/sound_manager.h"
#include "shell/sound_static_final.h"
#include "ui/animation/skeletal_animation.h"
#include "ui/builder/layout_bundle.h"
#include "ui/builder/shared_layouts.h"
#include "ui/popups.h"

namespace zizod {
namespace {

constexpr auto BUNDLE = "ui.bin";
constexpr double FULL_SCREEN_PERIOD = 10;

} // namespace

void Game::start() {
    Layers::scaleFactor(Params::params().scaleFactor);
    SkeletalAnimation::useTextureAtlas = Params::params().useFrameworkAtlas;
    AppUtils::init();
    Gettext::init("zizod.mo", Callback<>(scope(), step(&Game::initGame)));
}

// Catches what is thrown while the step itself runs, not in work that it leaves for later. The
// closure holds a bare `this`, so it is handed on together with `scope()`.
std::function<void()> Game::step(void (Game::*next)()) {
    return [this, next] {
        try {
            (this->*next)();
        } catch (const std::exception& error) {
            logLine(std::string("The game can't start: ") + error.what());
            Main::dispatchMsgToOriginStage(Main::Status::alertThenQuit, gettext("加载资源失败") + "\n" + error.what());
        }
    };
}

void Game::initGame() {
    reportStep("翻译模块加载完毕");
    Stage::get().colour(0);
    BitmapFonts::init();
    Layers::init();
    if (const auto kit = CoopSdkProxy::instance(); kit && !Params::isPC()) kit->init();

    reportStep("加载公共资源");
    SoundManager::PlayBackGroundMusic(SoundStaticFinal::DOWNTOWNBG_MUSIC);
    // Without this setting nothing is queued, and `readBundle` is passed over.
    if (!Params::params().useUIAMF) return loadCommonArt();
    Assets::enqueueUIAMF();
    Assets::load(scope(), step(&Game::readBundle));
}

void Game::readBundle() {
    const Bytes* bundle = Assets::getByteArray(BUNDLE);
    try {
        useLayoutBundle(bundle ? *bundle : "");
    } catch (const BadDocument& fault) {
        // An update may have brought it.
        logLine(fault.what());
        // Outside the `try`: a fault in this copy leaves the method, and `loadCommonArt` isn't
        // reached.
        useLayoutBundle(files::read(files::locate(Params::getResBase() + "/ui/" + BUNDLE)).value_or(""));
    }
    // After the last use of `bundle`, which may point into what is removed here.
    Assets::common().remove(BUNDLE);
    loadCommonArt();
}

void Game::loadCommonArt() { loadSharedLayouts(scope(), step(&Game::goOnline)); }

void Game::goOnline() {
    Stage::get().statistics(Params::isDebug());
    SoundManager::setStageVolume(1);
    Popups::instance();
    reportStep("连接服务器");
    ConnectorClient::connect();
    every(scope(), FULL_SCREEN_PERIOD, [] { ChannelKit::current().fullScreen(1); });
}

void Game::onDispose() {
    ConnectorManager::reset();
    // Sets the link's state to `none`, so that a request failing from here on brings up no alert.
    ConnectorClient::disconnect();
    CoopSdkProxy::instance(nullptr);
    AppUtils::reset();
}

} // namespace zizod
