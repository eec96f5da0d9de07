/*
 * Plays the equipment scene: strengthening with gold, advancing in quality, feeding by a long
 * touch, and stars with their preview. Most tests open one piece of one hero, tap, and compare the
 * words on screen with the hero's data. The number of requests matters as much as the result, so
 * many tests also count what the gateway has heard. Troubles are arranged at the gateway just
 * before the tap or hold that is to meet them.
 */
#include "features/items/equipment/equip_comper_win.h"
#include "features/items/equipment/equip_scene.h"
#include "features/player_fixture.h"
#include "game/data/back_pack_data_model.h"
#include "game/data/pet_team_data.h"
#include "practice/hero_numbers.h"
#include "ui/notice.h"
#include "ui/stack_manager.h"

namespace zizod {
namespace {

using namespace testing;
using Tab = EquipScene::Tab;

constexpr int DUST = 42021;
constexpr auto USE = "/player/useItem", PREVIEW = "/equip/previewFactor";

struct Equipment : PlayerFixture {
    // Looks the piece up anew at each call, so a value needed for a later comparison must be
    // copied before the next request.
    static EquipDto& piece(int heroId, int part) { return *PetTeamData::getPetByStaticId(heroId)->equips.at(part); }
    static bool shows(const char* path) { return bool(search::first(path)); }

    void openOn(int heroId, int part, Tab tab = Tab::strengthen) {
        open<EquipScene>(heroId, part, tab);
        comeToRest();
    }

