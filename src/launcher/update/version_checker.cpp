/*
 * Runs one chain of steps, each starting the next from a callback: claim the resource folder, copy
 * out the packaged resources, compare the application, then fetch and unpack the patches one after
 * another. The installed version is read anew between steps and written after each archive, which
 * makes it the record of how far the update has come. work_ and window_ hold what is running and
 * what is shown for it. finish hands control back to the launcher; the ways of replacing the
 * application don't lead there.
 */
#include "launcher/update/version_checker.h"

#include "base/log.h"
#include "launcher/installation.h"
#include "launcher/kits/mini_coop_sdk.h"
#include "launcher/update/full_break_point_loader.h"
#include "launcher/update/res_unzip.h"
#include "launcher/windows/dialogs.h"
#include "platform/app.h"
#include "platform/loop.h"
#include "shell/gettext.h"
#include "shell/params.h"

namespace zizod::launcher {
namespace {

using Update = MiniCoopSdk::Update;

constexpr Ms TURN_CHECK{1000};
constexpr auto FULL_RES_FILE_NAME = "quenmark_full.zip";

MiniCoopSdk& kit() { return MiniCoopSdkProxy::instance(); }

} // namespace

void VersionCheckerII::check() {
    if (!Params::isAndroid() && !Params::isIOS()) return finish();
    // While another program holds the claim, this comes back every second. The installed version
    // is compared in `update`, after the claim, because the other program may have moved it on.
    turn_ = claimFile(getResVersionBaseDir() / ".updating");
    if (turn_) return update();
    if (!window_) openWindow("另一个客户端正在更新资源，请耐心等待");
    Loop::get().after(scope(), TURN_CHECK, [this] { check(); });
}

void VersionCheckerII::update() {
    closeWindow();
    if (!wantsCopyOut(getResVersion(), getAppVersionLabel())) return checkApplication();
    const Path archive = files::at(files::application, FULL_RES_FILE_NAME);
    if (files::exists(archive)) return copyOut(archive);
    logLine("file not exist " + archive.string());
    checkApplication();
}

// Unlike a patch, the package replaces the whole resource folder, so its name is passed to be
// emptied. The version is written after the unpacking; a run broken off before that copies out
// again at the next start.
void VersionCheckerII::copyOut(const Path& archive) {
    openWindow("游戏第一次运行解压资源，请耐心等待");
    const auto done = [this](bool unpacked) {
        if (!unpacked || !writeResVersion(getAppVersionLabel())) return giveUp();
        closeWindow();
        checkApplication();
    };
    const auto unzip = make<ResUnzip>(getResVersionBaseDir(), Params::getResBase(),
                                      ResUnzip::Listeners{[this](double ratio) { window_->ratio(ratio); }, done});
    work_ = unzip;
    unzip->load(archive);
}

void VersionCheckerII::checkApplication() {
    // Without a package to copy out, a new installation plays with what lies beside the program.
    if (getResVersion().empty()) writeResVersion(getAppVersionLabel());
    const std::string installed = getResVersion();
    if (Params::isAndroid() && checkApkUpdate(offered_.version, installed))
        return askUnlessWifi(&VersionCheckerII::downloadPackage);
    // The store's address comes in offered_.patch; without one there is nowhere to send the
    // player, and the resources are checked instead.
    if (Params::isIOS() && checkStoreUpdate(offered_.version, installed, kit().loginChannel()) &&
        !offered_.patch.empty())
        return sendToStore();
    checkUpdateRes();
}

// A failure that leaves a package file starts over, and the new start removes that file first. A
// failure without a file ends the program. Both callbacks hang on the window's scope, so those of
// an earlier try end when openWindow closes its window.
void VersionCheckerII::downloadPackage() {
    const Path package = getResVersionBaseDir() / "zizod.apk";
    openWindow("正在下载新的安装包");
    kit().updateLog(Update::started);
    files::remove(package);
    const Callback<double> progress(window_->scope(), [this, package](double ratio) {
        if (ratio < 1) return window_->ratio(ratio);
        closeWindow();
        files::remove(package);
        kit().updateLog(Update::finished);
    });
    const Callback<> failed(window_->scope(), [this, package] {
        kit().updateLog(Update::failed);
        if (files::exists(package)) return downloadPackage();
        alert(gettext("新apk安装失败"), exitApp);
    });
    kit().installApk(offered_.patch, package, progress, failed);
}

void VersionCheckerII::sendToStore() {
    const auto leave = [this] {
        App::get().openUrl(offered_.patch);
        // Puts the alert up again, so a player who comes back from the store without the new
        // application still can't go on.
        sendToStore();
    };
    alert(scope(), "\n" + gettext("当前版本过低，请进行升级！（建议使用WIFI下载）"), leave, gettext("确认"));
}

void VersionCheckerII::checkUpdateRes() {
    patches_ = getResUpdateVersions(offered_.version, getResVersion(), Params::isIOS() ? Phone::ios : Phone::android);
    if (!patches_.empty()) return askUnlessWifi(&VersionCheckerII::startPatches);
    const bool isCurrent = resourceBuild(getResVersion()) == resourceBuild(offered_.version);
    // The rest of the version may differ though no patch is missing: from 1.4.101057 to 1.4.102057
    // the resource build stays 57, and the whole offered version is recorded. An empty offer must
    // not overwrite the installed version.
    if (Params::isIOS() && isCurrent && !offered_.version.empty()) writeResVersion(offered_.version);
    finish();
}

void VersionCheckerII::startPatches() {
    openWindow("正在下载新的资源包");
    kit().updateLog(Update::started);
    download(0);
}

void VersionCheckerII::download(size_t index) {
    if (index == patches_.size()) {
        kit().updateLog(Update::finished);
        return finish();
    }
    const auto stalled = [this](FullBreakPointLoader::Obstacle obstacle) {
        const bool network = obstacle == FullBreakPointLoader::Obstacle::network;
        // The alert hangs on the loader's scope and goes away with it, so work_ is still the
        // loader when the player answers.
        alert(work_->scope(), gettext(network ? "网络信号欠佳" : "存储空间不足，请清理后重试。"),
              [this] { as<FullBreakPointLoader>(work_)->resume(); });
    };
    FullBreakPointLoader::Listeners listeners{
        [this, index](double ratio) { window_->ratio((index + ratio / 2) / patches_.size()); }, stalled,
        [this, index](Bytes archive) { unpack(index, std::move(archive)); }};
    work_ = make<FullBreakPointLoader>(offered_.resPatch, patches_[index].path, getResVersionBaseDir(), listeners);
}

void VersionCheckerII::unpack(size_t index, Bytes archive) {
    const auto progress = [this, index](double ratio) { window_->ratio((index + 0.5 + ratio / 2) / patches_.size()); };
    const auto done = [this, index](bool unpacked) {
        // The version is recorded before the next download begins, so a run broken off during
        // patch 58 starts again at 58 and not at 57.
        if (unpacked && writeResVersion(patches_[index].ver)) return download(index + 1);
        kit().updateLog(Update::failed);
        giveUp();
    };
    const auto unzip = make<ResUnzip>(getResVersionBaseDir(), "", ResUnzip::Listeners{progress, done});
    work_ = unzip;
    unzip->loadBytes(std::move(archive), patches_[index].path);
}

// The launcher goes on with the resources as they are once the player closes the alert.
void VersionCheckerII::giveUp() {
    closeWindow();
    alert(scope(), gettext("资源包更新失败，下次启动时将重新更新。"), [this] { finish(); });
}

void VersionCheckerII::finish() {
    // Closes the window and gives back the claim before the launcher goes on.
    dispose();
    done_();
}

void VersionCheckerII::askUnlessWifi(Next next) {
    if (kit().networkType() == "WIFI") return (this->*next)();
    alert(scope(), gettext("发现wifi没打开，继续更新？"), [this, next] { (this->*next)(); });
}

void VersionCheckerII::openWindow(const char* title) {
    closeWindow();
    window_ = ProgressWin::open(gettext(title));
}

void VersionCheckerII::closeWindow() {
    if (window_) window_->dispose();
}

void VersionCheckerII::onDispose() {
    // The work must stop before the claim is given up, or two programs could change the resources
    // at once.
    if (work_) work_->dispose();
    turn_ = nullptr;
    closeWindow();
}

} // namespace zizod::launcher
