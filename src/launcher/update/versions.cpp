/*
 * Answers questions about versions from their text alone, without touching files or any shared
 * state. The comparisons for updates go through readVersion, and a version it can't read means no
 * update and no patches rather than an error. The resource build decides about patches and the
 * packaged resources, the other numbers about a new application.
 */
#include "launcher/update/versions.h"

#include "base/text.h"

#include <optional>

namespace zizod::launcher {
namespace {

constexpr int BREAK_VERSION = 25;      // Installations up to this build never take resources from the package.
constexpr int LAST_NEUTRAL_START = 56; // Archives that follow on this build were published for both systems at once.

struct Version {
    int a, b;
    std::string c;

    int application() const { return toWhole(c.substr(0, 3)); }
};

// Needs three fields, so "1.33" gives nothing; a fourth is ignored. The third stays text because
// its length and leading zeros carry meaning.
std::optional<Version> readVersion(const std::string& text) {
    const auto numbers = split(trimmed(text), '.');
    if (numbers.size() < 3) return {};
    return Version{toWhole(numbers[0]), toWhole(numbers[1]), numbers[2]};
}

} // namespace

int toResVersion(const std::string& buildField) {
    // "101057" gives 57, "57" gives 57 and an empty field 0.
    const std::string last = buildField.substr(buildField.size() - std::min<size_t>(3, buildField.size()));
    return std::max(0, std::atoi(last.c_str()));
}

int resourceBuild(const std::string& version) {
    const auto numbers = readVersion(version);
    return numbers ? toResVersion(numbers->c) : 0;
}

bool checkApkUpdate(const std::string& server, const std::string& installed) {
    const auto offered = readVersion(server), own = readVersion(installed);
    // Comes before the comparison: from 1.25.56 to 1.33.101057 no package is asked for, though 33
    // is above 25.
    if (!offered || !own) return false;
    // Two releases changed the form of the third number without a new package.
    if (offered->c.size() == 6 && own->c.size() == 2 && (offered->b == 33 || own->b == 25)) return false;
    return offered->a > own->a || offered->b > own->b;
}

bool checkStoreUpdate(const std::string& server, const std::string& installed, const std::string& loginChannel) {
    const auto offered = readVersion(server), own = readVersion(installed);
    if (!offered || !own) return false;
    if (offered->a > own->a) return true;
    // From 1.4.101057 to 1.4.102057 the second number stays 4, so "myyv" needs no update, while
    // elsewhere 102 is above 101.
    return loginChannel == "myyv" ? offered->b > own->b : offered->application() > own->application();
}

std::vector<Patch> getResUpdateVersions(const std::string& server, const std::string& installed, Phone phone) {
    const auto offered = readVersion(server), own = readVersion(installed);
    if (!offered || !own) return {};
    const int ownBuild = toResVersion(own->c);
    const std::string stem = ownBuild == LAST_NEUTRAL_START ? "patch" : phone == Phone::ios ? "patch.ios" : "patch.and";
    const std::string application = std::to_string(offered->a) + "." + std::to_string(offered->b) + "." +
                                    (offered->c.size() > 3 ? offered->c.substr(0, 3) : "");
    std::vector<Patch> patches;
    // From 1.4.101057 to 1.4.101059 on iOS this gives "patch.ios58.p1.all.all.zip" with
    // 1.4.101058, then the same for 59. A build has at most three digits, so the padding can't go
    // below zero.
    for (int build = ownBuild + 1; build <= toResVersion(offered->c); ++build) {
        const std::string number = std::to_string(build);
        patches.push_back(
            {stem + number + ".p1.all.all.zip", application + std::string(3 - number.size(), '0') + number});
    }
    return patches;
}

bool wantsCopyOut(const std::string& installed, const std::string& applicationLabel) {
    const int ownBuild = resourceBuild(installed);
    // With nothing installed the build counts as 0, so a package of build 0 is not copied out.
    return (installed.empty() || ownBuild > BREAK_VERSION) && resourceBuild(applicationLabel) > ownBuild;
}

std::string versionLabel(const std::string& installed, const std::string& applicationLabel) {
    if (installed.empty() && applicationLabel.empty()) return "0.0.0";
    // Compares numbers and not text, so that 1.4.10 is later than 1.4.9. Equal versions give the
    // installed one.
    return wholeNumbers(installed, '.') < wholeNumbers(applicationLabel, '.') ? applicationLabel : installed;
}

} // namespace zizod::launcher
