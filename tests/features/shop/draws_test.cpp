/*
 * Checks the drawing of heroes and runes against the practice server, from the prices on the
 * buttons to the cards and what the player owns afterwards. Most tests first set the player's
 * means through the console or prepare a reply, then open a pool with `openOn` and tap. They read
 * the result from the texts on the screen, from `me()` or from `LotteryDataManager`. Where nothing
 * may be bought, they count the requests to `DRAW` instead.
 */
#include "features/player_fixture.h"

#include "features/shop/draws/lottery_detail_win.h"
#include "features/shop/draws/lottery_result_win.h"
#include "features/shop/draws/lottery_win.h"
#include "features/shop/draws/new_pet_show_panel.h"
#include "features/shop/open_shop.h"
#include "features/tutorial/data/newbies.h"
#include "game/data/back_pack_data_model.h"
#include "practice/world.h"
#include "ui/icon.h"
#include "ui/notice.h"

#include <gmock/gmock.h>

namespace zizod {
namespace {

using practice::World;
using testing::ElementsAre;
using testing::Field;

constexpr auto DRAW = "/store/buyPet", FREE_DRAWS = "/store/storePetCdTimeDto";

struct Draws : PlayerFixture {
    void openOn(DrawPool pool) {
        openDraws(pool);
        comeToRest();
    }
    void offerFreeHeroes(int waitMs, int held) {
        // The wait is in milliseconds. Only the two fields of the hero pool are set here, so the
        // other pool keeps what `filled` gives it.
        server.gateway.reply(FREE_DRAWS, filled<StorePetCdTimeDto>([=](auto& free) {
                                 free.highPetCdTime = waitMs;
                                 free.highPetFreeTimes = held;
                             }));
    }
    /// Presses the button, and touches every reveal away until the cards lie still.
    void drawWith(const char* button) {
        tapOn(button);
        comeToRest();
        // Ends at the latest after 100 rounds of 0.3 seconds, so a result that never comes makes
        // the test fail instead of hang.
        for (int i = 0; i < 100 && !search::first("drawResult/okBtn"); ++i) {
            pass(0.3);
            // No hero is being shown, so the cards are still on their way.
            if (!openedWindow<NewPetShowPanel>()) continue;
            settle();
            // A touch that comes early merely finishes the reveal, and the next round touches it
            // again.
            tapOn("reveal");
        }
    }
};

// The ten-draw button is tapped while the pools are still turning, and the count at the end proves
// that this tap sent no request.
TEST_F(Draws, ThePoolsTurnByArrowsAndSwipesAndNothingIsDrawnMeanwhile) {
    openOn(DrawPool::heroes);
    tapOn("btn_left");
    tapOn("tenBtn");
    for (int i = 0; i < 6; ++i, pass(0.1)) savePicture("turn_" + std::to_string(i));
    EXPECT_EQ(wordsIn("titleTxt"), "符文召唤");
    EXPECT_EQ(wordsIn("txt10"), "90000");
    EXPECT_EQ(wordsIn("money1"), "免费");

    // The two drags are 190 and 210 units long, one just too short to turn the pool and one just
    // long enough.
    drag({200, 700}, {390, 700});
    pass(0.6);
    EXPECT_EQ(wordsIn("titleTxt"), "符文召唤") << "19 units a step are no swipe";
    drag({200, 700}, {410, 700});
    pass(0.6);
    EXPECT_EQ(wordsIn("titleTxt"), "英雄召唤");
    comeToRest();
    EXPECT_EQ(timesAsked(DRAW), 0);
}

// Without diamonds, a draw has to be free or paid with a ticket. Two single draws use up one
// ticket, as the first is free, and bring the pity line down to 8.
TEST_F(Draws, ATicketPaysWithoutDiamondsAndThePityLineCountsDown) {
    console("set point 0");
    openOn(DrawPool::heroes);
    for (int i = 0; i < 2; ++i) {
        drawWith("oneBtn");
        EXPECT_FALSE(search::first("drawResult/tenBtn"));
        tapOn("drawResult/okBtn");
    }
    EXPECT_EQ(wordsIn("txt1"), "6") << "the first was free";
    EXPECT_EQ(wordsIn("pt/txt"), "再召唤8次，必得A级英雄或碎片");
    // The tickets left don't cover ten draws, so the question about diamonds comes, and it comes
    // before any request: the count stays at 2.
    tapOn("tenBtn");
    EXPECT_TRUE(search::first("~钻石不足，是否进行充值？"));
    EXPECT_EQ(timesAsked(DRAW), 2);
}

TEST_F(Draws, AFreeDrawSaysSoAndNeedsNeitherTicketNorDiamonds) {
    enter("novice");
    console("set grade 5");
    console("set point 0");
    openOn(DrawPool::heroes);
    EXPECT_EQ(wordsIn("money1"), "免费");
    drawWith("oneBtn");
    tapOn("drawResult/okBtn");
    // With the free draw spent and no ticket at hand, the button shows the price in diamonds.
    EXPECT_EQ(wordsIn("txt1"), "280");
    tapOn("oneBtn");
    EXPECT_TRUE(search::first("~钻石不足，是否进行充值？"));
    EXPECT_EQ(timesAsked(DRAW), 1);

    tapOn("~取消");
    // The hint stays on while either pool has a free draw, so it takes the rune draw below to put
    // it out.
    EXPECT_TRUE(LotteryDataManager::showTip()) << "a rune is free, too";
    openOn(DrawPool::runes);
    drawWith("oneBtn");
    EXPECT_FALSE(LotteryDataManager::showTip());
}

// Ten runes cost 90000 gold, so 180000 pays for exactly two rounds, the second started from the
// result itself. The third has to end in the question about gold.
TEST_F(Draws, TheRunePoolAsksForGoldAlsoForTenMore) {
    console("set point 0");
    console("set money 180000");
    openOn(DrawPool::runes);
    drawWith("tenBtn");
    drawWith("drawResult/tenBtn");
    // Cards are numbered from 0, so this is the tenth.
    EXPECT_TRUE(search::first("card9"));
    EXPECT_EQ(me().money, 0);
    tapOn("drawResult/tenBtn");
    EXPECT_TRUE(search::first("~金币不足，是否进行炼金？"));
}

TEST_F(Draws, CardsComeOneByOneWaitAtEachHeroAndShowAnOwnedOneAsFragments) {
    const auto unit = [](int id) { return Drawn{World::get().unit(id, 1)}; };
    // The third unit, 11001, is the hero at which the dealing has to stop. Card 3 and the buttons
    // may not appear until his reveal has been touched away.
    open<LotteryResultWin>(DrawResult{{DrawPool::heroes, true}, {unit(40014), unit(42022), unit(11001), unit(50101)}});
    // Counting from 10 keeps the numbers at two digits, so the pictures sort in the order they
    // were taken.
    for (int i = 0; i < 30; ++i, pass(0.1)) savePicture("spread_" + std::to_string(10 + i));
    settle();
    ASSERT_TRUE(openedWindow<NewPetShowPanel>());
    EXPECT_TRUE(search::first("card2"));
    EXPECT_FALSE(search::first("card3"));
    EXPECT_FALSE(search::first("okBtn"));
    tapOn("reveal");
    pass(0.5);
    savePicture("spread_end");
    EXPECT_TRUE(search::first("card3/nameTxt"));
    EXPECT_TRUE(search::first("drawResult/tenBtn"));
    // The veteran owns hero 11001 already, so his card ends up showing the fragment item 31001.
    EXPECT_EQ(as<PackUnitDto>(as<PackIconPanel>(search::first("card2/shownIcon"))->getData())->staticId, 31001);
}

TEST_F(Draws, AFreeHeroComesThoughTheFirstQuestionAboutHimWasRefused) {
    offerFreeHeroes(3000, 0);
    openOn(DrawPool::heroes);
    EXPECT_NE(wordsIn("money1"), "免费");
    // The new answer is ready, but the first question after the 3 seconds of waiting is refused.
    // Ten seconds leave time for the wait and for another question.
    offerFreeHeroes(0, 1);
    server.gateway.refuse(FREE_DRAWS);
    pass(10);
    EXPECT_EQ(wordsIn("money1"), "免费");
}

TEST_F(Draws, TheTimeUntilAFreeHeroIsWorkedOut) {
    const auto told = [this](int waitMs, int held) {
        offerFreeHeroes(waitMs, held);
        LotteryDataManager::getInfo();
        comeToRest();
    };
    // 3,730,000 ms are 1 hour, 2 minutes and 10 seconds, and the seconds are dropped. After 3700
    // more seconds less than a minute is left, which reads as 0 minutes but isn't free yet.
    told(3725'000 + 5'000, 2);
    EXPECT_EQ(LotteryDataManager::formatHighTime(), "1时02分");
    // Two free draws held are below the limit, and the three further down reach it.
    EXPECT_FALSE(LotteryDataManager::highMaxFree());
    EXPECT_EQ(LotteryDataManager::highPetFreeTimes(), 2);
    EXPECT_EQ(LotteryDataManager::lowPetFreeTimes(), 0);
    EXPECT_TRUE(LotteryDataManager::isFree());
    pass(3700);
    EXPECT_EQ(LotteryDataManager::formatHighTime(), "0时00分");
    told(0, 3);
    EXPECT_EQ(LotteryDataManager::formatHighTime(), "免费");
    EXPECT_TRUE(LotteryDataManager::highMaxFree());
}

// The same hero is drawn twice, and the first of the two counts as new. Hero 11001 doesn't,
// because the backpack change doesn't list him but his fragments, 31001.
TEST_F(Draws, OfTwoOfAKindOnlyTheFirstIsNew) {
    const auto hero = World::get().unit(11020, 1);
    const auto bundle = make<PetOrItemDto>();
    bundle->addPackUnit = {hero, hero, World::get().unit(11001, 1)};
    bundle->backpackChange = make<BackpackChangeDto>();
    bundle->backpackChange->modifyPacks = {hero, World::get().unit(31020, 10), World::get().unit(31001, 80)};
    EXPECT_THAT(LotteryDataManager::isPetNew(*bundle),
                ElementsAre(Field(&Drawn::isNew, true), Field(&Drawn::isNew, false), Field(&Drawn::isNew, false)));
}

TEST_F(Draws, WhatIsDrawnArrivesAlsoWhenTheWindowHasGone) {
    const int before = me().point;
    // The scope ends before the answer arrives, so the callback must not run. The purchase has to
    // be booked all the same: ten heroes cost 2580 diamonds.
    LotteryDataManager::draw({DrawPool::heroes, true}, {scope, [](auto&) { ADD_FAILURE(); }});
    scope.end();
    comeToRest();
    EXPECT_EQ(me().point, before - 2580);
    EXPECT_EQ(LotteryDataManager::drawCount(DrawPool::heroes), 10);
}

// The tutorial's group is set before the pool opens. The draw must bring the lesson's fixed hero,
// and it counts like any other: the pity count stands at 9 and the free draw is gone.
TEST_F(Draws, TheLessonDrawsItsOwnHeroAndCounts) {
    enter("novice");
    console("set grade 5");
    Newbies::group(Newbies::DRAW_GUIDE);
    openOn(DrawPool::heroes);
    tapOn(openedWindow<LotteryWin>()->getOneBtn());
    comeToRest();
    // The card needs time to be dealt before the reveal opens, and the reveal needs some more
    // before it shows the name.
    pass(2);
    settle();
    pass(3);
    EXPECT_EQ(wordsIn("reveal/nameTxt"), "霜语");
    EXPECT_EQ(me().point, 300);
    EXPECT_EQ(LotteryDataManager::drawCount(DrawPool::heroes), 9);
    EXPECT_FALSE(LotteryDataManager::isFree(DrawPool::heroes));
}

TEST_F(Draws, AClosedPoolAndAFullBackpackRefuse) {
    // Switched off before the window opens, so the pool comes up without a ten-draw price and with
    // its button disabled.
    GameInfo::instance().configDto->BUY_PARTY_PET_SWITCH = 0;
    openOn(DrawPool::activity);
    EXPECT_FALSE(search::first("txt10"));
    EXPECT_FALSE(openedWindow<LotteryWin>()->getOneBtn()->isEnabled());
    tapOn("detailBtn");
    EXPECT_EQ(FloatText::shownText(), "活动尚未开启！");

    makeBelieve();
    // One place is too few for a draw. The refusal comes from the client itself, as no request
    // reaches the server.
    BackPackDataModel::capacity(1);
    openOn(DrawPool::heroes);
    tapOn("oneBtn");
    EXPECT_EQ(FloatText::shownText(), "背包不足，不能获得物品！");
    comeToRest();
    EXPECT_EQ(timesAsked(DRAW), 0);
}

TEST_F(Draws, ContentsComeInGroupsWithTheBestFirst) {
    const auto pools = as<StorePetDto>(World::get().readyReply("/store/storePetDto"));
    const auto titles = [](const auto& groups) {
        std::vector<std::string> all;
        for (const auto& group : groups) all.push_back(group->title);
        return all;
    };
    // Groups without content are left out: the cheaper pool holds no heroes, so its list starts
    // with equipment, and an empty pool has no groups at all.
    const auto groups = prizeGroups(*pools->high);
    EXPECT_THAT(titles(groups), ElementsAre("英雄", "英雄碎片", "装备碎片", "道具"));
    EXPECT_THAT(titles(prizeGroups(*pools->low)), ElementsAre("装备", "装备碎片", "道具"));
    const auto stars = [](const Ref<PackUnitDto>& hero) { return as<PetDto>(hero)->star->star; };
    // Compared by stars in falling order. Heroes with equally many may stand in any order.
    EXPECT_TRUE(std::ranges::is_sorted(groups[0]->units, std::greater(), stars));
    EXPECT_TRUE(prizeGroups(*make<StoreRandomDto>()).empty());
}

} // namespace
} // namespace zizod
