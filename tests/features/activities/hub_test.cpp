/*
 * Checks the activity hub, the first top-up and the server-opening event, above all when their red
 * dots are lit and when they go out. A test changes the player's state through the console or a
 * prepared reply, lets the game come to rest, and then reads tabs, words and dots. Dots exist on
 * two levels, on each tab and in the city for all of them together, and both must agree with what
 * can still be claimed or paid for. Many cases let a day or a mealtime pass, since the client has
 * to follow those without being told.
 */
#include "features/activities/activities_fixture.h"

#include "controls/zizod_button.h"
#include "features/activities/hub/activity_axe_win.h"
#include "features/activities/hub/activity_win.h"
#include "features/activities/hub/first_recharge_win.h"
#include "features/activities/open_activities.h"
#include "game/data/red_dots.h"
#include "messages/pet.h"
#include "practice/realm.h"
#include "shell/params.h"
#include "shell/records/game_info.h"
#include "ui/loading_tip.h"
#include "ui/notice.h"
#include "ui/scenes.h"

#include <gmock/gmock.h>

namespace zizod {
namespace {

using testing::HasSubstr;

struct ActivityHub : PlayerFixture {
    ActivityHub() : PlayerFixture("novice") {}

    // The label stands for the activities as a whole, unlike the noticeTip on a single tab.
    static bool dotIsLit() { return RedDots::lit(LabelDto::LabelEnum_Party); }

    /// Only the axe hunt is left, which he hasn't looked at. The last reward holds 125 diamonds.
    void claimAll() {
        // Every reward of these activities has to go, since a single one left would keep the
        // city's dot lit and hide what the later checks are about.
        showActivity(*this, 1);
        tapAndWait("panel/getBtn");
        EXPECT_FALSE(search::first("tab1/noticeTip"));
        showActivity(*this, 3);
        tapAndWait("tag1");
        for (int tier = 1; tier <= 5; ++tier) tapAndWait(("tier" + std::to_string(tier) + "/doBtn").c_str());
        for (const auto& [id, button] : {std::pair(1003, "tier3/doBtn"), {1012, "tier1/doBtn"}}) {
            showActivity(*this, id);
            tapAndWait(button);
        }
    }
};

TEST_F(ActivityHub, ATierIsClaimedOnceAlsoWhereOthersLeadAway) {
    console("topup 202");
    showActivity(*this, 1002);
    EXPECT_TRUE(search::first("tab1002/noticeTip"));
    const int before = me().money;
    // The spot is taken once, because the button may change or vanish with the first tap while the
    // finger goes on hitting the same place.
    const Point button = centreOf(search::first("tier1/doBtn"));
    // No frame passes between the three taps, so the second and third come before any reply. One
    // request and one gain of 50000 show that they were ignored.
    for (int taps = 0; taps < 3; ++taps) {
        sendTouch(Phase::began, button);
        sendTouch(Phase::ended, button);
    }
    comeToRest();
    EXPECT_EQ(timesAsked("/party/getPartyReward"), 1);
    EXPECT_EQ(me().money, before + 50000);
    EXPECT_FALSE(search::first("tab1002/noticeTip"));
    // Once the tier is claimed, the others still offer 前往, the button that leads to where they can
    // be earned.
    EXPECT_THAT(wordsIn("list"), HasSubstr("前往"));
}

TEST_F(ActivityHub, OpensOnTheFirstNewActivityElseOnTheFirstReward) {
    // Serves three activities and opens the hub. Its findBtn belongs to activity 2, the last of
    // them, so finding it tells that this tab was chosen.
    const auto serve = [&](const std::string& second, const std::string& third) {
        server.gateway.command(R"(reply /party/partyTypes ListDto {"items": [
            {"@record": "PartyTypeDto", "partyId": 6, "partyType": 6, "index": 1},
            {"@record": "PartyTypeDto", "partyId": 1, "partyType": 1, "index": 2, )" +
                               second + R"(},
            {"@record": "PartyTypeDto", "partyId": 2, "partyType": 2, "index": 3, )" +
                               third + "}]}");
        openActivities();
        comeToRest();
    };
    // Something new in third place beats a reward in second. Without anything new, the only reward
    // decides, and of two rewards the earlier tab wins.
    serve(R"("reward": true)", R"("newStatus": true)");
    EXPECT_TRUE(search::first("findBtn"));
    serve(R"("reward": false)", R"("reward": true)");
    EXPECT_TRUE(search::first("findBtn"));
    serve(R"("reward": true)", R"("reward": true)");
    EXPECT_FALSE(search::first("findBtn"));
}

TEST_F(ActivityHub, LeadsAwayWithoutAWayBack) {
    showActivity(*this, 1100);
    tapAndWait("panel/doBtn");
    EXPECT_FALSE(openedWindow<ActivityWinIII>());
    // Closing the place he was led to ends in the city. The hub was left for good and must not
    // come up again.
    tapAndWait("btnClose");
    EXPECT_EQ(Scenes::sceneName(), Scenes::CITY);
    EXPECT_FALSE(openedWindow<ActivityWinIII>());
}

TEST_F(ActivityHub, AnUnknownKindGetsAPlainTabAndAReplyForALeftTabIsDropped) {
    // The records come out of order, and no tab knows the first one's kind 777. It still gets a
    // tab with the general name 精彩活动.
    server.gateway.command(R"(reply /party/partyTypes ListDto {"items": [
        {"@record": "PartyTypeDto", "partyId": 97, "logicId": 777, "index": 2},
        {"@record": "PartyTypeDto", "partyId": 1002, "logicId": 2, "index": 3},
        {"@record": "PartyTypeDto", "partyId": 6, "partyType": 6, "index": 1}]})");
    showActivity(*this, 97);
    EXPECT_EQ(wordsIn("tab97"), "精彩活动");
    EXPECT_EQ(FloatText::shownText(), "活动不存在");

