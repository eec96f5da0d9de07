/*
 * Runs the loading, lookup and eviction of art with tiny atlases that the fixture ships itself.
 * Art is queued first and then loaded for a Scope, which stands for the screen that uses it. Once
 * that scope has ended the art may stay, but it can be evicted to keep within the budget. A fresh
 * load finishes later, so the tests wait for its callback before they look.
 */
#include "platform/run_until.h"
#include "shell/app_utils.h"
#include "shell/shell_fixture.h"

#include <gmock/gmock.h>

namespace zizod {
namespace {

using testing::ElementsAre;

class AssetsTest : public ShellFixture {
public:
    static constexpr int side = 16, atlasBytes = side * side * 3; // They are opaque.

    AssetsTest() {
        ZizodAssetManager::report = [this](const std::string& text) { reports.push_back(text); };
        for (const char* id : {"7", "1001", "1002", "1003"}) shipAtlas("res/ui/", id, {"part" + std::string(id)});
    }
    // The report function holds this fixture's address, so it has to go before the fixture does.
    ~AssetsTest() override { ZizodAssetManager::report = nullptr; }

    static Bytes description(const std::string& picture, const std::vector<std::string>& parts) {
        Bytes text = "<TextureAtlas imagePath='" + picture + ".png'>";
        for (const auto& part : parts) text += "<SubTexture name='" + part + "' x='0' y='0' width='4' height='4'/>";
        return text + "</TextureAtlas>";
    }
    static void shipAtlas(const std::string& folder, const std::string& name, const std::vector<std::string>& parts) {
        ship(folder + name + ".png", writePng({side, side, std::vector<uint32_t>(side * side, 0xFF0000FF)}));
        ship(folder + name + ".xml", description(name, parts));
    }
    static void load(Scope& owner) {
        bool done = false;
        Assets::load(owner, [&] { done = true; });
        ASSERT_TRUE(runUntil([&] { return done; }));
    }
    /// As a screen that opens and closes again.
    static void visit(const char* id) {
        Scope screen;
        Assets::enqueueAtlas(id);
        load(screen);
    }
    // Each part name occurs in one atlas, so finding it shows that this atlas is loaded.
    static bool has(const std::string& id) { return bool(Assets::getTexture("part" + id)); }

