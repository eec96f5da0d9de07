/*
 * Builds locations under the resource root and prefers a downloaded copy of a file where there is
 * one. `location` checks the name and puts the root in front, then `getBaseUrlForFilePath` looks
 * for the file in the downloaded folder. `isResource` goes the other way and tests a finished
 * location against the same two roots.
 */
#include "shell/assets.h"

#include "platform/files.h"
#include "shell/app_utils.h"
#include "shell/params.h"

namespace zizod {
namespace {

std::string resourceRoot() {
    const std::string base = Params::getResBase();
    return (base.empty() ? "res" : base) + "/";
}

/// The folder counts once the updater has written its version there.
Path downloadedCopy() {
    const Path folder = AppUtils::localBaseFolder();
    return !folder.empty() && files::exists(folder / "resVersion.txt") ? folder : Path();
}

bool leadsUp(const std::string& path) { return path.find("..") != path.npos; }

} // namespace

std::string Assets::getBaseUrlForFilePath(const std::string& path) {
    const Path folder = downloadedCopy();
    if (folder.empty()) return path;
    // The query is cut off for the lookup alone: "res/a.png?v=2" is looked up as "res/a.png",
    // while the fallback returns the whole path.
    const Path local = files::inside(folder, path.substr(0, path.find('?')));
    return !local.empty() && files::exists(local) ? local.string() : path;
}

std::string Assets::location(const std::string& folder, const std::string& fileName) {
    // Names of pictures and sounds come from the server.
    if (leadsUp(fileName) || fileName.find_first_of("/\\") != fileName.npos) return "";
    return getBaseUrlForFilePath(resourceRoot() + folder + "/" + fileName);
}

bool Assets::isResource(const std::string& location) {
    const auto liesIn = [&](const std::string& root) {
        // The search for ".." starts behind the root, so a root that contains one itself still
        // works.
        return location.starts_with(root) && !leadsUp(location.substr(root.size()));
    };
    const Path folder = downloadedCopy();
    // Joining an empty name ends the folder with a separator, so a neighbour whose name merely
    // begins like the folder's doesn't match.
    return liesIn(resourceRoot()) || (!folder.empty() && liesIn((folder / "").string()));
}

} // namespace zizod
