/*
 * Plays the campaign map with taps against the practice server and checks what follows: stages
 * opening, stars lighting, chests, the windows after a victory, and where the map stands after
 * leaving it. A victory is staged in two halves that have to agree: the test writes the stars into
 * the account on the server, then comeBackFrom hands the client the goals of the fight. Clock time
 * moves by pass and step, so a test picks the moment at which it looks, and several look while an
 * animation still runs. NewMap plays "ann", whose progress reach can push forward; Map plays the
 * account that the fixture signs in by itself.
 */
#include "features/campaign/map_fixture.h"

#include "controls/display_group.h"
#include "features/activities/achievements/experience_complete_win.h"
#include "features/activities/hub/first_recharge_win.h"
#include "features/activities/open_activities.h"
#include "features/campaign/map/chest_bar.h"
#include "features/campaign/map/instance_info_win.h"
#include "features/campaign/map/instance_precious_notify_win.h"
#include "features/shop/open_shop.h"

namespace zizod {
namespace {

using Map = MapFixture;

struct NewMap : MapFixture {
    NewMap() : MapFixture("ann") {}

    // A star is lit when its group stands at index 0, and each comparison adds 0 or 1, so the
    // result lies between 0 and 3. The button must be on the map with its three stars, since what
    // the search finds is used at once.
    static int litStars(const std::string& button) {
        int lit = 0;
        for (const char* star : {"/star1", "/star2", "/star3"})
            lit += as<DisplayGroup>(search::first(button + star))->currentIndex() == 0;
        return lit;
    }