    // The centre is taken once, before the touch, so the release lands on the same place even if
    // the panel changes during the hold.
    void hold(const char* path, double seconds) {
        const Point place = centreOf(search::first(path));
        sendTouch(Phase::began, place);
        pass(seconds);
        sendTouch(Phase::ended, place);
    }
};

TEST_F(Equipment, GoldLeadsToTheCapAndTheNextQualityBackToGold) {
    openOn(LEADER, WEAPON);
    tapAndWait("upBtn");
    EXPECT_EQ(wordsIn("infoPanel/lv"), "LV.35");
    tapAndWait("fastUpBtn");
    EXPECT_EQ(wordsIn("infoPanel/lv"), "LV.40");
    EXPECT_EQ(wordsIn("iconList"), "22/12");

    const int before = piece(LEADER, WEAPON).attack;
    // The piece is at its cap now, so the same button raises the quality instead of the level.
    tapAndWait("upBtn");
    ASSERT_TRUE(openedWindow<EquipComperWin>());
    EXPECT_EQ(wordsIn("paramList/num"), std::to_string(before));
    EXPECT_EQ(wordsIn("paramList/nextNum"), std::to_string(piece(LEADER, WEAPON).attack));
    tapAndWait("okBtn");
    EXPECT_EQ(wordsIn("TranExpPanel/moneyTxt"), "x6100");
}

TEST_F(Equipment, WhatIsMissingIsToldAndNothingIsSent) {
    using practice::ownHero;
    // A case changes the account, opens a piece and names the button whose tap must bring up the
    // text. An empty Tab is the enumerator with the value zero.
    const struct {
        std::function<void(practice::Visit&)> change;
        int hero, part;
        Tab tab;
        const char *button, *text;
    } cases[] = {
        {[](auto& visit) { visit.player().money = 4689; }, LEADER, WEAPON, {}, "upBtn", "金币不足"},
        {[](auto& visit) { ownHero(visit, YOUNG)->grade = 1; }, YOUNG, WEAPON, {}, "fastUpBtn", "不能超过英雄自身等级"},
        {[](auto&) {}, YOUNG, MEDAL, {}, "icon0", "不能超过英雄自身等级"},
        {[](auto& visit) { visit.pay(42013, 40); }, AT_THE_CAP, WEAPON, {}, "upBtn", "进阶材料不足"},
        {[](auto& visit) { ownHero(visit, LEADER)->equips[MEDAL]->grade = 20, visit.player().prestige = 199; },
         LEADER,
         MEDAL,
         {},
         "upBtn",
         "勋章不足"},
        {[](auto& visit) { ownHero(visit, LEADER)->equips[MEDAL]->quality = 5; },
         LEADER,
         MEDAL,
         {},
         "upBtn",
         "已经最大品质"},
        {[](auto&) {}, YOUNG, WEAPON, Tab::stars, "upStarBtn", "需要英雄33级才能觉醒"},
        {[](auto& visit) { visit.pay(DUST, 23); }, LEADER, WEAPON, Tab::stars, "upStarBtn", "材料不足"},
        {[](auto& visit) { visit.player().grade = 32; }, LEADER, WEAPON, {}, "upstarBtn", "召唤师等级33级开启觉醒功能"},
        {[](auto& visit) { visit.player().grade = 29; }, LEADER, WEAPON, {}, "rune4", "召唤师等级30级解锁"},
    };
    for (const auto& one : cases) {
        prepare(one.change);
        openOn(one.hero, one.part, one.tab);
        // Counted once the scene is open, so that only requests made by the tap itself can raise
        // the number.
        const size_t heard = server.gateway.heardPaths().size();
        tapAndWait(one.button);
        EXPECT_EQ(FloatText::shownText(), one.text);
        EXPECT_EQ(server.gateway.heardPaths().size(), heard) << one.text;
    }
    // The last case tapped a slot that is still locked, and the scene must go on showing the piece
    // it had.
    EXPECT_TRUE(shows("fastUpBtn"));
}

TEST_F(Equipment, AHoldIsOneRequestAndGoesOnFromLevelToLevelUntilTheCap) {
    openOn(LEADER, JEWELRY);
    EXPECT_EQ(wordsIn("resourceBar/12"), "860");
    hold("icon0", 1.04);
    comeToRest();
    EXPECT_EQ(timesAsked(USE), 1);
    // A piece of this food gives 20, so 220 is eleven of them: one at the touch and one for each
    // further tenth of a second up to 1.0.
    EXPECT_EQ(wordsIn("expBar"), "220/853");

    const Point place = centreOf(search::first("icon2"));
    sendTouch(Phase::began, place);
    for (int i = 0; i < 20; ++i) {
        pass(0.1);
        // Answers are let in at every step, since the hold has to go on past a level while the
        // finger is still down.
        server.settle();
    }
    sendTouch(Phase::ended, place);
    comeToRest();
    // One request came from the first hold and three from this one.
    EXPECT_EQ(timesAsked(USE), 4);
    EXPECT_EQ(wordsIn("infoPanel/lv"), "LV.20");
    EXPECT_EQ(BackPackDataModel::getItemNum(42033), 2);
    EXPECT_EQ(wordsIn("UpEquipQualityControl/num"), "x200");
}

TEST_F(Equipment, ABatchThatIsRefusedLostOrAnsweredTooLateLeavesAllAsTheGatewayHasIt) {
    openOn(LEADER, JEWELRY);
    // The number is the sum eaten so far, not the share of one case: nothing for the refused and
    // the ignored batch, 3 for the one answered late and 3 more for the one without trouble.
    const std::pair<std::function<void()>, int> troubles[] = {
        {[&] { server.gateway.refuse(USE); }, 0},
        {[&] { server.gateway.ignore(USE); }, 0},
        {[&] { server.gateway.delay(RequestCallback::EXPIRED_TIME + Ms(500), USE); }, 3},
        {[] {}, 6}};
    for (const auto& [trouble, eaten] : troubles) {
        trouble();
        // A quarter of a second feeds three pieces, at 0, 0.1 and 0.2.
        hold("icon0", 0.25);
        if (eaten == 6) server.settle();
        // Forty seconds let the request expire and the late answer, half a second behind that,
        // still arrive before the comparison.
        for (int second = 0; second < 40; ++second) step(1);
        comeToRest();
        expectAgreement();
        EXPECT_EQ(wordsIn("expBar"), std::to_string(20 * eaten) + "/853");
        EXPECT_EQ(wordsIn("icon0"), "x" + std::to_string(40 - eaten));
    }
}

TEST_F(Equipment, ThePreviewIsKeptOverStarsAndAskedAgainAfterALevel) {
    openOn(LEADER, WEAPON, Tab::stars);
    const std::string one = wordsIn("oldParams"), two = wordsIn("newParams");
    tapAndWait("upStarBtn");
    EXPECT_EQ(wordsIn("oldParams"), two);
    tapAndWait("dowmStarBtn");
    tapAndWait("~50");
    EXPECT_EQ(std::pair(wordsIn("oldParams"), wordsIn("newParams")), std::pair(one, two));
    // The star gained and the star taken back are both shown from numbers already held; only the
    // opening has asked.
    EXPECT_EQ(timesAsked(PREVIEW), 1);

    tapAndWait("intensifyBtn");
    tapAndWait("upBtn");
    tapAndWait("upstarBtn");
    // A level changes what the stars are worth, so the kept preview no longer fits and a second
    // request is due.
    EXPECT_NE(wordsIn("newParams"), two);
    EXPECT_EQ(timesAsked(PREVIEW), 2);
}

TEST_F(Equipment, ARefusedPreviewShowsNoOtherPiecesNumbersAndIsNotAskedInALoop) {
    openOn(LEADER, WEAPON, Tab::stars);
    server.gateway.refuse(PREVIEW);
    tapAndWait("rune1");
    // The gift changes the bag while the preview is missing. The count stays at 2, one for the
    // weapon and one for the refused piece, so the change has not set off another.
    console("give 1 5");
    EXPECT_FALSE(shows("newParams"));
    EXPECT_EQ(timesAsked(PREVIEW), 2);
}

TEST_F(Equipment, TheLastStarHasNoPreviewAndCanBeTakenBack) {
    // One star below the highest, so a single tap reaches the end.
    prepare([](auto& visit) { practice::ownHero(visit, LEADER)->equips[WEAPON]->factorLv = 4; });
    openOn(LEADER, WEAPON, Tab::stars);
    tapAndWait("upStarBtn");
    EXPECT_TRUE(shows("~已觉醒至最高星级"));
    tapAndWait("dowmStarBtn");
    tapAndWait("~50");
    EXPECT_EQ(piece(LEADER, WEAPON).factorLv, 4);
    EXPECT_TRUE(shows("newParams"));
}

TEST_F(Equipment, TheMarksAndTheCitysDotFollowTheGoldThatIsLeft) {
    showCity();
    openOn(AT_THE_CAP, WEAPON);
    EXPECT_TRUE(shows("rune0/tips") && shows("canWear") && EquipDataModel::aPieceCanImprove());
    console("set money 10");
    // All three must be gone, as one that stayed would make the expression true.
    EXPECT_FALSE(shows("rune0/tips") || shows("canWear") || EquipDataModel::aPieceCanImprove());
}

TEST_F(Equipment, TheWayBackFindsTheSameHeroTabAndSlot) {
    openOn(LEADER, WEAPON);
    // Moves the scene to another hero, tab and slot than it was opened with, so a return to the
    // opening arguments would show other numbers.
    openedWindow<EquipScene>()->selectedHeroByPackID(PetTeamData::getPetByStaticId(YOUNG)->packId);
    tapAndWait("upstarBtn");
    tapAndWait("rune5");
    const std::string numbers = wordsIn("oldParams");
    openedWindow<EquipScene>()->stepAside();
    StackManager::outStackAll();
    comeToRest();
    EXPECT_EQ(wordsIn("oldParams"), numbers);
    EXPECT_TRUE(shows("myPetList/isSelect"));
}

} // namespace
} // namespace zizod
