#pragma once

#include "base/disposable.h"
#include "launcher/update/versions.h"
#include "launcher/windows/progress_win.h"
#include "platform/file_claim.h"
#include "shell/servers.h"

namespace zizod::launcher {

/// Brings a phone up to date: the packaged resources at the first run, then a new application or the missing patches.
/// The installed version moves on archive by archive, so a run that is broken off goes on at the next start.
class VersionCheckerII : public Disposable {
public:
    /// `done` comes when the launcher may go on: at once on a PC, and never when the application must be replaced.
    VersionCheckerII(VersionVO offered, std::function<void()> done)
        : offered_(std::move(offered)), done_(std::move(done)) {}

    void check();

private:
    using Next = void (VersionCheckerII::*)();

    void update();
    void copyOut(const Path& archive);
    void checkApplication();
    void downloadPackage();
    void sendToStore();
    void checkUpdateRes();
    void startPatches();
    void download(size_t index);
    void unpack(size_t index, Bytes archive);
    void giveUp();
    void finish();

    void askUnlessWifi(Next next);
    void openWindow(const char* title);
    void closeWindow();
    void onDispose() override;

    VersionVO offered_;
    std::function<void()> done_;
    std::vector<Patch> patches_;
    Ref<ProgressWin> window_;
    FileClaim turn_;       ///< Held while this program may change the resources.
    Ref<Disposable> work_; ///< The download or the unpacking that is under way.
};

} // namespace zizod::launcher
