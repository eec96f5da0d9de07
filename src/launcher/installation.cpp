/*
 * Tells which resources and which application are installed, and whether this is a tester's
 * device. The resource version is a small text file that `getResVersion` and `writeResVersion`
 * share.
 */
#include "launcher/installation.h"

#include "platform/app.h"
#include "shell/app_utils.h"
#include "shell/params.h"

namespace zizod::launcher {
namespace {

Path versionFile() { return files::inside(getResVersionBaseDir(), VERSION_FILE_NAME); }

} // namespace

Path getResVersionBaseDir() {
    const Path folder = AppUtils::localBaseFolder();
    // Done on each call, so that the version file can be written before anything else is there.
    files::makeFolder(folder);
    return folder;
}

std::string getResVersion() { return files::read(versionFile()).value_or(""); }

bool writeResVersion(const std::string& version) { return files::write(versionFile(), version); }

std::string getAppVersionLabel() { return Params::isPC() ? "" : App::get().descriptor().versionLabel; }

bool isQA() { return files::exists(files::at(files::home, "QA.a")); }

} // namespace zizod::launcher
