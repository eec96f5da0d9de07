/*
 * Checks how potions are drunk by holding a finger on them. The count on the icon falls at once
 * while the uses are gathered, and they go to the gateway as one request when the hold ends or a
 * level is full. After each answer, loss or refusal, the panel and the player's data must agree
 * with the gateway again.
 */
#include "features/heroes/scene_fixture.h"

#include "connector/actions/player_action.h"
#include "features/items/bag/item_com_from_win.h"
#include "features/shop/open_shop.h"
#include "game/data/back_pack_data_model.h"

namespace zizod {
namespace {

using namespace testing;

constexpr int SMALL = 40011, HUGE_POTION = 40014, HEALER = 11026;
constexpr auto USE = "/player/useItem";

struct Potions : HeroSceneFixture {
    void openFor(int staticId) { openOn(staticId, HeroInfoScene::Tab::potions); }
    void finger(Phase phase, int potion, int id = 0) { sendTouch(phase, centreOf(scene->GetDrinkIcons()[potion]), id); }

    // The first potion counts at the touch and another about each tenth of a second: 0.02 seconds
    // make one, 0.3 make four.
    void hold(int potion, double seconds) {
        finger(Phase::began, potion);
        pass(seconds);
        finger(Phase::ended, potion);
    }

    int shownCount(int potion) { return scene->GetDrinkIcons()[potion]->control()->getNum(); }

    // Compares the data with the gateway's first, then the panel with the data, so the three are
    // known to match.
    void expectPanelAsTheGateway(int staticId) {
        expectAgreement();
        EXPECT_EQ(shownCount(SMALL), BackPackDataModel::getItemNum(SMALL));
        EXPECT_EQ(wordsIn("drinkPanel/expBar"),
                  std::to_string(hero(staticId)->exp) + "/" + std::to_string(hero(staticId)->updateExp));
    }
};

TEST_F(Potions, ASecondOfHoldingIsOneRequestForEleven) {
    openFor(HEALER);
    const int experience = hero(HEALER)->exp;
    finger(Phase::began, SMALL);
    // A second finger on another potion must not start a hold of its own or end the first one.
    finger(Phase::began, HUGE_POTION, 1);
    pass(1.04);
    finger(Phase::ended, HUGE_POTION, 1);
    // 1.04 seconds make 1 + 10 potions. The icon already shows 175 although nothing has been sent;
    // the one request then brings 11 * 60 experience.
    EXPECT_EQ(shownCount(SMALL), 186 - 11);
    EXPECT_EQ(timesAsked(USE), 0);
    finger(Phase::ended, SMALL);
    comeToRest();
    EXPECT_EQ(timesAsked(USE), 1);
    EXPECT_EQ(hero(HEALER)->exp, experience + 11 * 60);
    expectPanelAsTheGateway(HEALER);
}

TEST_F(Potions, AHoldGoesOnFromLevelToLevelUntilThePotionsRunOut) {
    openFor(NOVICE);
    finger(Phase::began, HUGE_POTION);
    // The server settles after each tenth of a second, so that answers arrive during the hold and
    // it can go on at the next level.
    for (int i = 0; i < 30; ++i) {
        pass(0.1);
        server.settle();
    }
    finger(Phase::ended, HUGE_POTION);
    EXPECT_EQ(shownCount(HUGE_POTION), 0);
    EXPECT_EQ(timesAsked(USE), 9);
    EXPECT_EQ(wordsIn("heroInfoPanel/lv"), std::to_string(hero(NOVICE)->grade));
    EXPECT_GT(hero(NOVICE)->grade, 20);
    expectPanelAsTheGateway(NOVICE);

    // With none left, a tap shows where the potion comes from instead of using it.
    hold(HUGE_POTION, 0.02);
    comeToRest();
    EXPECT_TRUE(openedWindow<ItemComFromWin>());
}

TEST_F(Potions, ThePlayerComesBackToTheHerosGrowth) {
    openFor(HEALER);
    openShop();
    comeToRest();
    tapAndWait("btnClose");
    EXPECT_FALSE(search::first("drinkPanel/expBar"));
    EXPECT_EQ(openedWindow<HeroInfoScene>()->hero()->staticId, HEALER);
}

TEST_F(Potions, AtThePlayersLevelTheBarFillsAndWaitsForHim) {
    // One point short of the next level, so that a single small potion fills the bar.
    prepare([](auto& visit) { practice::ownHero(visit, LEADER)->exp = hero(LEADER)->updateExp - 1; });
    openFor(LEADER);
    for (int tap = 0; tap < 2; ++tap) {
        hold(SMALL, 0.02);
        EXPECT_EQ(FloatText::shownText(), "不能大于召唤师等级");
        comeToRest();
        // The count stays at 1 in both rounds: the first tap sends the potion that fills the bar,
        // the second sends nothing.
        EXPECT_EQ(timesAsked(USE), 1);
        EXPECT_EQ(wordsIn("drinkPanel/expBar"), "MAX");
    }
    // Raises the player, after which one more potion lifts the waiting hero as well.
    server.gateway.change([](auto& visit) { visit.give(practice::EXPERIENCE, visit.player().maxExp); });
    server.settle();
    hold(SMALL, 0.02);
    comeToRest();
    EXPECT_EQ(hero(LEADER)->grade, 46);
}

TEST_F(Potions, ABatchThatIsRefusedOrLostLeavesAllAsTheGatewayHasIt) {
    openFor(HEALER);
    enum Trouble { refused, requestLost, answerLost };
    for (const Trouble trouble : {refused, requestLost, answerLost}) {
        // A refusal is an answer, whereas an ignored request gets none and the scene has to wait
        // in vain.
        trouble == refused ? server.gateway.refuse(USE) : server.gateway.ignore(USE);
        hold(SMALL, 0.3);
        // For the lost answer, the batch is carried out at the gateway by hand, with the four
        // potions of the 0.3 seconds. The player's side hears nothing of it and must still find
        // out.
        if (trouble == answerLost)
            server.gateway.change([](practice::Visit& visit) {
                const auto stack = BackPackDataModel::getZizodBackpackDto(SMALL);
                const TextMap batch = {{"petId", hero(HEALER)->packId}, {"itemCount", "4"}};
                EXPECT_TRUE(visit.act(PlayerAction::useItem(stack->packId, SMALL, batch)));
            });
        // Forty seconds go by, so that the wait for an answer can come to its end before the
        // comparison.
        for (int second = 0; second < 40; ++second) step(1);
        comeToRest();
        expectPanelAsTheGateway(HEALER);
    }
    const int experience = hero(HEALER)->exp;
    hold(SMALL, 0.02);
    comeToRest();
    EXPECT_EQ(hero(HEALER)->exp, experience + 60);
}

TEST_F(Potions, ABatchReachesItsHeroWhenAnotherIsChosenOrTheSceneCloses) {
    openFor(HEALER);
    const int experience = hero(HEALER)->exp;
    finger(Phase::began, SMALL);
    // The choice ends the hold. The potion already taken goes to the healer, and the leader gets
    // none for the rest of the touch.
    scene->selectedHeroByStaticID(LEADER);
    pass(0.6);
    finger(Phase::ended, SMALL);
    comeToRest();
    EXPECT_EQ(hero(HEALER)->exp, experience + 60);
    EXPECT_EQ(hero(LEADER)->exp, 0);

    finger(Phase::began, SMALL);
    // The scene closes with the finger still down, yet the potion must reach the leader.
    scene->close();
    comeToRest();
    EXPECT_EQ(hero(LEADER)->exp, 60);
}

} // namespace
} // namespace zizod