    // The reply comes a second late, after he has gone on to tab 6. The loading tip is hidden by
    // hand, as the request is still under way when the next tab is tapped.
    server.gateway.command("delay 1 /party/partyDto");
    tapOn("tab1002");
    LoadingTip::hide();
    tapOn("tab6");
    pass(2);
    // One request was for activity 97 and one for 1002. The late reply must not replace the
    // content of tab 6, whose confirmBtn is still there.
    EXPECT_EQ(timesAsked("/party/partyDto"), 2);
    comeToRest();
    EXPECT_TRUE(search::first("confirmBtn"));
    EXPECT_EQ(timesAsked("/party/findAxeDto"), 0) << "There is no such tab.";
}

TEST_F(ActivityHub, CountsTheHuntsAnewAlsoWhileAnotherTabIsOpen) {
    showActivity(*this, 2);
    tapAndWait("findBtn");
    pass(1);
    tapAndWait("yesBtn");
    EXPECT_EQ(wordsIn("leftCount"), "2");
    // Leaving for another tab means that the hunt's panel isn't open when the day ends. One of
    // three hunts was used, so 3 shows that the count was renewed and not kept.
    showActivity(*this, 6);
    console("skip 86400");
    showActivity(*this, 2);
    EXPECT_EQ(wordsIn("leftCount"), "3");
}

TEST_F(ActivityHub, TheDotGoesWithTheLastReward) {
    claimAll();
    showActivity(*this, 2);
    // With all else claimed the dot hangs on the three hunts alone: it must be lit before each of
    // them and go out after the last.
    for (int hunt = 0; hunt < 3; ++hunt) {
        EXPECT_TRUE(dotIsLit());
        tapAndWait("findBtn");
        pass(1);
        tapAndWait("yesBtn");
    }
    EXPECT_FALSE(dotIsLit());
    // A higher grade brings a new reward within reach, so both the tab's dot and the city's must
    // come back.
    console("set grade 10");
    EXPECT_TRUE(dotIsLit());
    EXPECT_TRUE(search::first("tab1006/noticeTip"));
}

TEST_F(ActivityHub, TheCitysDotFollowsWhatTheHuntCosts) {
    console("set point 0");
    // He starts with no diamonds, and the last reward brings 125. That pays for a hunt, so the dot
    // must be lit again though he has claimed everything.
    claimAll();
    EXPECT_TRUE(dotIsLit()) << "He can pay for it now.";
    EXPECT_EQ(timesAsked("/party/findAxeDto"), 1);

    // Two meals with a gap of five minutes put a boundary within reach of a short wait. The hub is
    // closed and opened again after the change.
    GameInfo::instance().configDto->BONFIRE_PARTY_VAR = "8:00,10:05|10:10,22:00";
    openedWindow<ActivityWinIII>()->close();
    showActivity(*this, 1);
    server.gateway.command(R"(reply /party/bonfireInfo BonfireInfoDto {"flag": 1})");
    console("set point 0");
    EXPECT_FALSE(dotIsLit());
    const auto passAMealTime = [&] {
        // Six minutes outlast the gap between the meals. The growing number of requests proves
        // that the client did ask again, without which an unchanged dot would show nothing.
        const int asked = timesAsked("/party/bonfireInfo");
        pass(6 * 60);
        EXPECT_GT(timesAsked("/party/bonfireInfo"), asked);
    };
    passAMealTime();
    EXPECT_FALSE(dotIsLit());
    // This news comes from the server and belongs to none of the tabs already listed. Counting
    // those anew at the next mealtime must not put its dot out.
    console(R"(push LabelDto {"labelType": 5, "hasChange": true})");
    passAMealTime();
    EXPECT_TRUE(dotIsLit()) << "Since the tabs were listed something else has come.";
}

