/*
 * Tests how the tutorial engine behaves when the player doesn't do as he is told: he hesitates,
 * plays two cards at once, walks away, closes windows, or the server refuses and delays. Each
 * fixture hands Learner the groups that are already finished, which leaves open the ones to be
 * tested, and prepares the gateway before comeBack() so that the new login sees it. Waits are
 * counted from Guide::PATIENCE, with some seconds on top, where the guide must have had its chance
 * to speak or to begin again.
 */
#include "features/tutorial/learner.h"

#include "connector/actions/pve_battle_action.h"
#include "controls/parts.h"
#include "features/arena/room/morra_win.h"
#include "features/battle/handles/battle_controller.h"
#include "features/battle/open_battle.h"
#include "features/battle/scene/battle_scene.h"
#include "features/battle/tour_words.h"
#include "features/campaign/open_campaign.h"
#include "features/city/main_city_scene.h"
#include "features/common/strength_add_win.h"
#include "features/heroes/formation/formation_win.h"
#include "features/shop/draws/lottery_win.h"
#include "features/tutorial/data/newbies.h"
#include "features/tutorial/guide.h"
#include "features/tutorial/newbie_pointer.h"
#include "features/tutorial/newbie_tip.h"
#include "practice/account.h"
#include "practice/visit.h"
#include "ui/notice.h"
#include "ui/scenes.h"

namespace zizod {
namespace {

using namespace testing;

// The default Learner has finished nothing, so group 10 starts by itself with the login.
struct FirstBattle : Learner {
    void winAndGoOn() {
        learn(10);
        // The battle's end and the way to the map come after the group is finished, so up to 100
        // more moments are allowed. If the map isn't reached, the words on the screen are printed.
        for (int moments = 0; moments < 100 && Scenes::sceneName() != Scenes::INSTANCE; ++moments) goOn();
        EXPECT_EQ(Scenes::sceneName(), Scenes::INSTANCE) << search::words();
    }

