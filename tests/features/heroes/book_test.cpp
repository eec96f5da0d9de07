/*
 * Checks how heroes are collected: the hints on their tiles, the picker, the card that calls a
 * hero up for fragments, the book and the bonds between heroes. The tests drive the windows by
 * taps and then compare the shown words with the player's data. A request is answered when the
 * server settles, so what is checked before and after that call differs on purpose. Tests that
 * need a sparse collection start from the novice account and give it items.
 */
#include "features/player_fixture.h"

#include "features/common/rune_pet_icon_panel.h"
#include "features/heroes/book/about_together_win.h"
#include "features/heroes/book/hero_book_win.h"
#include "features/heroes/book/hero_callup_win.h"
#include "features/heroes/open_heroes.h"
#include "game/data/back_pack_data_model.h"
#include "game/data/pet_team_data.h"
#include "game/data/pet_util.h"
#include "ui/notice.h"

namespace zizod {
namespace {

using testing::HasSubstr;
using testing::Not;

using Roster = PlayerFixture;

struct NewRoster : PlayerFixture {
    NewRoster() : PlayerFixture("novice") {}

    /// Gifts of the console show at a login, so the data are loaded anew as after a lost link.
    void give(int staticId, int count) {
        console("give " + std::to_string(staticId) + " " + std::to_string(count));
        PlayerDataReady::start();
        server.settle();
    }
};

TEST_F(NewRoster, ATilesHintTellsWhatWaitsForTheHero) {
    // Looks the hero up at each use, because give() loads the data anew and a hero kept from
    // before need not be the one now in the lists.
    const auto hero = [] { return PetTeamData::AllPetsList().front(); };
    const int rune = hero()->quality->needRune.front()->staticId;
    EXPECT_EQ(growthHint(*hero()), HeroHint::none);

    give(rune, 1);
    EXPECT_TRUE(make<RunePetIconPanel>(hero())->hasTips());
    EXPECT_FALSE(make<DUHeroIcon>(hero())->hasTips());
    EXPECT_TRUE(make<RunePetIconPanel>(hero())->isAction->visible());
    // An empty team puts the hero on the bench: the action mark goes, while the hint about the
    // rune stays.
    PetTeamData::fastJoinTeamReceive(make<PetTeamDto>());
    EXPECT_FALSE(make<RunePetIconPanel>(hero())->isAction->visible()) << "he sits on the bench";
    EXPECT_TRUE(make<RunePetIconPanel>(hero())->hasTips());
    // The rune now asks for one grade more than the hero has, which turns its hint into
    // levelTooLow.
    runeOf(BackPackDataModel::getPackUnitDtoByStaticId(rune))->heroGrade = hero()->grade + 1;
    EXPECT_EQ(growthHint(*hero()), HeroHint::levelTooLow);
    hero()->quality->maxQuality = true;
    EXPECT_EQ(growthHint(*hero()), HeroHint::none);

    give(hero()->star->needItem->staticId, hero()->star->needItem->count);
    // Set a second time because give() has loaded the data anew. With the quality at its maximum,
    // the hint that remains comes from the star's fragments.
    hero()->quality->maxQuality = true;
    EXPECT_EQ(growthHint(*hero()), HeroHint::ready);
}

TEST_F(Roster, ThePickerAnswersOnceAndCloses) {
    std::vector<int> picked;
    // The picker reports through a callback, and the list must hold exactly one hero: a second
    // report for the same tap would show up as a second element.
    openHeroPicker({scope, [&](Ref<PetDto> hero) { picked.push_back(hero->staticId); }});
    settle();
    const auto first = PetUtil::getPetListAndSort().front();
    tapAt(centreOf(search::first("~" + first->name)));
    EXPECT_THAT(picked, testing::ElementsAre(first->staticId));
    EXPECT_THAT(WindowBase::opened(), testing::IsEmpty());
}

TEST_F(Roster, ACardCallsItsHeroUpAlsoAfterARefusal) {
    const auto entry = PetTeamData::getPetbookVo(CAN_BE_CALLED);
    const auto card = HeroCallupWin::openSelf(entry)->ui();
    settle();
    console("refuse /pet/callPet");
    tapOn("callUpBtn");
    server.settle();
    // The refused call costs nothing, so 36 fragments are still there. The second tap is answered
    // and takes 30 of them, which leaves 6.
    EXPECT_THAT(card->pointTxt->text(), HasSubstr("拥有碎片：36/30"));

    tapOn("callUpBtn");
    server.settle();
    EXPECT_THAT(card->pointTxt->text(), HasSubstr("拥有碎片：6/30"));
    EXPECT_EQ(wordsIn("callUpBtn"), "已拥有");
    EXPECT_FALSE(card->callUpBtn->isEnabled());
    EXPECT_TRUE(entry->isHave);
    // The book's entry must point to the same hero as the team data.
    EXPECT_EQ(entry->pet, PetTeamData::getPetByStaticId(CAN_BE_CALLED));
}

TEST_F(Roster, ACallUpCountsWhenItsCardHasGone) {
    const auto window = HeroCallupWin::openSelf(PetTeamData::getPetbookVo(CAN_BE_CALLED));
    settle();
    tapOn("callUpBtn");
    // Closes the card while the request is still on its way, so the answer has to reach the
    // player's data without a window.
    window->close();
    server.settle();
    EXPECT_TRUE(PetTeamData::haveHeroByStaticId(CAN_BE_CALLED));
}

TEST_F(Roster, OnlyAFragmentLeadsToItsHerosCard) {
    const auto stackOf = [](int id) { return BackPackDataModel::getZizodBackpackDto(id); };
    // Item 40008 is no hero's fragment and opens nothing, which the return value tells. The card
    // from 31034 is for a hero already owned: no count of fragments, and its button just leads
    // back.
    EXPECT_FALSE(openHeroCardOfFragment(stackOf(40008)));
    ASSERT_TRUE(openHeroCardOfFragment(stackOf(31034)));
    settle();
    EXPECT_THAT(wordsIn("pointTxt"), Not(HasSubstr("拥有碎片")));
    EXPECT_EQ(wordsIn("callUpBtn"), "返回");
    tapOn("callUpBtn");
    EXPECT_FALSE(openedWindow<HeroCallupWin>());
}

TEST_F(Roster, ACardOfAnotherPlayersHeroTellsNoRole) {
    const auto stranger = make<BattleMemberUnitDto>();
    stranger->id = LEADER;
    openHeroCard(stranger);
    settle();
    EXPECT_EQ(wordsIn("pointTxt"), "");
    EXPECT_FALSE(search::first("pointBg"));
}

TEST_F(Roster, ABondThatACallUpCompletesLightsUp) {
    constexpr int CLASSMATE = 11035;
    open<AboutTogetherWin>(PetTeamData::getPetByStaticId(CLASSMATE));
    const auto title = [] { return as<UITextField>(search::first("decList/title"))->text(); };
    // The colour code in the title marks a bond that is still incomplete; once the missing hero is
    // called up, the title stands without it.
    EXPECT_THAT(title(), HasSubstr("#7A7A7A"));
    tapOn(("decList/hero" + std::to_string(CAN_BE_CALLED)).c_str());
    settle();
    tapOn("callUpBtn");
    server.settle();
    step();
    EXPECT_EQ(title(), "[学院旧同窗]");
}

TEST_F(NewRoster, TheBookPutsACalledHeroFirst) {
    // Thirty fragments are enough to offer this hero for a call-up.
    give(31026, 30);
    const auto book = open<HeroBookWin>();
    EXPECT_THAT(wordsIn("hero11026"), HasSubstr("可召唤"));
    book->newcomer();
    settle();
    tapOn("callUpBtn");
    server.settle();
    openedWindow<HeroCallupWin>()->close();
    settle();

    // The same height and a smaller x mean that the called hero stands in the archer's row, to the
    // left of him.
    const Point king = centreOf(search::first("hero11026")), archer = centreOf(search::first("hero11006"));
    EXPECT_EQ(king.y, archer.y);
    EXPECT_LT(king.x, archer.x);
    EXPECT_THAT(wordsIn("hero11026"), Not(HasSubstr("可召唤")));
}

TEST_F(NewRoster, ALockedHeroOpensOnlyToHisFragments) {
    openRecommendations();
    settle();
    EXPECT_EQ(wordsIn("hero11001"), "10级解锁");
    tapOn("hero11001");
    EXPECT_EQ(FloatText::shownText(), "召唤师10级解锁此英雄");
    EXPECT_FALSE(openedWindow<HeroCallupWin>());

    // The fragments open the card although the player's level has not changed.
    give(31001, 80);
    step();
    tapOn("hero11001");
    EXPECT_EQ(wordsIn("callUpBtn"), "召唤");
}

TEST_F(Roster, TheBondsFollowTheStripAndUncoverWhatTheyHid) {
    const auto heroes = PetUtil::getPetListAndSort();
    const auto book = open<HeroBookWin>();
    const auto bonds = open<AboutTogetherWin>(heroes[0]);
    // The bonds hide the book beneath them, and closing them has to bring it back.
    EXPECT_FALSE(book->visible());
    tapOn(("autoBttom/hero" + std::to_string(heroes[1]->staticId)).c_str());
    step();
    EXPECT_THAT(wordsIn("decList"), HasSubstr(heroes[1]->activeSkill->name));
    EXPECT_THAT(wordsIn("decList"), Not(HasSubstr(heroes[0]->activeSkill->name)));
    tapOn("btnClose");
    EXPECT_TRUE(bonds->disposed());
    EXPECT_TRUE(book->visible());
}

} // namespace
} // namespace zizod