TEST_F(ActivityHub, WhatCostsDiamondsHasADotOnlyForWhoHasThem) {
    const auto dotAfter = [&](const char* command, const char* tab) {
        console(command);
        return bool(search::first(tab + std::string("/noticeTip")));
    };
    // The hunt's dot follows them also for who hasn't looked at it.
    showActivity(*this, 1);
    // A hunt costs 50, so the dot changes between 49 and 50 diamonds.
    EXPECT_FALSE(dotAfter("set point 49", "tab2"));
    EXPECT_TRUE(dotAfter("set point 50", "tab2"));

    showOpeningEvent(*this, 1);
    // The tasks that can be claimed go first. After that the event's dot depends on the sale
    // alone, which costs 168.
    for (const char* control : {"task111/doBtn", "type3", "task131/doBtn"}) tapAndWait(control);
    EXPECT_FALSE(dotAfter("set point 167", "type4"));
    EXPECT_FALSE(RedDots::lit(RedDots::openingEvent(1)));
    EXPECT_TRUE(dotAfter("set point 168", "type4"));
    EXPECT_TRUE(RedDots::lit(RedDots::openingEvent(1)));
}

TEST_F(ActivityHub, TheOpeningEventsDotOutlastsANightWithoutALink) {
    const auto lit = [] { return RedDots::lit(RedDots::openingEvent(1)); };
    showOpeningEvent(*this, 1);
    // With these tasks claimed and no diamonds left nothing lights the dot, so whatever lights it
    // later has come with the new day.
    for (const char* control : {"task111/doBtn", "type3", "task131/doBtn"}) tapAndWait(control);
    console("set point 0");
    EXPECT_FALSE(lit());
    tapAndWait("btnClose");

    // The link is given up before the server's day changes, so the client misses the moment and
    // has to find the new day's rewards when he enters again.
    ConnectorManager::reset();
    server.gateway.command("skip 86400");
    connect();
    enter("novice");
    EXPECT_TRUE(lit());
    console("give 1 100");
    EXPECT_TRUE(lit());
}

TEST_F(ActivityHub, TheAxeIsRolledAgainOnceAndARefusalLeavesAWayOut) {
    showActivity(*this, 2);
    tapAndWait("findBtn");
    pass(1);
    // The first no rolls again and takes the button away for the second result, so only accepting
    // is left.
    tapAndWait("noBtn");
    pass(1);
    EXPECT_FALSE(search::first("noBtn"));
    // Accepting fails here, and the window must then still close by its own button, or he would be
    // stuck in it.
    server.gateway.refuse("/party/findAxeConfirm");
    tapAndWait("yesBtn");
    tapAndWait("closeBtn");
    EXPECT_FALSE(openedWindow<AxeResultWin>());
}

TEST_F(ActivityHub, AWeekWithoutTimeIsAskedForOnce) {
    // The empty record has no time left on it. A countdown that asks anew whenever it stands at
    // zero would ask again and again during these three seconds.
    server.gateway.reply("/party/vipWeekDto", make<VipWeekDto>());
    showActivity(*this, 5);
    pass(3);
    comeToRest();
    EXPECT_EQ(timesAsked("/party/vipWeekDto"), 1);
}

TEST_F(ActivityHub, AMealThatHasBeenEatenIsGoneAlsoAfterARefusal) {
    showActivity(*this, 1);
    // The claim goes through, but the state asked for afterwards is refused. The button must say
    // 已领取 (claimed) all the same and not offer the meal again.
    server.gateway.refuse("/party/bonfireInfo");
    tapAndWait("panel/getBtn");
    EXPECT_EQ(wordsIn("panel/getBtn"), "已领取");
}