    /// Two cards to the ends of the last line, both before the next frame, as after a hitch.
    void layAtOnce(int slot, int otherSlot) {
        const auto battle = as<BattleScene>(Scenes::currentScene());
        // Cell 4 ends the first row and cell 20 begins the last, so the two cards go to opposite
        // corners of the table. No frame is stepped between the drags.
        for (const auto& [card, cell] : {std::pair(slot, 4), {otherSlot, 20}})
            zizod::drag(search::spotOn(battle->my().hand().at(card)).value(),
                        middleOf(battle->table().getPos(cell)->bounds(&stage())));
    }
};

TEST_F(FirstBattle, LeadsANewPlayerToTheCampaign) {
    winAndGoOn();
    server.settle();
    // Group 10 must be the only one saved, and the stage counts as won although no card was sent
    // with the request of ordinary battles.
    EXPECT_EQ(server.gateway.account(entered)->player->newbieStep, "10");
    EXPECT_TRUE(server.gateway.account(entered)->stages.has("9001"));
    EXPECT_EQ(timesAsked("/pvebattle/putZizod"), 0);
}

TEST_F(FirstBattle, CantBeLeftForAnotherScene) {
    learn(10, 5);
    Scenes::showCity();
    pass(1);
    EXPECT_TRUE(Scenes::inBattle());
}

TEST_F(FirstBattle, OffersToTryAgainWhenItCantBegin) {
    // The constructor has already signed in once, so the refusal needs another comeBack() to meet
    // the battle's request.
    server.gateway.refuse("/newbie/newbieBattle");
    comeBack();
    pass(0.5);
    // The reason floats by first. After half a second the button must not be there yet; three
    // seconds later it can be tapped, and the battle begins.
    EXPECT_NE(FloatText::shownText(), "");
    EXPECT_FALSE(search::first("~确定")) << "under the reason";
    pass(3);
    tapOn("~确定");
    learn(10, 4);
    EXPECT_TRUE(Scenes::inBattle());
}

TEST_F(FirstBattle, DrawsTheOtherCardToTheOtherEndForWhoHesitates) {
    constexpr double hesitating = 6;
    learn(10, 6);
    pass(hesitating);
    // Two places mean a drag: the first is the card to take, the second the cell to lay it on.
    const auto first = NewbiePointer::places();
    ASSERT_EQ(first.size(), 2);
    const auto battle = as<BattleScene>(Scenes::currentScene());
    const auto otherCard = search::spotOn(battle->my().hand().at(1));
    drag(*otherCard, first[1]);
    pass(hesitating);
    const auto second = NewbiePointer::places();
    ASSERT_EQ(second.size(), 2);
    // The player has put his other card on the cell that was shown. The hand must therefore keep
    // its card, at the same x, but draw it to another cell.
    EXPECT_EQ(second[0].x, first[0].x);
    EXPECT_NE(second[1].x, first[1].x);
}

TEST_F(FirstBattle, TakesBothCardsOfItsLastMoveAtOnce) {
    learn(10, 14);
    // Slots 0 and 3 hold the two cards that finish the battle.
    layAtOnce(0, 3);
    winAndGoOn();
}

TEST_F(FirstBattle, EndsWithNothingButAStraight) {
    learn(10, 14);
    // The same cells with slots 1 and 2: just one of the cards may stay on the table, and the
    // battle must still be winnable from there.
    layAtOnce(1, 2);
    pass(1);
    EXPECT_EQ(as<BattleScene>(Scenes::currentScene())->controller().selectZizodArr().size(), 1) << "Two pair.";
    winAndGoOn();
}

TEST_F(FirstBattle, LeadsToTheCampaignEvenWithoutItsReward) {
    learn(10, 14);
    // Refused only now, just before the last move, so that everything up to it runs as usual. No
    // goOn() follows: the map has to appear by itself, and the group counts as finished without
    // the reward.
    server.gateway.refuse("/newbie/newbieBattleReward");
    layAtOnce(0, 3);
    pass(3);
    EXPECT_EQ(Scenes::sceneName(), Scenes::INSTANCE);
    EXPECT_TRUE(Newbies::hasFinishGroup(10));
}

/// Whatever the player was about to learn, he learns it after the next login.
TEST_F(FirstBattle, SurvivesALostLinkAtEveryStep) {
    // Leaves the loop once the group is finished, as there is no step left at which to lose the
    // link. winAndGoOn() then checks that the way still ends on the map.
    for (int step = 2; step <= 17 && !HasFailure(); ++step) {
        SCOPED_TRACE("step " + std::to_string(step));
        learn(10, step);
        if (Newbies::hasFinishGroup(10)) break;
        loseLink();
        connectAgain();
    }
    winAndGoOn();
}

/// The lesson ends with the link, and the battle stands on with what it still has to show.
TEST_F(FirstBattle, PlaysOnWhileTheLinkIsLost) {
    learn(10, 6);
    loseLink();
    pass(5);
    connectAgain();
    winAndGoOn();
}

struct TeamGuide : Learner {
    // Leaves out 16 as well as 50, because these two go hand in hand.
    TeamGuide() : Learner("10;15;20;25;30;33;40;60;70;80;90;100;110;120;130;140;150") {}
};

TEST_F(TeamGuide, BeginsAnewForWhoClosesTheFormation) {
    server.gateway.command("win 9001");
    comeBack();
    learn(50, 1);
    // Closing the window takes away what the first step points at. learn() gets stuck and fails
    // unless the group opens it again.
    openedWindow<FormationWin>()->close();
    learn(50);
}

struct DrawGuide : Learner {
    DrawGuide() : Learner("10;15;16;20;25;30;33;50;60;70;80;90;100;110;120;130;140;150") {}
};

TEST_F(DrawGuide, LetsGoOfWhoHasHadItsDrawBefore) {
    // Marks the draw as already taken in the account, so the group can't end by drawing. It must
    // finish all the same, take its hand away and let him close the window.
    server.gateway.change([](practice::Visit& visit) { visit.account().taken.emplace_back("tutorial draw"); });
    server.gateway.command("win 11040");
    comeBack();
    learn(40);
    pass(1);
    EXPECT_FALSE(NewbiePointer::leads());
    tapOn("btnClose");
    pass(1);
    EXPECT_FALSE(openedWindow<LotteryWin>());
}

/// The city asks this before it celebrates what has been unlocked.
constexpr auto CELEBRATE = "/newbie/clickOpenFunction";

struct LaterGuide : Learner {
    LaterGuide() : Learner("10;15;16;20;25;30;33;50;100;130") {}
};

TEST_F(LaterGuide, CallsHomeWhoWalksAwayBeforeTheHandShows) {
    server.gateway.command("win 11020");
    // Without this answer the city goes on celebrating, and the hand stays hidden for as long as
    // it does.
    server.gateway.refuse(CELEBRATE);
    comeBack();
    openCampaign();
    learn(80, 3);
    goOn();
    ASSERT_FALSE(NewbiePointer::leads()) << "The city still celebrates what his level has unlocked.";
    openCampaign();
    // By then the guide has lost patience, and since it can't point at anything on the map, its
    // words must call him back.
    pass(Guide::PATIENCE + 4);
    EXPECT_TRUE(NewbieTip::isShowing());
}

/// The hand can't lead on before, and each new beginning would close what he has opened.
TEST_F(LaterGuide, ClosesNothingWhileTheHeroesStayLocked) {
    server.gateway.command("win 11020");
    server.gateway.refuse(CELEBRATE);
    comeBack();
    openWindow<StrengthAddWin>();
    pass(Guide::PATIENCE + 4);
    EXPECT_TRUE(openedWindow<StrengthAddWin>());
}

TEST_F(LaterGuide, PointsAtNoPadlockWhenTheCityHearsTooLate) {
    server.gateway.command("win 11020");
    // The answer takes 33 seconds and 34 are waited, so the lesson goes on just after the city has
    // heard. The hero button must have lost its padlock by step 5.
    server.gateway.delay(Ms(33000), CELEBRATE);
    comeBack();
    pass(34);
    learn(80, 5);
    EXPECT_FALSE(as<MainCityScene>(Scenes::mainCityScene())->functionPanel->mc_hero->lock->visible());
}

TEST_F(LaterGuide, LeavesHimToHisOpponent) {
    server.gateway.command("win 11020");
    comeBack();
    learn(80, 3);
    // Opened in the middle of group 80. A guide that begins again would close this window, so it
    // must still be open after its patience has run out.
    openWindow<MorraWin>(WaitOrigin());
    pass(Guide::PATIENCE + 4);
    EXPECT_TRUE(openedWindow<MorraWin>());
}

struct KingsGuide : Learner {
    /// He comes from the map, and the city has still to celebrate the heroes.
    KingsGuide() : Learner("10;15;16;20;25;30;33;50;130") {
        server.gateway.command("win 10050");
        server.gateway.refuse(CELEBRATE);
        comeBack();
        openCampaign();
    }
};

TEST_F(KingsGuide, AsksNobodyForAKingWhomHeHasCalledByHimself) {
    learn(100, 10);
    // The first call fails, and he waits a second longer than the guide's patience before he taps
    // again without being led. The group must then be finished, and the city must not ask for the
    // king once more.
    server.gateway.refuse("/pet/callPet");
    tapOn("callUpBtn");
    pass(Guide::PATIENCE + 1);
    tapOn("callUpBtn");
    pass(2);
    Scenes::showCity();
    pass(2);
    EXPECT_FALSE(NewbieTip::isShowing());
    EXPECT_TRUE(Newbies::hasFinishGroup(100));
}

TEST_F(KingsGuide, SaysNothingAgainWhileTheHeroesStayLocked) {
    learn(100, 5);
    server.gateway.refuse(CELEBRATE);
    // Follows the lesson home, for 20 moments at most, and then waits long enough for the words to
    // come back if they were going to.
    for (int moments = 0; moments < 20 && Scenes::sceneName() != Scenes::CITY; ++moments) goOn();
    pass(Guide::PATIENCE + 4);
    EXPECT_EQ(Scenes::sceneName(), Scenes::CITY);
    EXPECT_FALSE(NewbieTip::isShowing());
}

TEST_F(KingsGuide, RestsDuringABattle) {
    learn(100, 4);
    openBattle(server.replyTo(PveBattleAction::startBattle(10050)));
    pass(3);
    EXPECT_TRUE(Scenes::inBattle());
    // Group 0 means that no lesson is running, although group 100 was left at its fourth step.
    EXPECT_EQ(Newbies::group(), 0);
}

} // namespace
} // namespace zizod
