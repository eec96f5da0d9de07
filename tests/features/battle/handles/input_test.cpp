/*
 * Checks how touches on the hand and table become moves, without a server: the noting handle
 * records what the scene would have sent. The tests start from the small battle, lay cards by drag
 * or tap, and then look at card positions, float texts, masks and the noted requests. A request is
 * expected only when two cards lie on both ends of one line.
 */
#include "features/battle/handles/fight_fixture.h"

#include "ui/notice.h"

#include <gmock/gmock.h>

namespace zizod {
namespace {

using testing::ElementsAre;
using testing::IsEmpty;

/// The hand is 9c 7h As 2d, and the middle row holds three nines.
struct CardInput : BattleFixture {
    BattleController& input() { return scene->controller(); }
    // Looks the card up anew at each call, because a new record may replace the cards of the hand.
    Ref<ZizodPanel> card(int slot) { return scene->my().hand().at(slot); }
    void lay(int slot, int cell) { dragCard(scene, slot, cell); }
    void tapAndRest(const Ref<DisplayObject>& object) {
        tapOn(object);
        pass(0.3);
    }
    // Less than one unit of distance counts as there, so rounding in the layout does not matter.
    bool isAt(int slot, Point place) { return std::hypot(card(slot)->x() - place.x, card(slot)->y() - place.y) < 1; }
    bool inHand(int slot) { return isAt(slot, scene->my().hand().cardPos(slot)); }
    bool onCell(int slot, int cell) { return isAt(slot, scene->table().cardPos(cell)); }
};

TEST_F(CardInput, TwoDraggedCardsAreAMove) {
    for (const int height : {lowestStage, highestStage}) {
        resizeStage(height);
        deal();
        // The 7h takes one end of the row of nines, which leaves cell 10 as the other. From here
        // the prompts tell what the remaining cards would make there: 9c a fourth nine, As only
        // the three that lie.
        lay(1, 14);
        EXPECT_TRUE(onCell(1, 14));
        EXPECT_EQ(card(0)->cardTypePrompt(), BattleResult::ModelType_FOUR_OF_A_KIND);
        EXPECT_EQ(card(2)->cardTypePrompt(), BattleResult::ModelType_THREE_OF_A_KIND);
        EXPECT_EQ(scene->placeOf(*scene->ui().pairPointPos).x, scene->table().getLocalPos(10).x);
        EXPECT_THAT(handle->heard, IsEmpty());
        lay(0, 10);
        // The order is that of laying, cell before slot: first cell 14 with slot 1, then cell 10
        // with slot 0.
        EXPECT_THAT(handle->heard, ElementsAre("put 14 1 10 0"));
        EXPECT_EQ(card(2)->cardTypePrompt(), 0);
    }
}

TEST_F(CardInput, SoAreTapsOnCardAndCell) {
    deal();
    tapAndRest(card(2));
    tapAndRest(card(0));
    // A second tap moves the choice to the other card; it does not choose both.
    EXPECT_TRUE(card(0)->choose() && !card(2)->choose());
    tapAndRest(scene->table().getPos(10));
    tapAndRest(card(3));
    // Cell 9 is empty but ends the row above, so it cannot complete the line that began at cell
    // 10.
    tapAndRest(scene->table().getPos(9));
    EXPECT_TRUE(inHand(3)) << "only the other end takes the second card";
    tapAndRest(scene->table().getPos(14));
    EXPECT_THAT(handle->heard, ElementsAre("put 10 0 14 3"));
}

TEST_F(CardInput, SoIsAFlickOfWhichASlowScreenHearsOneMove) {
    deal();
    const Point cell = centreOf(scene->table().getPos(14));
    // No frame passes between the three touches, so the drag has a single movement to go by before
    // the finger lifts.
    sendTouch(Phase::began, centreOf(card(1)));
    sendTouch(Phase::moved, cell);
    sendTouch(Phase::ended, cell);
    pass(0.5);
    EXPECT_TRUE(onCell(1, 14));
}

TEST_F(CardInput, WhatIsRefusedGoesBack) {
    const auto battle = smallBattle();
    battle->banPoint = {5};
    deal(battle);
    lay(0, 5);
    EXPECT_EQ(FloatText::shownText(), "此处不能摆牌");
    EXPECT_TRUE(inHand(0));
    EXPECT_EQ(scene->masks().count(), 0);

    // Cell 15 accepts the 7h although no card of the hand can finish that row. Only the second
    // card is judged: 7h Qc 4h Jd 2d holds no pair, straight or flush, so 2d goes back.
    lay(1, 15);
    lay(3, 19);
    EXPECT_EQ(FloatText::shownText(), "不能形成牌型");
    // Cell 4 is not the other end of the row from 15, so As goes home too while the first card
    // stays.
    lay(2, 4);
    EXPECT_TRUE(onCell(1, 15) && inHand(2) && inHand(3));
    // Auto play is refused as long as a card lies on the table, and the button must not look
    // switched on.
    tapOn("autoBtn");
    EXPECT_EQ(FloatText::shownText(), "请先取消已放牌");
    EXPECT_FALSE(scene->ui().autoBtn->isSelected());
    EXPECT_THAT(handle->heard, IsEmpty());
}

TEST_F(CardInput, TheFirstCardMovesOnReturnsToItsCellOrGoesHome) {
    deal();
    lay(0, 10);
    lay(0, 2);
    EXPECT_THAT(input().zizodIndexArr(), ElementsAre(2));
    // Cell 12 holds the 9s, so the card falls back to cell 2, where it lay last, and not to the
    // hand.
    lay(0, 12);
    EXPECT_TRUE(onCell(0, 2));
    EXPECT_GT(scene->masks().count(), 0);
    drag(centreOf(card(0)), centreOf(scene->my().hand().getPos(0)));
    pass(0.3);
    EXPECT_TRUE(inHand(0));
    EXPECT_THAT(input().selectZizodArr(), IsEmpty());
    EXPECT_EQ(scene->masks().count(), 0);
}

TEST_F(CardInput, ANewRecordInMidDragLeavesNothingHeld) {
    deal();
    lay(0, 10);
    sendTouch(Phase::began, centreOf(card(1)));
    for (const double x : {300, 320, 340, 360, 380}) sendTouch(Phase::moved, {x, 700});
    // The record is replaced while the finger holds slot 1 and slot 0 lies on cell 10. The touch
    // that ends over cell 14 must then neither lay a card nor complete a move.
    scene->resetShow(smallBattle());
    sendTouch(Phase::ended, centreOf(scene->table().getPos(14)));
    playOut();
    // Drops the notes of the replayed opening, so that only the move below is compared.
    handle->heard.clear();
    lay(2, 10);
    lay(3, 14);
    EXPECT_THAT(handle->heard, ElementsAre("put 10 2 14 3"));
}

TEST_F(CardInput, TheTutorialNarrowsCellsAndHandType) {
    deal();
    int complaints = 0;
    input().newbiePosArr = {scene->table().getPos(10), scene->table().getPos(14)};
    input().targetType = BattleResult::ModelType_FOUR_OF_A_KIND;
    input().targetTypeErrorFun = [&] { ++complaints; };
    // Cell 5 is free and not banned, but it is not among the two cells allowed here.
    lay(1, 5);
    EXPECT_TRUE(inHand(1));
    lay(1, 10);
    lay(2, 10);
    // 7h and As around the nines make three of a kind, which is a valid hand but not the wanted
    // one. The drop on the occupied cell before it adds no complaint, so the count is one.
    lay(2, 14);
    EXPECT_EQ(complaints, 1);
    lay(0, 14);
    EXPECT_THAT(handle->heard, ElementsAre("put 10 1 14 0"));
}

TEST_F(CardInput, ThePassButtonPulsesWithoutAMove) {
    const auto battle = smallBattle();
    battle->myMember->lockZizodIndexs = {0};
    // With these bans only the row of nines keeps both ends free. The 9c is locked, so 7h, As and
    // 2d remain: three pairs of cards, each worth three of a kind.
    battle->banPoint = {0, 1, 2, 3, 4, 5, 15};
    deal(battle);
    const auto moves = input().hint().findAllPairLineData();
    EXPECT_THAT(moves, testing::Each(testing::Field(&PairLineData::type, BattleResult::ModelType_THREE_OF_A_KIND)));
    // The check of the types would also pass on an empty list, so the count is needed.
    EXPECT_EQ(moves.size(), 3);
    input().hint().countDownStart();
    EXPECT_FALSE(scene->passUseEffect->visible());
    // Banning one end of the last line leaves no move at all, which the hint notices only when it
    // is updated.
    scene->data()->banPoint.push_back(14);
    input().hint().upDataPairLineTip();
    EXPECT_TRUE(scene->passUseEffect->visible());
}

TEST_F(CardInput, AHeroCastsOnlyWhenItMay) {
    const auto battle = smallBattle();
    for (const auto& hero : battle->myMember->units) {
        hero->activeSkill = make<SkillDto>();
        hero->activeSkill->name = "战吼";
    }
    battle->myMember->skillStatusResult = make<SkillStatusResult>();
    battle->myMember->skillStatusResult->validActiveSkills = {"m1"};
    battle->myMember->canChangeJoker = false;
    const auto seal = battle->myMember->extraSkills.emplace_back(make<SkillDto>());
    const auto sealed = battle->myMember->skillStatusResult->myBuffs.emplace_back(make<SkillBuffDto>());
    // The buff finds its skill by id, so both must carry the same number; petId says which hero is
    // sealed.
    seal->id = sealed->skillId = seal->logicId = 209;
    sealed->petId = "m2";
    deal(battle);
    // Hero 1 is the one whose skill is valid, so the refusal comes from canChangeJoker alone.
    tapOn("myHero1");
    EXPECT_EQ(FloatText::shownText(), "封禁主动技能一个回合");
    scene->my().setCanChangeJoker(true);
    // Hero 0 is not among the valid ones: the tap shows the skill's name but asks nothing of the
    // handle.
    tapOn("myHero0");
    EXPECT_TRUE(search::first("~战吼"));
    tapAt({5, 5});
    // Hero 2 is both sealed and not valid; the seal decides what is told.
    tapOn("myHero2");
    EXPECT_EQ(FloatText::shownText(), "技能被封印了");
    tapAt({5, 5});
    lay(0, 10);
    tapOn("myHero1");
    EXPECT_EQ(FloatText::shownText(), "请先取消已放牌");
    input().takeBackAll();
    tapOn("myHero1");
    // Of five taps on heroes only the last one, with no card laid, reached the handle.
    EXPECT_THAT(handle->heard, ElementsAre("m1"));
}

} // namespace
} // namespace zizod