TEST_F(ActivityHub, TheBonfireNoticesTheEndOfAMeal) {
    GameInfo::instance().configDto->BONFIRE_PARTY_VAR = "8:00,10:01|18:00,22:00";
    showActivity(*this, 1);
    EXPECT_EQ(wordsIn("descTxt"), "领取时间：8:00-10:01");
    EXPECT_TRUE(search::first("tab1/noticeTip"));
    server.gateway.command(R"(reply /party/bonfireInfo BonfireInfoDto {"flag": 1})");
    // One second more than a minute takes the clock past the end of the meal at 10:01. The button
    // and the dot go at once, while the next meal's hours are checked a minute later.
    pass(61);
    comeToRest();
    EXPECT_FALSE(as<ZizodButton>(search::first("panel/getBtn"))->isEnabled());
    EXPECT_FALSE(search::first("tab1/noticeTip"));
    pass(60);
    EXPECT_EQ(wordsIn("descTxt"), "领取时间：18:00-22:00");
}

struct FirstTopUp : PlayerFixture, testing::WithParamInterface<bool> {
    FirstTopUp() : PlayerFixture("novice") {}
};

// The parameter chooses the system named in the configuration, which is set before the window
// opens. Both runs buy and claim the pack, and the prompt 赏个好评吧 (give us a good rating) may appear
// in the iOS run alone.
TEST_P(FirstTopUp, BringsItsHeroAndOnIosTheRatingPrompt) {
    const std::string os = GetParam() ? "ios_versions" : "pc_versions";
    Params::setup({.xmlConfig = readXml("<config os='" + os + "'><res base='res'/></config>")});
    openFirstTopUp();
    comeToRest();
    EXPECT_EQ(wordsIn("doBtn"), "去充值");
    console("topup 201");
    comeToRest();
    tapAndWait("doBtn");
    EXPECT_FALSE(RedDots::lit(LabelDto::LabelEnum_FristPay));
    pass(4);
    // After four seconds whatever lies in the middle of the 720 by 1280 stage is tapped, so the
    // test needn't know the name of what covers the screen.
    tapOn(Stage::get().hit({360, 640}));
    comeToRest();
    EXPECT_EQ(bool(search::first("~赏个好评吧")), GetParam());

    // Nor does going back bring the pack again.
    if (GetParam()) return;
    ASSERT_TRUE(openedWindow<FirstRechargeWin>());
    // Leaving through the resource bar and closing would lead back to the pack. As it has been
    // claimed, he gets a notice instead of the window.
    tapAndWait("resourceBar/0/addBtn");
    tapAndWait("btnClose");
    EXPECT_EQ(FloatText::shownText(), "首充礼包已领取");
    EXPECT_FALSE(openedWindow<FirstRechargeWin>());
}
INSTANTIATE_TEST_SUITE_P(OnIosOrNot, FirstTopUp, testing::Bool());

using OpeningEvent = ActivityHub;

TEST_F(OpeningEvent, FollowsProgressAndDaysWhileOpen) {
    showOpeningEvent(*this, 2);
    EXPECT_FALSE(search::first("type2/noticeTip"));
    // The window is already open when the grade rises, so its dots must follow without being
    // opened again.
    console("set grade 8");
    step();
    EXPECT_TRUE(search::first("type2/noticeTip"));
    EXPECT_TRUE(search::first("type4/noticeTip")) << "the sale is open";
    // The second day can't be chosen on the first, and a notice says so. After a day has been
    // skipped the same tab opens and lists its own tasks.
    tapOn("day2");
    EXPECT_EQ(FloatText::shownText(), "活动尚未开启");
    console("skip 86400");
    tapAndWait("day2");
    EXPECT_THAT(wordsIn("list"), HasSubstr("召唤师达到12级"));
    // Six days are left, but the clock goes on while the game comes to rest, so a minute less is
    // right too.
    EXPECT_THAT(wordsIn("activityLeftTimeTxt"), testing::ContainsRegex("06天00:00|05天23:59"));
}

TEST_F(OpeningEvent, OneOfThreeHeroesIsChosen) {
    // Six skipped days lead from the first day to the seventh, which has the choice of heroes.
    for (int day = 1; day < 7; ++day) console("skip 86400");
    showOpeningEvent(*this);
    // Claiming without a choice only brings the notice to pick one. After choice1 the same button
    // works.
    tapOn("task712/doBtn");
    EXPECT_EQ(FloatText::shownText(), "请选择其中一个奖品");
    tapAndWait("choice1");
    savePicture("opening_choice");
    tapAndWait("task712/doBtn");
    // The newest hero is looked up in the server's account, which proves that the choice reached
    // the server and wasn't just shown.
    EXPECT_EQ(server.gateway.realm().signedInAs("novice")->account().pets.back()->staticId, 11034);
}

} // namespace
} // namespace zizod
