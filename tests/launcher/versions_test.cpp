/*
 * Checks the rules for version strings with tables of examples: whether the application must be
 * replaced, which patches are missing, whether the packaged resources are copied out and which
 * version is shown. The functions get only strings and a platform, so a new case is just another
 * row.
 */
#include "launcher/update/versions.h"

#include <gmock/gmock.h>

namespace zizod::launcher {
namespace {

// Parts compare as numbers, so 1.10 is later than 1.2. A different second part is enough for
// `android`, even when the installed one is later, as with 1.2 over 2.1. A change in the last
// digits alone, 105057 to 105060, asks for nothing, nor does an empty or two-part version.
TEST(Versions, SayWhenTheApplicationMustBeReplaced) {
    const struct {
        const char *server, *installed;
        bool android, store, myyv;
    } cases[] = {{"1.10.105057", "1.2.105057", true, false, true},
                 {"1.2.106057", "1.2.105057", false, true, false},
                 {"2.0.105057", "1.9.105057", true, true, true},
                 {"1.2.105057", "2.1.105057", true, false, true},
                 {"1.26.105060", "1.25.57", false, true, true},
                 {"1.33.105060", "1.2.57", false, true, true},
                 {"1.2.105060", "1.2.105057", false, false, false},
                 {"2.0.105057", "", false, false, false},
                 {"2.0", "1.0.57", false, false, false}};
    for (const auto& [server, installed, android, store, myyv] : cases) {
        SCOPED_TRACE(std::string(server) + " over " + installed);
        EXPECT_EQ(checkApkUpdate(server, installed), android);
        EXPECT_EQ(checkStoreUpdate(server, installed, "other"), store);
        EXPECT_EQ(checkStoreUpdate(server, installed, "myyv"), myyv);
    }
}

TEST(Versions, ListTheMissingPatches) {
    using List = std::vector<Patch>;
    // From 105008 to 105010 the patches 9 and 10 are missing, in that order. File names drop the
    // leading digits and zeros, while the resulting versions have at least three digits in the
    // last part.
    EXPECT_EQ(getResUpdateVersions("1.3.105010", "1.3.105008", Phone::android),
              (List{{"patch.and9.p1.all.all.zip", "1.3.105009"}, {"patch.and10.p1.all.all.zip", "1.3.105010"}}));
    EXPECT_EQ(getResUpdateVersions("1.4.58", "1.3.57", Phone::ios), (List{{"patch.ios58.p1.all.all.zip", "1.4.058"}}));
    EXPECT_EQ(getResUpdateVersions("1.3.58", "1.3.56", Phone::ios),
              (List{{"patch57.p1.all.all.zip", "1.3.057"}, {"patch58.p1.all.all.zip", "1.3.058"}}));
    // An empty or incomplete version, the same one and a later one all give no patches.
    for (const char* installed : {"", "1.3", "1.3.58", "1.3.059"})
        EXPECT_EQ(getResUpdateVersions("1.3.58", installed, Phone::android), List()) << installed;
}

TEST(Versions, SayWhenThePackagedResourcesAreCopiedOut) {
    // Both 25 and 26 are older than their labels, yet only 26 is copied over.
    const std::tuple<const char*, const char*, bool> cases[] = {{"", "1.0.57", true},        {"", "1.0.0", false},
                                                                {"1.0.25", "1.0.57", false}, {"1.0.26", "1.0.30", true},
                                                                {"1.0.26", "1.0.26", false}, {"1.0", "1.0.57", false}};
    for (const auto& [installed, label, wanted] : cases)
        EXPECT_EQ(wantsCopyOut(installed, label), wanted) << installed << " with " << label;
}

TEST(Versions, TheLabelIsTheLaterOne) {
    // 059 and 59 are equal as numbers, and then the installed spelling stays. An incomplete
    // version gives way to a complete one.
    const std::tuple<const char*, const char*, const char*> cases[] = {
        {"", "", "0.0.0"},         {"", "1.2.3", "1.2.3"},           {"1.10.1", "1.9.5", "1.10.1"},
        {"1.2", "1.2.0", "1.2.0"}, {"1.2.059", "1.2.59", "1.2.059"}, {"1.2.059", "1.2.60", "1.2.60"}};
    for (const auto& [installed, label, shown] : cases) EXPECT_EQ(versionLabel(installed, label), shown);
}

} // namespace
} // namespace zizod::launcher
