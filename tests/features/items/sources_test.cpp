/*
 * Checks where an item can be found and how a rune is merged. A source text holds links of the
 * form level|place:part, which destinationsOf() turns into rows that are open or shut;
 * ItemComFromWin lists them and leads to the place. The tests build items around such texts, tap
 * the rows and follow the stack of screens back. The RuneMerge tests walk a recipe down to its
 * materials and up again in RuneTogetherWin.
 */
#include "features/items/bag_fixture.h"

#include "features/campaign/data/instance_data.h"
#include "features/common/destinations.h"
#include "features/items/bag/item_com_from_win.h"
#include "features/items/bag/rune_together_win.h"
#include "shell/on.h"
#include "ui/notice.h"
#include "ui/stack_manager.h"

namespace zizod {
namespace {

using Sources = PlayerFixture;

// The unit carries nothing but its source text, so the rows depend on that text alone.
Ref<PackUnitDto> itemFrom(const std::string& sources) {
    const auto unit = make<ZizodPackItemDto>();
    unit->item = make<ZizodItemDto>();
    unit->item->comeFrom = sources;
    return unit;
}

// An empty screen that takes part in going back, to lie under the popup.
struct BareScreen : WindowBase {
    BareScreen() : WindowBase({.back = Back::node}) {}
    void build() override {}
};

TEST_F(Sources, AreOpenByLevelGuildAndPassedStages) {
    makeBelieve();
    me().sociatyId = "0";
    // Stage 9002 is not passed, so it is open itself but keeps 9003 behind it shut.
    InstanceData::getInstanceById(9002)->pass = false;
    const struct {
        int level;
        const char* text;
        // In the first case empty parts, a link without a level and unknown stages give no row at
        // all. In the third, at level 9, the link for 9 is open, the one for 10 is shut and the
        // one with an empty level is open.
        const char* open; ///< A sign for each row.
    } cases[] = {
        {1, ",,5:0,1|0:77,1|1:9002,", ""},
        {1, "1|0:9001,1|0:9002,1|0:9003", "++-"},
        {9, "9|5:0,10|5:0,|15,", "+-+"},
        {12, "1|11:,1|26:,1|3:,1|99:,1|27:", "+---+"},
        {11, "1|11:", "-"},
        {19, "1|28:1", "-"},
        {20, "1|28:1", "+"},
    };
    for (const auto& [level, text, open] : cases) {
        // A link's own level is not enough: place 11 is linked from level 1, yet it is shut at 11
        // and open at 12. Place 28 likewise opens at 20.
        me().grade = level;
        std::string found;
        for (const auto& source : destinationsOf(text)) found += source.isOpen ? '+' : '-';
        EXPECT_EQ(found, open) << text;
    }
}

TEST_F(Sources, PromiseNothingBeforeItsDoorOpens) {
    makeBelieve();
    me().grade = 0;
    std::map<std::string, std::string> texts;
    for (const Value* rows : {&practice::World::get()["items"]["items"], &practice::World::get()["items"]["runes"]})
        for (const Value& row : rows->items())
            texts[row["name"].text()] = row[row.has("comeFrom") ? "comeFrom" : "bornDesc"].text();
    // Guards against an empty or misread table, with which the loops below would pass without
    // checking anything.
    EXPECT_GT(texts.size(), 150);
    for (const auto& [name, text] : texts)
        for (const PlaceLink& link : readLinks(text))
            for (const auto& door : destinationsOf(PlaceLink{0, link.place, link.part}.toText()))
                EXPECT_GE(link.level, door.opensAt) << name << ": " << door.title;
}

TEST_F(Sources, ThatLeadNowhereSayWhy) {
    const std::pair<const char*, const char*> cases[] = {
        {"", ""}, {"99|5:0", "召唤师99级解锁"}, {"1|7:", "未开放"}, {"1|27:", "任意副本掉落"}};
    for (const auto& [text, notice] : cases) {
        const auto window = open<ItemComFromWin>(itemFrom(text));
        // Even an empty source text leaves a row to tap, whose notice is empty.
        tapOn(as<List>(search::first("myFormList"))->content().at(0));
        EXPECT_EQ(FloatText::shownText(), notice);
        EXPECT_TRUE(window->shown());
        window->close();
    }
}

TEST_F(Sources, ComeBackAfterTheScreenTheyLedTo) {
    makeBelieve();
    open<BareScreen>();
    open<ItemComFromWin>(itemFrom("1|13:0"));
    tapOn("source13");
    comeToRest();
    EXPECT_FALSE(openedWindow<ItemComFromWin>());
    ASSERT_EQ(StackManager::length(), 3);
    // Leaving the screen that the source led to must bring the popup back by itself.
    WindowBase::opened().back()->back();
    comeToRest();
    ASSERT_TRUE(openedWindow<ItemComFromWin>());

    // This time no screen follows, and leaving the one below must not bring the popup up.
    me().grade = 1;
    tapOn("source13");
    comeToRest();
    openedWindow<BareScreen>()->back();
    comeToRest();
    EXPECT_FALSE(openedWindow<ItemComFromWin>());
    EXPECT_EQ(StackManager::length(), 0);
}

TEST_F(Sources, OfAFragmentCountTowardsTheCallOrTheNextStar) {
    // The first two have a goal to count towards, 10 and 100; the third has none and shows only
    // what is owned.
    for (const auto& [fragment, text] : {std::pair(31040, "拥有9/10"), {31003, "拥有72/100"}, {31006, "拥有140件"}}) {
        open<ItemComFromWin>(unitOf(fragment));
        EXPECT_EQ(wordsIn("decTxt"), text);
    }
}

struct RuneMerge : PlayerFixture {
    /// For a hero whose first slot takes it.
    static Ref<RuneTogetherWin> openFor(int runeId) {
        // The hero is made by hand and is not in the account. His one slot asks for the rune
        // itself, so slot 0 is the one to fill.
        const auto hero = make<PetDto>();
        hero->grade = 1;
        hero->quality = make<PetQualityDto>();
        hero->quality->needRune = {unitOf<PackRuneDto>(runeId)};
        return open<RuneTogetherWin>(unitOf<PackRuneDto>(runeId), hero, 0);
    }
    void merge() {
        tapOn("togetherBtn");
        comeToRest();
        // The four seconds let what follows a merge play out before the test looks.
        pass(4);
    }
};

TEST_F(RuneMerge, MakesAMaterialAndThenTheSlotsRune) {
    int merges = 0;
    on(scope, PackListEvent::RUNE_MERGE_COMPLETE, [&] { ++merges; });
    const auto window = openFor(50301);
    EXPECT_EQ(wordsIn("material0"), "0/1");
    EXPECT_TRUE(search::first("tpsTxt"));
    merge();
    EXPECT_EQ(timesAsked("/pet/mergeRune"), 1);
    // The material is missing, so the request brings no merge, and the button has to be usable
    // again afterwards.
    EXPECT_EQ(merges, 0);
    EXPECT_TRUE(window->togetherBtn()->isEnabled());

    // Goes down to the material's own recipe, which costs 3000. Its merge leads back up, now with
    // 1/1.
    tapOn("material0");
    const int gold = me().money;
    merge();
    EXPECT_EQ(me().money, gold - 3000);
    EXPECT_FALSE(search::first("level1"));
    EXPECT_EQ(wordsIn("material0"), "1/1");
    merge();
    EXPECT_EQ(merges, 2);
    EXPECT_TRUE(window->disposed());
    EXPECT_TRUE(search::first("equipBtn"));
    EXPECT_TRUE(stackOf(50301));
    // The material was used up by the second merge, while the finished rune lies in the bag.
    EXPECT_FALSE(stackOf(50201));
}

TEST_F(RuneMerge, LeadsDownALongRecipeAndBack) {
    const auto window = open<RuneTogetherWin>(unitOf<PackRuneDto>(50601), nullptr, -1);
    EXPECT_FALSE(window->togetherBtn()->isEnabled());
    // Five steps reach a rune without a recipe, which shows its sources instead. There the button
    // leads one step up rather than merging.
    for (int i = 0; i < 5; ++i) tapOn("material0");
    EXPECT_EQ(wordsIn("title"), "旅人短刀");
    EXPECT_TRUE(search::first("source0"));
    EXPECT_FALSE(search::first("level1"));
    tapOn("togetherBtn");
    EXPECT_EQ(wordsIn("title"), "湖岸鱼叉");
    tapOn("level1");
    tapOn("level0");
    EXPECT_EQ(wordsIn("title"), unitOf(50601)->name);
}

TEST_F(RuneMerge, WithoutARecipeItsButtonClosesItAndIsStillHeard) {
    const auto window = openFor(50101);
    bool heard = false;
    // The window closes on this very tap, and a listener from outside must still be told.
    window->togetherBtn()->addEventListener(scope, "triggered", [&] { heard = true; });
    tapOn("togetherBtn");
    EXPECT_TRUE(window->disposed());
    EXPECT_EQ(StackManager::length(), 0);
    EXPECT_TRUE(heard);
}

TEST_F(RuneMerge, SendsNothingWhileGoldIsShort) {
    openFor(50201);
    // One coin short of the price, so the cost turns red and the tap must stay in the client.
    console("set money 2999");
    EXPECT_EQ(as<UITextField>(search::first("costTxt"))->text(), "<font color='#ff0000'>3000</font>");
    merge();
    EXPECT_EQ(timesAsked("/pet/mergeRune"), 0);
}

} // namespace
} // namespace zizod
