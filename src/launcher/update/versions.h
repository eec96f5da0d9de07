#pragma once

#include <string>
#include <vector>

/// The rules about versions. A version reads "a.b.c": a and b are the application's, the last three characters of c
/// are the resource build, and where c is longer its first three are the application build. None installed is "".
namespace zizod::launcher {

enum class Phone { android, ios };

/// One archive of resources, and the version to record once it is unpacked.
struct Patch {
    std::string path, ver;
    bool operator==(const Patch&) const = default;
};

/// The resource build in a version's third number.
int toResVersion(const std::string& buildField);

/// The resource build of a whole version; 0 when it has no third number.
int resourceBuild(const std::string& version);

/// Whether an Android package must be replaced.
bool checkApkUpdate(const std::string& server, const std::string& installed);

/// Whether an iOS application must be replaced. The rule differs by store.
bool checkStoreUpdate(const std::string& server, const std::string& installed, const std::string& loginChannel);

/// The archives that are missing, oldest first.
std::vector<Patch> getResUpdateVersions(const std::string& server, const std::string& installed, Phone phone);

/// Whether the application's package brings newer resources than those installed.
bool wantsCopyOut(const std::string& installed, const std::string& applicationLabel);

/// What the login page shows: the later of the two.
std::string versionLabel(const std::string& installed, const std::string& applicationLabel);

} // namespace zizod::launcher
