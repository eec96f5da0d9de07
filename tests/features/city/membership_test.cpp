/*
 * Plays the membership window as a visitor and as a member of level 3. The fixture opens the
 * window once, brings up a tab and measures a claim by the change in the player's points. The
 * tests so read as tab, tap and gain, and lean on the red tips to say whether a gift is still to
 * be had.
 */
#include "features/city/data/zelt_data.h"
#include "features/city/zelt_privilege_win.h"
#include "features/player_fixture.h"
#include "shell/on.h"
#include "shell/records/player_info.h"
#include "shell/server_time.h"

namespace zizod {
namespace {

struct Membership : PlayerFixture {
    void showTab(const char* tab) {
        if (!openedWindow<ZeltPrivilegeWin>()) open<ZeltPrivilegeWin>();
        comeToRest();
        step(30);
        tapOn(tab);
        comeToRest();
    }
    // Returns the gain and not the balance, so 0 covers both a refused request and a gift already
    // taken.
    int claim(const char* button = "getBtn") {
        const int before = PlayerInfo::playerDto()->point;
        step();
        tapOn(button);
        comeToRest();
        return PlayerInfo::playerDto()->point - before;
    }
};

TEST_F(Membership, WhoIsNoMemberIsOnlyOfferedIt) {
    EXPECT_FALSE(ZeltData::hasTips());
    showTab("t1Btn");
    EXPECT_FALSE(search::first("getBtn"));
    EXPECT_TRUE(search::first("openBtn"));
    EXPECT_TRUE(ZeltData::hasTips());
}

TEST_F(Membership, EachGiftIsGivenOnceAndTheDailyOneAgainNextDay) {
    console("set is_zelt_vip true");
    console("set zelt_vip_level 3");
    showTab("t1Btn");
    // The refusal is spent on the first claim, which gains 0 and must leave the gift claimable for
    // the second.
    server.gateway.refuse("/dovrel/getActiveReward");
    EXPECT_EQ(claim(), 0);
    EXPECT_EQ(claim(), 100);
    EXPECT_EQ(claim(), 0);
    showTab("t2Btn");
    EXPECT_EQ(ZeltData::everydayGift().at(0)->zeltLv, 3);
    EXPECT_EQ(claim("daily3/getBtn"), 30);
    EXPECT_TRUE(ZeltData::hasTips());

    const int before = PlayerInfo::playerDto()->point;
    for (const auto& gift : ZeltData::accompanyingGift())
        for (int times = 0; times < 2; ++times) ZeltData::claim(gift);
    comeToRest();
    // Both claims of a gift go out before any waiting, yet the sum must be 200 and not 400.
    EXPECT_EQ(PlayerInfo::playerDto()->point - before, 4 * 50);
    EXPECT_FALSE(ZeltData::hasTips());

    console("skip 86400");
    post(ServerTimeManager::DATE_CHANGE);
    showTab("t1Btn");
    showTab("t2Btn");
    EXPECT_EQ(claim("daily3/getBtn"), 30);
}

} // namespace
} // namespace zizod