    // The city comes first so that the return builds the map. It stops as soon as the map is the
    // current scene, with the victory's animations still ahead. The stars are a list of goal
    // flags, and the account must hold its stars before the call.
    void comeBackFrom(int stageId, const char* stars) {
        showCity();
        returnToStage(stageId, true, stars);
        server.settle();
        while (!map()) step(), server.settle();
    }
};

TEST_F(NewMap, StagesDropInAndOnlyOpenOnesAnswer) {
    openCampaign();
    comeToRest();
    pass(1.5);
    EXPECT_TRUE(search::first("item9001/CurInstnceEffect"));
    // Nothing is won yet, so there is neither a way on to another area nor a boss map.
    EXPECT_FALSE(search::first("btn_right") || search::first("btn_boss"));
    press("item9002/btn_item");
    EXPECT_EQ(FloatText::shownText(), "前置关卡未通关！");
    pass(0.2);
    tapOn("CurInstnceEffect");
    comeToRest();
    ASSERT_TRUE(openedWindow<InstanceInfoWin>());
    // A stage that hasn't been won offers no sweep.
    EXPECT_FALSE(search::first("sweepBtn1"));
}

TEST_F(NewMap, AFirstWinLightsItsStarsAndThenOpensTheNextStage) {
    visit().account().stages.set("9001", 2);
    comeBackFrom(9001, "1, 0, 1");
    // The server already counts two stars, but the map shows none until its animation lights them.
    EXPECT_EQ(litStars("item9001"), 0);
    EXPECT_FALSE(search::first("CurInstnceEffect"));
    // The next stage isn't open during the animation, so a tap on it must not even ask the server.
    tapOn("item9002/btn_item");
    EXPECT_EQ(timesAsked("/pvebattle/instanceInfo"), 0);
    // Six pictures 0.25 seconds apart cover the first 1.5 seconds of the animation.
    for (int moment = 0; moment < 6; ++moment) {
        pass(0.25);
        savePicture("FirstWin" + std::to_string(moment));
    }
    pass(1);
    EXPECT_EQ(litStars("item9001"), 2);
    EXPECT_TRUE(search::first("item9002/CurInstnceEffect"));
}

TEST_F(NewMap, GoalsAddUpAndOpenAChest) {
    showStage(9001);
    // Goals met in different fights add up: "1,1,0" leaves the account at 2 stars, and "1,0,1"
    // brings the missing third goal and makes it 3, though each fight alone met two.
    for (const auto& [text, stars] : {std::pair{"1,1,0", practice::Stars{true, false}}, {"1,0,1", {false, true}}}) {
        // Checked before either fight is shown, so neither 0 nor 2 stars may make a chest ready.
        EXPECT_FALSE(search::first("BOX_EFFECT_NAME"));
        visit().account().stages.set("9001", 2 + stars.third);
        console("skip 86400"); // A detail that is held tells of today.
        comeBackFrom(9001, text);
    }
    EXPECT_EQ(wordsIn("boxContainer/1/lbl_star"), "3");
    // A tap this soon after the victory is taken for a second tap on the victory's button and
    // dropped; half a second later the same tap counts.
    tapOn(map()->getBoxBtn());
    EXPECT_FALSE(openedWindow<StarBoxWin>()) << "the victory's button was tapped twice";
    pass(0.5);
    tapOn(map()->getBoxBtn());
    comeToRest();
    // The window also opens for a chest that isn't earned yet; it is the claim that is refused.
    press("btn_buy");
    EXPECT_EQ(FloatText::shownText(), "副本星数不足无法领取");
    press("ui/closeBtn");

    ASSERT_TRUE(search::first("boxContainer/0/BOX_EFFECT_NAME"));
    const int gold = me().money;
    press("boxContainer/0/btn_box");
    tapOn(map()->getBoxWinBtn());
    comeToRest();
    EXPECT_EQ(me().money, gold + 5000);
    EXPECT_FALSE(openedWindow<StarBoxWin>() || search::first("BOX_EFFECT_NAME"));
}

TEST_F(NewMap, ABeatenBossOffersHisTreasureAndBeckonsToTheNextArea) {
    reach(12070);
    showMap();
    press("treasure");
    press("btn_buy");
    EXPECT_EQ(FloatText::shownText(), "需战胜Boss才能购买");

    // A single star is enough to count the boss as beaten.
    visit().account().stages.set("12070", 1);
    console("give 2 1000");
    comeBackFrom(12070, "1");
    arrive();
    pass(5); // The achievement's card comes first.
    comeToRest();
    ASSERT_TRUE(openedWindow<InstancePreciousNotifyWin>());
    const auto offer = InstanceData::getTreasureDtoByInstanceId(12070);
    // The offer is a record that the open window reads too. With a price that can't be used, the
    // purchase is refused, and the real price has to be back before the next attempt.
    const auto price = std::exchange(offer->discount, "0:2");
    press("btn_buy");
    EXPECT_EQ(FloatText::shownText(), "价格有误，无法购买");
    offer->discount = price;
    const auto asked = wordsIn("btn_buy");
    press("btn_buy");
    // The button of the confirmation carries the same price, so it is found by those words.
    press(("~" + asked).c_str());
    // 1300 is the balance before the purchase, so exactly the price on the button has been taken.
    EXPECT_EQ(me().point, 1300 - std::stoi(asked));
    EXPECT_FALSE(search::first("treasure"));

    EXPECT_TRUE(search::first("~前进"));
    tapOn(as<UI10060>(map()->find("ui"))->btn_right); // It is transparent under the sign.
    pass(1);
    EXPECT_FALSE(search::first("~前进"));
    EXPECT_TRUE(map()->getBtnById(13080));
}

TEST_F(NewMap, TheFirstTopUpComesLastAndLeavesTheWayOnOpen) {
    reach(11070);
    visit().account().stages.set("11070", 1);
    console("give 2 1000");
    comeBackFrom(11070, "1");
    arrive();
    // After two seconds the achievement is still up, and the top-up must wait behind it and the
    // treasure's offer.
    pass(2);
    EXPECT_TRUE(openedWindow<ExperienceCompleteWin>());
    EXPECT_FALSE(openedWindow<FirstRechargeWin>());
    pass(4);
    comeToRest();
    // The treasure's offer is closed if it has come, because the top-up follows it.
    if (const auto offer = openedWindow<InstancePreciousNotifyWin>()) offer->close();
    pass(2);
    comeToRest();
    savePicture("TopUp");
    ASSERT_TRUE(openedWindow<FirstRechargeWin>());
    press("btnClose");
    savePicture("WayOn");
    EXPECT_TRUE(search::first("~前进"));
    tapOn(as<UI10060>(map()->find("ui"))->btn_right);
    pass(2);
    EXPECT_TRUE(search::first("CurInstnceEffect"));
}

TEST_F(NewMap, APageOverTheAnnouncementLeavesTheWayOnOpen) {
    reach(12070);
    visit().account().stages.set("12070", 1);
    comeBackFrom(12070, "1");
    ASSERT_TRUE(openedWindow<ExperienceCompleteWin>());
    // The quests open while the achievement's card is still showing; closing them must not lose
    // the sign to the next area.
    openQuests();
    comeToRest();
    press("btnClose");
    pass(2);
    EXPECT_TRUE(search::first("~前进"));
}

TEST_F(Map, PagesAndTabsCarryTheirChestsAndAJumpTurnsTheOpenMap) {
    showStage(11010);
    press("ui/closeBtn");
    // Dragging 500 to the right turns back to the page before, which is the first, so there is no
    // button further left.
    drag({150, 300}, {650, 300});
    pass(1);
    EXPECT_TRUE(map()->getBtnById(9001));
    EXPECT_FALSE(search::first("btn_left"));
    EXPECT_EQ(wordsIn("boxContainer/1/lbl_totalStar"), "/7");

    press("btn_boss");
    EXPECT_TRUE(search::first("btn_main"));
    // The map is open on its boss tab here. The jump has to switch the tab as well as the page,
    // which shows in btn_boss being back.
    showStage(12010);
    EXPECT_TRUE(search::first("item12010/common_nbEffect") && search::first("btn_boss"));
    EXPECT_EQ(wordsIn("contentPanel/lbl_des"), InstanceData::getInstanceById(12010)->name);
}

TEST_F(Map, ReturnsToAStageThatWasFoughtAgainUntilTheCityClearsIt) {
    returnToStage(9002);
    arrive();
    EXPECT_TRUE(map()->getBtnById(9002));
    // Going back to the city forgets the stage, so the map next opens at the stage that is due.
    tapOn(map()->getCloseBtn());
    comeToRest();
    EXPECT_EQ(Scenes::sceneName(), Scenes::CITY);
    showMap();
    EXPECT_TRUE(map()->getBtnById(InstanceData::getNextInstanceIdByType(COMMON_MAP)));
}

TEST_F(Map, IsBuiltAnewForWhoComesBack) {
    openEliteMap();
    arrive();
    // 0 stands for no remembered stage: the map then comes back at the next main stage, although
    // the elite map was open before. In the second round 9002 is remembered and must survive the
    // visit to the shop.
    for (const int remembered : {0, 9002}) {
        if (remembered) returnToStage(remembered);
        arrive();
        openShop();
        comeToRest();
        EXPECT_FALSE(map());
        press("btnClose");
        arrive();
        EXPECT_TRUE(map()->getBtnById(remembered ? remembered : InstanceData::getNextInstanceIdByType(COMMON_MAP)));
    }
}

TEST_F(NewMap, TheFirstTopUpWaitsForTheVictoryHoweverOftenThePlayerComesBack) {
    reach(11070);
    showMap();
    openShop();
    comeToRest();
    press("btnClose");
    arrive();
    pass(3);
    // Stage 11070 is still unbeaten, so coming back from the shop must not be mistaken for the
    // victory that brings the top-up.
    EXPECT_TRUE(map() && search::first("item11070/CurInstnceEffect"));
    EXPECT_FALSE(openedWindow<FirstRechargeWin>());
}

TEST_F(Map, TheStarsOfABattleLeftEarlyCountAlsoAfterARefusal) {
    constexpr int area = 1;
    InstanceData::requestBox();
    comeToRest();
    // The client's count is wiped, so the right number can come back only from the server. The
    // first request is refused, and the six seconds leave room for another.
    const int stars = std::exchange(InstanceData::getBoxByAreaId(area)->star, 0);
    server.gateway.refuse("/pvebattle/allAreaStarBox");
    InstanceData::fetchAnew();
    pass(6);
    comeToRest();
    // Without this, a chest that had no stars to begin with would pass the comparison below.
    EXPECT_GT(stars, 0);
    EXPECT_EQ(InstanceData::getBoxByAreaId(area)->star, stars);
}

TEST_F(Map, StaysAwayWhenItsListsAreRefused) {
    showCity();
    // The map needs this list before it opens. When it is refused, the server's words are shown
    // and the city stays.
    console("refuse /pvebattle/allAreaStarBox 服务器繁忙");
    openCampaign();
    comeToRest();
    EXPECT_EQ(FloatText::shownText(), "服务器繁忙");
    EXPECT_EQ(Scenes::sceneName(), Scenes::CITY);
}

} // namespace
} // namespace zizod
