/*
 * Checks the scene that shows one hero at a time, with a strip of the others below. The first
 * tests cover how a hero is chosen, by swipe, tap, listener or code, and when a choice is ignored
 * because something still moves. The later ones let him grow by runes, quality, stars and skills,
 * with the account prepared before the scene opens. Time is passed by hand, so the waits belong to
 * what is checked.
 */
#include "features/heroes/scene_fixture.h"

#include "features/heroes/open_heroes.h"
#include "features/heroes/scene/rune_confirm_win.h"
#include "game/data/pet_util.h"
#include "ui/stack_manager.h"

#include <set>

namespace zizod {
namespace {

using namespace testing;
using Slot = RuneIsUseControl;

struct HeroScene : HeroSceneFixture {
    // Drags evenly about x = 360: -300 goes from 510 to 210, which is leftwards and leads to the
    // next hero, while a positive distance leads back.
    static void swipe(double by) { drag({360 - by / 2, 500}, {360 + by / 2, 500}); }

    std::vector<Slot::State> slotStates() const {
        std::vector<Slot::State> states;
        for (const Slot& slot : scene->runeGrooves()) states.push_back(slot.equip());
        return states;
    }

    // Taken when the fixture is built, so it keeps the order from before anything the test does to
    // the heroes.
    const std::vector<Ref<PetDto>> sorted = PetUtil::getPetListAndSort();
};

TEST_F(HeroScene, AListenerOfTheListsCompletionChoosesTheFirstHero) {
    scene = openWindow<HeroInfoScene>();
    // The listener chooses while the list is just complete, and that choice must win over the hero
    // the scene would show by itself.
    scene->addEventListener(scope, HeroInfoScene::HERO_LIST_CREATED, [this] { scene->selectedHeroByStaticID(NOVICE); });
    settle();
    pass(1.2);
    EXPECT_EQ(scene->hero(), hero(NOVICE));
    EXPECT_EQ(wordsIn("heroNameTxt"), hero(NOVICE)->name);
    EXPECT_TRUE(search::first("myPetList/isSelect"));
}

TEST_F(HeroScene, AlsoTheFirstHeroComesInFromTheSide) {
    scene = openWindow<HeroInfoScene>();
    settle();
    while (!scene->heroListCreated() && !HasFailure()) step();
    const auto figure = scene->ui()->hero2;
    // The figure starts left of the stage and needs no more than 0.6 seconds to its place at 360.
    EXPECT_LT(figure->x(), 0);
    pass(0.6);
    EXPECT_EQ(figure->x(), 360);
}

TEST_F(HeroScene, SwipesLeadToTheNeighboursButNotWhileAFigureMoves) {
    openOn(sorted[0]->staticId);
    // To the right there is no hero before the first, and 100 to the left is too short; 150 is
    // enough further down.
    for (const double tooLittleOrNowhere : {150, -100}) swipe(tooLittleOrNowhere);
    EXPECT_EQ(scene->hero(), sorted[0]);
    swipe(-300);
    EXPECT_EQ(scene->hero(), sorted[1]);
    // The figures are still moving after the swipe, so this choice is dropped and not kept for
    // later. After 0.6 seconds swipes count again.
    scene->selectedHeroByPackID(sorted[5]->packId);
    EXPECT_EQ(scene->hero(), sorted[1]);
    pass(0.6);
    swipe(150);
    EXPECT_EQ(scene->hero(), sorted[0]);
}

TEST_F(HeroScene, ASwipeCountsOnceTheStripRests) {
    openOn(sorted[0]->staticId);
    const Point strip = scene->ui()->autoButtomMC->myPetList->toStage({500, 70});
    drag(strip, {strip.x - 300, strip.y});
    EXPECT_EQ(scene->hero(), sorted[0]) << "the finger dragged the strip";
    // Makes sure that the strip is still rolling, as the next swipe would otherwise prove nothing.
    ASSERT_TRUE(scene->ui()->autoButtomMC->myPetList->isScrolling());
    swipe(-150);
    EXPECT_EQ(scene->hero(), sorted[0]);
    // Waits at most five seconds, 50 times 0.1, so a strip that never rests fails the test instead
    // of hanging it.
    for (int i = 0; i < 50 && scene->ui()->autoButtomMC->myPetList->isScrolling(); ++i) pass(0.1);
    ASSERT_FALSE(scene->ui()->autoButtomMC->myPetList->isScrolling());
    swipe(-150);
    EXPECT_EQ(scene->hero(), sorted[1]);
}

// Collects an object and what lies below it. The references in kept hold the objects alive, so
// that a new one can't get the address of an old one and pass for it in a comparison of pointers.
// Skeletal loaders are counted, but not searched.
void gather(const Ref<DisplayObject>& object, std::set<DisplayObject*>& all, std::vector<Ref<DisplayObject>>& kept) {
    all.insert(kept.emplace_back(object).get());
    const auto holder = as<Container>(object);
    if (!holder || as<SkeletalLoader>(object)) return;
    for (const auto& child : holder->children()) gather(child, all, kept);
}

TEST_F(HeroScene, GoingToTheNextHeroBuildsNoLayout) {
    std::vector<Ref<DisplayObject>> kept;
    const auto views = [&] {
        std::set<DisplayObject*> all;
        gather(scene, all, kept);
        // Leaves the sprites of the layouts; other display objects may come and go with a hero.
        std::erase_if(all, [](auto* object) { return !as<UISprite>(*object); });
        return all;
    };
    openOn(sorted[0]->staticId);
    const auto before = views();
    tapAt(scene->ui()->autoButtomMC->myPetList->toStage({180, 70}));
    pass(0.6);
    EXPECT_EQ(scene->hero(), sorted[1]);
    // The same pointers before and after mean that the views were filled anew, not built anew.
    EXPECT_EQ(views(), before);
}

TEST_F(HeroScene, TheWayBackReturnsToTheHeroWhoWasShown) {
    openOn(LEADER);
    scene->selectedHeroByStaticID(NOVICE);
    scene->stepAside();
    StackManager::outStackAll();
    settle();
    pass(1.2);
    // Asks for the opened window instead of using scene, since the way back may have made another
    // one.
    EXPECT_EQ(openedWindow<HeroInfoScene>()->hero(), hero(NOVICE));
}

TEST_F(HeroScene, AHeroWhoIsCalledUpJoinsTheListAndIsShown) {
    constexpr int CALLED = 11034;
    openOn(LEADER);
    openHeroCard(PetTeamData::getPetbookVo(CALLED));
    comeToRest();
    tapAndWait("callUpBtn");
    ASSERT_TRUE(hero(CALLED));
    EXPECT_EQ(scene->hero(), hero(CALLED));
    // The index equals the old number of heroes, so the new one stands at the end of the strip.
    // The list in sorted was taken before he came.
    EXPECT_EQ(scene->ui()->autoButtomMC->myPetList->selectedIndex(), std::ssize(sorted));
}

TEST_F(HeroScene, ADamagedHeroIsRefusedAndTheOthersCanStillBeChosen) {
    makeBelieve();
    // A hero without his quality can't be shown. The scene must say so, stay with the leader and
    // still accept the next choice.
    hero(NOVICE)->quality = nullptr;
    openOn(LEADER);
    scene->selectedHeroByStaticID(NOVICE);
    EXPECT_EQ(FloatText::shownText(), "服务器数据错误");
    EXPECT_EQ(scene->hero(), hero(LEADER));
    scene->selectedHeroByPackID(sorted[3]->packId);
    EXPECT_EQ(scene->hero(), sorted[3]);
}

TEST_F(HeroScene, WithoutHeroesItCanStillBeLeft) {
    makeBelieve();
    PetTeamData::AllPets(make<ListDto>());
    showCity();
    scene = open<HeroInfoScene>();
    pass(0.2);
    // Taps each button with no hero to act on; the last one has to close the scene.
    for (const char* button : {"addLvBtn", "showMoreBtn", "skillBtn/btn", "btnClose"}) tapAndWait(button);
    EXPECT_TRUE(scene->disposed());
}

TEST_F(HeroScene, EachSlotTellsWhatCanBeDoneAboutIt) {
    prepare([](practice::Visit& visit) {
        const auto novice = practice::ownHero(visit, NOVICE);
        // One rune for each slot. The first is marked as worn below, the fourth asks for level 50,
        // and the fifth can be merged from the 50303 given here.
        const int asked[] = {50101, 50102, 50103, 50906, 50403, 50902};
        for (int i = 0; i < 6; ++i) novice->quality->needRune[i] = as<PackRuneDto>(visit.world.unit(asked[i], 1));
        novice->quality->needRune[0]->rune->index = 1;
        visit.give(50303, 1);
    });
    openOn(NOVICE);
    EXPECT_THAT(slotStates(), ElementsAre(Slot::EQUIPPED, Slot::EQUIP, Slot::EQUIP, Slot::NO_EQUIP, Slot::TOGETHER,
                                          Slot::NONE_EQUIP));
    savePicture("hero-slots");
    tapAndWait("skillPanel/rune3");
    EXPECT_EQ(wordsIn("tpsTxt"), "要求英雄达到50级");
    EXPECT_FALSE(openedWindow<RuneConfirmWin>()->ui()->equipBtn->isEnabled());
}

TEST_F(HeroScene, ARuneIsMergedForItsSlotAndPutOn) {
    prepare([](practice::Visit& visit) {
        // Gives the last slot a rune that the player lacks but can merge from the one 50303.
        practice::ownHero(visit, LEADER)->quality->needRune[5] = as<PackRuneDto>(visit.world.unit(50403, 1));
        visit.give(50303, 1);
    });
    openOn(LEADER);
    tapAndWait("skillPanel/rune5");
    tapAndWait("togetherBtn");
    EXPECT_EQ(slotStates()[5], Slot::EQUIP);
    pass(3);
    tapAndWait("equipBtn");
    // This slot was the last one open, so wearing its rune brings up the button for the next
    // quality.
    EXPECT_TRUE(search::first("qualityUpBtn"));
    EXPECT_EQ(StackManager::length(), 1);
}

TEST_F(HeroScene, RunesAreWornOneByOneOrAllAndBecomeAQualityStep) {
    openOn(NOVICE);
    tapAndWait("skillPanel/rune2");
    server.gateway.refuse("/pet/wearRune");
    tapAndWait("equipBtn");
    // The refusal leaves slot and window as they were, so the same button works at the second tap.
    EXPECT_EQ(slotStates()[2], Slot::EQUIP);
    tapAndWait("equipBtn");
    EXPECT_FALSE(openedWindow<RuneConfirmWin>());
    EXPECT_EQ(slotStates()[2], Slot::EQUIPPED);
    EXPECT_EQ(StackManager::length(), 1);

    tapAndWait("fastEquipBtn");
    EXPECT_THAT(slotStates(), Each(Slot::EQUIPPED));
    pass(0.8);
    EXPECT_THAT(wordsIn("paramAlteration"), HasSubstr("攻击+"));
    // Kept as a number, because the step changes the hero and the comparison later shows the old
    // value beside the new one.
    const int attack = hero(NOVICE)->attack;
    tapAndWait("qualityUpBtn");
    EXPECT_EQ(wordsIn("heroNameTxt"), hero(NOVICE)->name + " +1");
    EXPECT_THAT(slotStates(), Each(Ne(Slot::EQUIPPED)));
    // The comparison comes with a delay: not yet here, but within the next three seconds.
    EXPECT_FALSE(openedWindow<HeroCompareAppear>());
    pass(3);
    EXPECT_EQ(wordsIn("lAtt"), std::to_string(attack));
    EXPECT_EQ(wordsIn("nAtt"), std::to_string(hero(NOVICE)->attack));
}

TEST_F(HeroScene, UniversalFragmentsCompleteAStar) {
    // Pays away all universal fragments but ten, exactly what the star needs. The exchange of ten
    // uses them up, and the exchange of one more is refused without a request.
    prepare([](practice::Visit& visit) { visit.pay(41999, visit.owned(41999) - 10); });
    openOn(NOVICE);
    EXPECT_EQ(wordsIn("infoPanel2/expBar"), "0/10");
    tapAndWait("powerBtn");
    tapAndWait("exchange10");
    tapAndWait("exchange1");
    EXPECT_EQ(FloatText::shownText(), "当前拥有万能碎片不足");
    EXPECT_EQ(timesAsked("/pet/allChipExchange"), 1);
    tapAndWait("closeBtn");
    EXPECT_EQ(wordsIn("infoPanel2/expBar"), "10/10");

    tapAndWait("starUpBtn");
    pass(2);
    EXPECT_EQ(wordsIn("lStart") + wordsIn("nStart"), "x1x2");
    tapAndWait("closeBtn");
    EXPECT_FALSE(openedWindow<HeroCompareAppear>());
    EXPECT_EQ(wordsIn("infoPanel2/expBar"), "0/20");
}

TEST_F(HeroScene, ASkillIsCheckedByItsOwnPriceAndLevel) {
    prepare([](practice::Visit& visit) {
        const auto leader = practice::ownHero(visit, LEADER);
        // Skill 1 is low enough to rise, skill 2 already stands at the hero's own grade and is
        // refused for that.
        leader->skills[1]->skill->grade = 1;
        leader->skills[2]->skill->grade = leader->grade;
        practice::reckon(*leader);
        visit.player().money = 100;
    });
    openOn(LEADER);
    const int power = hero(LEADER)->capability;
    tapAndWait("skillBtn/btn");
    tapAndWait("skill2/upBtn");
    EXPECT_EQ(FloatText::shownText(), "技能等级不可以大于英雄等级");
    tapAndWait("skill1/upBtn");
    EXPECT_EQ(wordsIn("skill1/lvTxt"), "lv.2");
    EXPECT_GT(hero(LEADER)->capability, power);
    EXPECT_EQ(wordsIn("capabilityTxt"), std::to_string(hero(LEADER)->capability));

    me().vipDto->id = 2;
    tapAndWait("fastBtn");
    EXPECT_EQ(FloatText::shownText(), "VIP2开启");
    // Still 1, from the single upgrade of skill 1: the refusal with id 2 sent nothing.
    EXPECT_EQ(timesAsked("/pet/updateSkill") + timesAsked("/pet/batchUpdateSkill"), 1);

    me().vipDto->id = 3;
    console("set money " + std::to_string(hero(LEADER)->skills[1]->needMoney)); // Too little for the first skill.
    tapAndWait("fastBtn");
    // The money covers just this one step, from 2 to 3, so the batch must go past the skill it
    // can't pay for.
    EXPECT_EQ(wordsIn("skill1/lvTxt"), "lv.3");
}

} // namespace
} // namespace zizod
