/*
 * Checks the clocks that start at the player's login, the tables of game data and the list of
 * servers. The clock tests set a time, move the loop on or push a later time, and read the result.
 * The state lives for different spans: the tables outlast a reset of the player, and the chosen
 * server stays until it is reset by hand.
 */
#include "platform/json.h"
#include "platform/loop.h"
#include "shell/server_time.h"
#include "shell/servers.h"
#include "shell/signed_in.h"

namespace zizod {

namespace {

using testing::ElementsAre;
using testing::IsEmpty;
using PlayerClocks = SignedIn;
using StaticTables = SignedIn;

int localTime(int year, int month, int day, int hour, int minute) {
    // Months count from 0 here and years from 1900. With -1 for tm_isdst, mktime finds out for
    // itself whether summer time applies.
    std::tm date{
        .tm_min = minute, .tm_hour = hour, .tm_mday = day, .tm_mon = month - 1, .tm_year = year - 1900, .tm_isdst = -1};
    return static_cast<int>(std::mktime(&date));
}

TEST_F(PlayerClocks, StaminaCountsFromItsOwnPushAndServerTimeFromTheLogin) {
    // The login time is in seconds, but stamina comes in milliseconds: 3600 reads as 3, two
    // seconds later 1600 reads as 1, and after that it stops at 0. getCurTime() gives
    // milliseconds, too many for 32 bits, and counts all 102 seconds since the login, whatever the
    // stamina push does.
    player->serverTime = 2'100'000'000;
    player->recoverStrengthTime = 3600;
    PlayerInfo::playerDto(player);
    EXPECT_EQ(PlayerInfo::getStrengthLeftTime(), 3);
    Loop::get().step(2);
    EXPECT_EQ(PlayerInfo::getStrengthLeftTime(), 1);
    Loop::get().step(100);
    EXPECT_EQ(PlayerInfo::getStrengthLeftTime(), 0);

    PlayerInfo::saveStrengthTime(60'000);
    EXPECT_EQ(PlayerInfo::getStrengthLeftTime(), 60);
    EXPECT_EQ(PlayerInfo::getCurTime(), 2'100'000'102'000);
}

TEST_F(PlayerClocks, OnlyALaterLocalDateIsANewDay) {
    // The first case moves to a lower day of the month and the third to the same day in another
    // month, so the day number alone can't decide.
    const struct {
        int login, pushed;
        bool newDay;
    } cases[] = {
        {localTime(2026, 1, 31, 23, 59), localTime(2026, 2, 1, 0, 1), true},
        {localTime(2026, 12, 31, 23, 59), localTime(2027, 1, 1, 0, 1), true},
        {localTime(2026, 3, 5, 12, 0), localTime(2026, 4, 5, 12, 0), true},
        {localTime(2026, 3, 5, 0, 1), localTime(2026, 3, 5, 23, 59), false},
        {localTime(2026, 2, 1, 0, 1), localTime(2026, 1, 31, 23, 59), false},
    };
    Heard heard({ServerTimeManager::DATE_CHANGE, ServerTimeManager::DATE_CHANGE_CHECK_TIME});
    for (const auto& one : cases) {
        SCOPED_TRACE(&one - cases);
        // Takes the last login away, so the push below has no date to be compared with.
        Session::renew();
        EXPECT_FALSE(ServerTimeManager::advanceTo(one.pushed)) << "before the login";
        player->serverTime = one.login;
        PlayerInfo::playerDto(player);
        EXPECT_EQ(ServerTimeManager::advanceTo(one.pushed), one.newDay);
        EXPECT_FALSE(ServerTimeManager::advanceTo(one.pushed + 1)) << "a day begins once";
        // A new day brings one notification more than the two heard otherwise.
        EXPECT_EQ(heard.take().size(), one.newDay ? 3u : 2u);
    }
}

TEST_F(StaticTables, SkipEmptyRowsKeepOrderAndOutliveTheSession) {
    const auto step = [](int id, int group) {
        return filled<StaticNewbieStep>([=](auto& s) { s.id = id, s.group = group; });
    };
    const auto lineup = [](int use) { return filled<StaticRecommendLineup>([=](auto& l) { l.uiType = use; }); };
    const auto vip = [](int id) { return filled<StaticVip>([=](auto& row) { row.id = id; }); };
    DataCacheDto tables;
    tables.newbies = {step(9, 10), step(1, 20), nullptr, step(2, 10)};
    // Use 1 goes to one list and 0 to another, while 2 appears in neither.
    tables.recommendLineup = {lineup(1), lineup(2), lineup(0)};
    // Id 1 comes twice and the later row wins. The highest level is 16 although its row stands
    // first.
    tables.vip = {vip(16), nullptr, vip(1), vip(1)};
    tables.configDto = filled<ZizodConfigDto>([](auto& config) { config.NEWBIE_OPTION = 7; });
    auto& info = GameInfo::instance();
    info.fillAtStart(tables);
    PlayerInfo::reset();

    EXPECT_TRUE(info.filled());
    EXPECT_THAT(info.staticNewbieStepLib[10], ElementsAre(tables.newbies[0], tables.newbies[3]));
    EXPECT_THAT(info.hegemonyStaticRecommendedLineup, ElementsAre(tables.recommendLineup[0]));
    EXPECT_THAT(info.staticRecommendLineup, ElementsAre(tables.recommendLineup[2]));
    EXPECT_EQ(info.mVipDic.row(1), tables.vip[3]);
    EXPECT_EQ(info.mMaxVipLevel, 16);
    EXPECT_EQ(info.kingId, 7);
    EXPECT_FALSE(info.getFashionById(1));
}

TEST(Servers, ReadNumbersAndTextsAlikeAndKeepTheChoiceWhenNoneMatches) {
    Servers::init(readJson(R"({"servers": [{"id": "1"}, {"id": 2, "ip": "h", "port": "9001", "serviceId": 5}]})"), "2");
    ASSERT_EQ(Servers::serverList.size(), 2u);
    EXPECT_EQ(Servers::serverList[0].port, 0);
    EXPECT_EQ(Servers::selectedServer.value().serviceId, "5");

    // Something other than a list empties the servers but leaves the choice made above, with its
    // port 9001.
    Servers::init(readJson(R"({"servers": 3})"), "2");
    EXPECT_THAT(Servers::serverList, IsEmpty());
    EXPECT_EQ(Servers::selectedServer.value().port, 9001);
    // The choice is static and would outlast this test.
    Servers::selectedServer.reset();
}

} // namespace

} // namespace zizod