    std::vector<std::string> reports;
};

TEST_F(AssetsTest, AtlasesGoToTheirManagerUnderTheirMappedName) {
    Assets::enqueueAtlas("8");
    Assets::enqueueAtlas("1001");
    load(scope);
    EXPECT_TRUE(Assets::common().getTextureAtlas("7"));
    EXPECT_TRUE(Assets::second().getTextureAtlas("1001"));
    // Just one atlas: the one that went to the common manager isn't counted here.
    EXPECT_EQ(Assets::second().totalBytes(), atlasBytes);

    std::vector<double> ratios;
    Assets::enqueueAtlas("1001");
    Assets::loadQueue(scope, [&](double ratio) { ratios.push_back(ratio); });
    EXPECT_THAT(ratios, ElementsAre(0.5, 1)) << "what is loaded needs no wait";
}

TEST_F(AssetsTest, ASecondLoadWaitsForWhatTheFirstHasBegunEvenWhenThatIsAbandoned) {
    Scope first;
    Assets::enqueueAtlas("1001");
    Assets::load(first, [] { ADD_FAILURE() << "its owner has gone"; });
    // Ends the owner while its load is under way. The callback above must not run, yet the next
    // load has to get the atlas that this one began.
    first.end();
    Assets::enqueueAtlas("1001");
    load(scope);
    EXPECT_TRUE(has("1001"));
    EXPECT_FALSE(Assets::second().inLoadingQueue("1001"));
}

TEST_F(AssetsTest, TheBudgetTakesTheArtThatWasUsedLongestAgo) {
    Assets::second().maxMemory(2 * atlasBytes);
    for (const char* id : {"1001", "1002", "1001"}) visit(id);
    EXPECT_TRUE(has("1002")) << "exactly the budget is within it";
    // A third atlas would make 3 * 768 = 2304 bytes against a budget of 1536. 1001 was visited
    // again after 1002, so 1002 has to go.
    visit("1003");
    EXPECT_TRUE(has("1001") && !has("1002") && has("1003"));
    // Removal has to give back its share of the budget, or loading 1002 below would push out 1003.
    Assets::second().remove("1001");
    EXPECT_EQ(Assets::second().totalBytes(), atlasBytes);
    visit("1002");
    EXPECT_TRUE(has("1002") && has("1003"));
}

TEST_F(AssetsTest, ArtOfAnOpenScreenIsNeverEvicted) {
    // With no budget at all, art is kept only for an open screen. The visit after open.end() is a
    // load at which 1001 can be dropped.
    Assets::second().maxMemory(0);
    Scope open;
    Assets::enqueueAtlas("1001");
    load(open);
    visit("1002");
    visit("1003");
    EXPECT_TRUE(has("1001") && !has("1002"));
    open.end();
    visit("1002");
    EXPECT_FALSE(has("1001"));
}

TEST_F(AssetsTest, AMissingFileEndsItsLoadAndIsReportedOnce) {
    // Both loads have to finish although the file isn't there, and the second adds no report of
    // its own.
    for (int attempt = 0; attempt < 2; ++attempt) {
        Assets::enqueueRes(Assets::getHeroPath("nobody"));
        load(scope);
    }
    EXPECT_THAT(reports, ElementsAre("ioError:res/herobg/nobody.jpg"));
}

TEST_F(AssetsTest, IconsAreCutFromTheBigAtlases) {
    shipAtlas("res/icon/", "iconall", {"icon"});
    shipAtlas("res/icon/", "heroiconall", {"heroicon"});
    ship("res/icon/icon.xml", description("icon", {"icon5"}));
    ship("res/icon/heroicon.xml", description("heroicon", {"icon12", "icon120", "icon121", "icon1201"}));
    EXPECT_FALSE(Assets::getIconPath(5));
    Assets::enqueueIcon();
    load(scope);
    // The sub-icons are parts of the big pictures, which are therefore loaded first.
    Assets::enqueueSubIcon();
    load(scope);
    EXPECT_TRUE(Assets::getIconPath(5));
    const auto heroes = Assets::getTextureAtlas("heroicon");
    ASSERT_TRUE(heroes);
    EXPECT_EQ(Assets::getIconPath(12), heroes->texture("icon12"));
    // The flags add digits behind the id, 0 for the first and 1 for the second, so 12 with both is
    // icon1201.
    EXPECT_EQ(Assets::getHeroIconPath(12, true), heroes->texture("icon120"));
    EXPECT_EQ(Assets::getHeroIconPath(12, false, true), heroes->texture("icon121"));
    EXPECT_EQ(Assets::getHeroIconPath(12, true, true), heroes->texture("icon1201"));
}

TEST_F(AssetsTest, NamesFromOutsideStayInsideTheResources) {
    for (const char* name : {"../../secret", "a/b", "a\\b"}) EXPECT_EQ(Assets::getExloadPath(name), "") << name;
    // The fourth location begins with the letters res but doesn't lie in the folder of that name.
    for (const char* location : {"/etc/a.png", "res/../a.png", "http://127.0.0.1/a.png", "resources/a.png", ""}) {
        Assets::enqueueRes(location);
        EXPECT_THAT(Assets::second().queuedNames(), ElementsAre()) << location;
    }
}

TEST_F(AssetsTest, OnAPhoneADownloadedCopyWinsFileByFile) {
    runOn(Params::AND);
    const Path folder = AppUtils::localBaseFolder();
    files::write(folder / "zizod.mo", "");
    EXPECT_EQ(Assets::getBaseUrlForFilePath("zizod.mo"), "zizod.mo") << "the update has left no version yet";
    // From here on the copy in the folder wins. What follows the question mark doesn't belong to
    // the file name, and a file without a copy, such as the sound, still comes from the shipped
    // ones.
    files::write(folder / "resVersion.txt", "1.0.1");
    EXPECT_EQ(Assets::getBaseUrlForFilePath("zizod.mo?r=0.5"), folder / "zizod.mo");
    EXPECT_EQ(Assets::getSoundPath("win"), "res/sound/win.mp3");
    runOn(Params::PC);
    EXPECT_EQ(Assets::getBaseUrlForFilePath("zizod.mo"), "zizod.mo");
}

} // namespace
} // namespace zizod
