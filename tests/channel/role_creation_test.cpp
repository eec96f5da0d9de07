/*
 * Follows a new account through the intro video and the role window into the city, and checks what
 * the gateway hears on the way. The helpers wait until a control can be touched before they tap
 * it, so a test states the player's steps and not their timing. ReportingKit records the codes
 * reported to it and holds on to the video's end callback, which lets a test decide when the video
 * is over. The RoleNames tests need none of this and check the name lists by themselves.
 */
#include "channel/create_role_complete_win.h"
#include "channel/create_role_win.h"
#include "channel/road_fixture.h"
#include "display/search.h"
#include "game/main.h"
#include "practice/realm.h"
#include "shell/records/player_info.h"
#include "shell/sound_manager.h"

#include <gmock/gmock.h>

namespace zizod {
namespace {

using namespace testing;

constexpr auto CREATE = "/login/createPlayer2";

struct ReportingKit : CorvaneCoopSdk {
    void uploadUserInfo(int code) override { reports.push_back(code); }
    // Stores the callback and answers whether it can be called, in one expression. The video then
    // lasts until a test calls finish.
    bool showVideoView(const std::string&, std::function<void()> done) override { return bool(finish = done); }
    std::vector<int> reports;
    std::function<void()> finish;
};

struct RoleCreationTest : RoadFixture {
    // Looks the control up afresh on each try, as it may not exist yet or may still be covered.
    static bool canTap(const char* path) {
        return eventually([path] { return search::first(path) && search::spotOn(search::first(path)); });
    }
    static void skipIntro() {
        ASSERT_TRUE(canTap("jumpBtn"));
        tapOn("jumpBtn");
        ASSERT_TRUE(canTap("confirmBtn"));
    }
    static Ref<TextInput> nickname() { return as<TextInput>(search::first("nickName")); }
};

TEST_F(RoleCreationTest, ANewPlayerPicksARoleAndANameAndReachesTheCity) {
    // A volume other than zero is set first, so that both the muting during the intro and the
    // return to 0.5 after it can be seen.
    SoundManager::setBackGroundVolume(0.5);
    const auto kit = handOver<ReportingKit>("newcomer");
    ASSERT_TRUE(eventually([] { return !Main::launcherShown(); }));
    EXPECT_FALSE(stage().visible());
    EXPECT_EQ(SoundManager::getBackGroundVolume(), 0);
    skipIntro();
    EXPECT_EQ(SoundManager::getBackGroundVolume(), 0.5);
    EXPECT_TRUE(eventually([] { return !nickname()->text().empty(); }));

    nickname()->text("abc");
    tapOn("confirmBtn");
    EXPECT_TRUE(shows("昵称不能少于"));
    nickname()->text("月下牌手");
    // Buttons count from zero, so btn1 stands for startingRoles()[1], which the roleId check at
    // the end relies on.
    tapOn("btn1");
    // The refusal is used up by one request: the first tap below meets it and the second gets
    // through. That makes two CREATE requests in all, so the name "abc" was turned down without
    // asking the gateway.
    gateway.refuse(CREATE, "昵称已存在");
    tapOn("confirmBtn");
    ASSERT_TRUE(eventually([] { return shows("昵称已存在"); }));
    ASSERT_TRUE(canTap("confirmBtn"));
    tapOn("confirmBtn");
    ASSERT_TRUE(eventually([] {
        // This check sits inside the polled condition, so it runs again on each try until the
        // window has gone, and a button within reach even once in between fails the test.
        const auto confirm = search::first("confirmBtn");
        EXPECT_FALSE(confirm && search::spotOn(confirm)) << "The role could be sent for twice.";
        return !openedWindow<CreateRoleWin>();
    }));
    EXPECT_TRUE(openedWindow<CreateRoleCompleteWin>());

    ASSERT_TRUE(eventually(cityIsUsable));
    EXPECT_EQ(timesHeard(CREATE), 2);
    EXPECT_EQ(PlayerInfo::playerDto()->nickname, "月下牌手");
    EXPECT_EQ(PlayerInfo::playerDto()->roleId, startingRoles()[1]->id);
    EXPECT_THAT(kit->reports, ElementsAre(UserInfoReport::ROLE_CREATED));
}

TEST_F(RoleCreationTest, ALostLinkNeitherRepeatsTheIntroNorLosesARoleThatWasMade) {
    handOver("newcomer");
    skipIntro();
    // The link goes while the role window is open. The account is then asked for a second time,
    // but jumpBtn is not tapped again.
    gateway.drop();
    confirmAlert("网络异常");
    ASSERT_TRUE(canTap("confirmBtn"));
    EXPECT_EQ(timesHeard("/login/getAccount2"), 2);

    // With this request unanswered the entry stalls after the role has been sent, so the second
    // drop falls between the role and the city.
    gateway.ignore("/player/backpack");
    nickname()->text("月下牌手");
    tapOn("confirmBtn");
    awaitRequest("/player/backpack");
    gateway.drop();
    confirmAlert("网络异常");
    EXPECT_TRUE(eventually(cityIsUsable));
}

TEST_F(RoleCreationTest, AnUnplayableVideoLeadsStraightToTheWindow) {
    reachCity();
    handOver("newcomer");
    StartParameters parameters = Params::params();
    // The copied parameters still point to the config the game reads, so this change reaches the
    // running game. The base is put back as soon as the intro is there.
    parameters.xmlConfig->child("res")->attributes["base"] = "nowhere";
    ASSERT_TRUE(eventually([] { return bool(search::first("intro")); }));
    parameters.xmlConfig->child("res")->attributes["base"] = "res";
    pass(0.2);
    EXPECT_FALSE(search::first("intro"));
    EXPECT_TRUE(canTap("confirmBtn"));
}

TEST_F(RoleCreationTest, OnAndroidTheKitPlaysTheVideoIfItCan) {
    os = "and_versions";
    const auto kit = handOver<ReportingKit>("newcomer");
    ASSERT_TRUE(eventually([&] { return bool(kit->finish); }));
    EXPECT_FALSE(stage().running() || search::first("jumpBtn"));
    kit->finish();
    ASSERT_TRUE(canTap("confirmBtn"));
    const Point confirm = *search::spotOn(search::first("confirmBtn"));
    // Taps about 0.1, 0.2 and 0.3 seconds after the button came within reach must send nothing;
    // the one at about 0.5 must.
    for (int tap = 0; tap < 3; ++tap) {
        pass(0.1);
        tapByHand(confirm);
    }
    EXPECT_EQ(timesHeard(CREATE), 0) << "his taps were meant for the launcher";
    pass(0.2);
    tapByHand(confirm);
    awaitRequest(CREATE);

    // This hand-over uses the plain kit, without ReportingKit's video, so the game's own intro
    // with its jumpBtn has to appear.
    handOver("another");
    skipIntro();
}

TEST(RoleNames, SevenInTenHaveAPrefixAndHopelessListsGiveNone) {
    // Seven equal prefixes and one name leave two possible results. At seven in ten, 4000 draws
    // give 2800 prefixed names with a standard deviation of about 29, so a margin of 200 hardly
    // ever fails by chance.
    const RoleNameVO names = {std::vector<std::string>(7, "van "), {"Anna"}};
    int prefixed = 0;
    for (int i = 0; i < 4000; ++i) prefixed += names.randomName() == "van Anna";
    EXPECT_NEAR(prefixed, 2800, 200);
    EXPECT_EQ(RoleNameVO::from(CSVUtil::CSVDataHandle("prefixs,roleNames\r\n,Anna\r\n,\r\n")).randomName(), "Anna");
    EXPECT_EQ((RoleNameVO{{}, {"星"}}).randomName(), "");
    EXPECT_EQ(RoleNameVO().randomName(), "");
}

TEST(RoleNames, NoNameOnOfferBelongsToOneOfThePracticeWorldsPeople) {
    practice::Realm realm({});
    auto names = RoleNameVO::from(CSVUtil::CSVDataHandle(*files::read(practice::World::folder() / "names.csv")));
    ASSERT_FALSE(names.roleNames.empty());
    // An empty prefix is added so that the bare names are checked too: two prefixes and three
    // names make nine combinations, not six.
    names.prefixs.emplace_back();
    for (const std::string& prefix : names.prefixs)
        for (const std::string& name : names.roleNames)
            EXPECT_FALSE(realm.withNickname(prefix + name)) << prefix + name;
}

} // namespace
} // namespace zizod
