/*
 * Keeps the features apart by reading the include lines under src/features and judging them with
 * objection(), which answers with a reason or an empty string. A table of sample paths tests that
 * rule, and another test applies it to the real files. The Gates test looks at refusals within the
 * game: it follows links as a player who lacks the level or the guild and reads the words shown.
 */
#include "base/text.h"
#include "features/common/destinations.h"
#include "features/player_fixture.h"
#include "platform/files.h"
#include "shell/on.h"
#include "ui/notice.h"

#include <filesystem>

namespace zizod {

namespace {

// Paths are relative to src/.
std::string featureOf(const std::string& path) {
    const auto steps = split(path, '/');
    // It takes more than two steps, so features/random_player.h belongs to no feature while
    // features/shop/open_shop.h belongs to shop.
    return steps.size() > 2 && steps[0] == "features" ? steps[1] : "";
}

/// A feature's door and its data, which all features may include.
bool isOpenToAll(const std::string& path) {
    const std::string feature = featureOf(path), folder = "features/" + feature;
    return path == folder + "/open_" + feature + ".h" || path.starts_with(folder + "/data/");
}

/// Empty when the file may include the header.
std::string objection(const std::string& file, const std::string& header) {
    const std::string from = featureOf(file), to = featureOf(header);
    const bool inside = !to.empty() && !isOpenToAll(header) && header != "features/common/door.h";
    // Comes first because a path such as ../shop/top_up/store_win.h yields no feature and would
    // pass the rules below.
    if (header.find("..") != header.npos) return "name a header by its path from src/";
    // Stricter than the next rule: a door's header may not include the inside of its own feature
    // either, though its .cpp may.
    if (isOpenToAll(file) && (inside || header.starts_with("views/") || header == "ui/window.h"))
        return "a door's header and data/ include no view and no window";
    // The exemption for common runs one way: others may include it, but it may not reach into
    // city.
    if (inside && to != from && to != "common" && from != "tutorial")
        return "of another feature, include only its door and its data/";
    return "";
}

TEST(Doors, TheRuleTellsDoorsFromWalls) {
    const std::tuple<const char*, const char*, bool> cases[] = {
        {"features/city/town.cpp", "features/shop/open_shop.h", true},
        {"features/city/town.cpp", "features/shop/data/store_data.h", true},
        {"features/city/town.cpp", "features/common/page.h", true},
        {"features/city/town.cpp", "features/shop/top_up/store_win.h", false},
        {"features/city/town.cpp", "../shop/top_up/store_win.h", false},
        {"features/common/page.cpp", "features/city/town.h", false},
        {"features/tutorial/guide.cpp", "features/city/town.h", true},
        {"features/shop/open_shop.cpp", "features/shop/top_up/store_win.h", true},
        {"features/shop/open_shop.h", "features/shop/top_up/store_win.h", false},
        {"features/shop/data/store_data.cpp", "views/ui114.h", false},
    };
    for (const auto& [file, header, allowed] : cases)
        EXPECT_EQ(objection(file, header).empty(), allowed) << file << " includes " << header;
}

TEST(Doors, FeaturesMeetOnlyThroughThem) {
    int includes = 0;
    for (const auto& entry : std::filesystem::recursive_directory_iterator("src/features")) {
        if (!entry.is_regular_file()) continue;
        const std::string file = entry.path().lexically_relative("src");
        for (const auto& line : split(files::read(entry.path()).value(), '\n')) {
            if (!line.starts_with("#include \"")) continue;
            EXPECT_EQ(objection(file, split(line, '"')[1]), "") << file << ": " << line;
            ++includes;
        }
    }
    // If no include were found, the loop would pass without having checked anything.
    EXPECT_GT(includes, 0);
}

using Gates = PlayerFixture;

TEST_F(Gates, RefuseInTheirOwnWords) {
    auto& config = *GameInfo::instance().configDto;
    // The limits differ so that the level in a refusal tells which field was read, and 90 is below
    // them all. For example, 1|28:2 answers with 94 from LV_LIMIT_20, while 1|28:77 gives the same
    // 91 as 1|28:-1.
    config.LV_LIMIT_12 = 91, config.LV_LIMIT_18 = 92, config.PVP_MATCH_LEVEL = 93, config.LV_LIMIT_20 = 94;
    config.LV_LIMIT_19 = 95, config.LV_LIMIT_6 = 96;
    makeBelieve();
    me().grade = 90;
    // With no guild, the last link is refused for that and not for a level.
    me().sociatyId = "0";
    const std::pair<const char*, const char*> cases[] = {
        {"1|28:-1", "91级开放"},
        {"1|28:0", "92级开放"},
        {"1|28:1", "锦标赛将在93级时开放"},
        {"1|28:2", "94级开放"},
        {"1|28:3", "95级开放"},
        {"1|28:77", "91级开放"},
        {"1|9:0", "96级开启"},
        {"1|26:0", "您尚未加入英灵殿，不能打开英灵殿商店！"},
    };
    for (const auto& [link, refusal] : cases) {
        followLinks(link);
        EXPECT_EQ(FloatText::shownText(), refusal);
    }
}

} // namespace

} // namespace zizod
