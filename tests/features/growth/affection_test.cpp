/*
 * Feeds heroes by holding a finger on a food, and checks what that does to their affection, to
 * their strength and to the player's store. The helper hold plays the whole gesture, and how long
 * it lasts decides how much is eaten. The tests then compare the labels on the screen with the
 * records behind them, and count the requests, since a long hold must not send one for each bite.
 */
#include "features/growth/affection/before_hand_mess_scene.h"
#include "features/growth/affection/beforehand_scene.h"
#include "features/items/bag/item_com_from_win.h"
#include "features/player_fixture.h"
#include "game/data/back_pack_data_model.h"
#include "game/data/pet_team_data.h"
#include "game/data/pet_util.h"
#include "practice/hero_numbers.h"
#include "ui/notice.h"

namespace zizod {
namespace {

constexpr int CHILD = 11030, BERRY = 42001, CAKE = 42004;

struct Affection : PlayerFixture {
    static const CloseDto& bond(int hero) { return *PetTeamData::getPetByStaticId(hero)->closeDto; }

    // The touch begins and ends on the same point, taken once, so it stays a hold and doesn't
    // become a drag. The wait at the end lets the answer arrive before a test compares anything.
    void hold(int food, double seconds) {
        const auto icon = search::first("food" + std::to_string(food) + "/icon");
        ASSERT_TRUE(icon) << food;
        const Point at = centreOf(icon);
        sendTouch(Phase::began, at);
        pass(seconds);
        sendTouch(Phase::ended, at);
        comeToRest();
    }
};

TEST_F(Affection, HoldingAFoodIsOneRequestAndFillsTheBar) {
    open<BeforeHandMessScene>(LEADER);
    const int experience = bond(LEADER).closeExp;
    hold(BERRY, 0.55);
    EXPECT_EQ(timesAsked("/player/useItem"), 1);
    // In 0.55 seconds six berries are eaten, at 10 experience each: 6 * 10 = 60, in a single
    // request.
    EXPECT_EQ(bond(LEADER).closeExp, experience + 6 * 10);
    EXPECT_EQ(wordsIn("expBar"), std::to_string(experience + 60) + "/1005");
    EXPECT_EQ(wordsIn("food42001/num"), "x54");
}

TEST_F(Affection, AHigherStepGivesInitiativeAndStrength) {
    const int initiative = PetUtil::getAllBeforehandvalue(), grade = bond(LEADER).closeGrade;
    const int attack = PetTeamData::getPetByStaticId(LEADER)->attack;
    open<BeforehandScene>();
    tapAndWait("hero11021");
    hold(CAKE, 0.25);
    EXPECT_EQ(bond(LEADER).closeGrade, grade + 1);
    EXPECT_GT(PetTeamData::getPetByStaticId(LEADER)->attack, attack);
    tapAndWait("btnClose");
    EXPECT_EQ(wordsIn("allTxt"), "总先手值：" + std::to_string(initiative + 1));
}

TEST_F(Affection, ABarThatIsFullWaitsForTheHerosLevel) {
    prepare([](auto& visit) { practice::ownHero(visit, CHILD)->grade = 7; });
    open<BeforeHandMessScene>(CHILD);
    hold(CAKE, 0.35);
    // At level 7 the hold outlasts what the hero may take: he stops at step 2, and the cakes that
    // he can't use stay in the bag.
    EXPECT_EQ(bond(CHILD).closeGrade, 2);
    EXPECT_EQ(wordsIn("expBar"), "需要英雄等级9级");
    EXPECT_EQ(BackPackDataModel::getItemNum(CAKE), 6);

    prepare([](auto& visit) { practice::ownHero(visit, CHILD)->grade = 9; });
    open<BeforeHandMessScene>(CHILD);
    // At level 9 the shortest touch is enough for step 3, as the bar was full before.
    hold(BERRY, 0.02);
    EXPECT_EQ(bond(CHILD).closeGrade, 3);
}

TEST_F(Affection, WhoCantEatIsToldWhy) {
    open<BeforeHandMessScene>(CAN_BE_CALLED);
    hold(BERRY, 0.3);
    EXPECT_EQ(FloatText::shownText(), "英雄未获得");
    open<BeforeHandMessScene>(CHILD);
    hold(BERRY, 0.3);
    EXPECT_EQ(FloatText::shownText(), "需要英雄等级7级");
    EXPECT_EQ(timesAsked("/player/useItem"), 0);

    // Pays away all cakes that the visit owns, so that the touch finds none and opens the window
    // that tells where they come from.
    prepare([](auto& visit) { visit.pay(CAKE, visit.owned(CAKE)); });
    open<BeforeHandMessScene>(LEADER);
    hold(CAKE, 0.02);
    EXPECT_TRUE(openedWindow<ItemComFromWin>());
}

} // namespace
} // namespace zizod
