/*
 * Plays the bag through its windows: tabs, sales, opened packs, a full bag, a new name and an item
 * that is only shown. A tap goes through choose() where the windows merely have to settle and
 * through send() where the game must come to rest after a request. Results are read from the words
 * on screen and from BackPackDataModel.
 */
#include "features/items/bag_fixture.h"

#include "features/items/bag/pack_list_win.h"
#include "features/items/bag/zizod_pack_item_info_win.h"
#include "features/items/open_items.h"
#include "ui/icons/pack_icon_panel.h"
#include "ui/notice.h"
#include "ui/popups.h"

namespace zizod {
namespace {

constexpr int chest = 43001, renameCard = 40015, moreRoom = 40016, goldBar = 43008;

struct Bag : PlayerFixture {
    static void choose(const char* path) {
        tapOn(path);
        settle();
    }
    void send(const char* path) {
        tapOn(path);
        comeToRest();
    }
    static void openInfo(int staticId) {
        openItemInfo(stackOf(staticId), true);
        settle();
    }
    static Ref<List> grid() { return as<List>(search::first("myPackList")); }
    // Takes each unit from the icon panel, which must be the first child of its cell, and keeps
    // the order of the cells.
    static std::vector<Ref<PackUnitDto>> unitsInSight() {
        std::vector<Ref<PackUnitDto>> units;
        for (const auto& cell : grid()->content().children())
            units.push_back(as<PackUnitDto>(as<PackIconPanel>(as<Container>(cell)->at(0))->getData()));
        return units;
    }
    static int stacks() { return std::ssize(BackPackDataModel::packDic()); }
};

TEST_F(Bag, TabsShareOutAllStacksTheBestFirst) {
    open<PackListWin>();
    EXPECT_EQ(wordsIn("title/count") + wordsIn("title/maxCount"), std::to_string(stacks()) + "/260");
    EXPECT_EQ(grid()->rowCount(), stacks());
    // Quality decides first and the static id among equals; greater turns both to descending.
    EXPECT_TRUE(std::ranges::is_sorted(unitsInSight(), std::greater(), [](const auto& unit) {
        return std::pair(PackUnitVO(unit).quality, unit->staticId);
    }));

    int listed = 0;
    // The first element spells out std::pair so that the others can stand in braces. A static id
    // divided by 10000 gives its group, as 43001 gives 4.
    for (const auto& [tab, idGroup] : {std::pair("itemBtn", 4), {"equipBtn", 5}, {"crushBtn", 3}}) {
        choose(tab);
        listed += grid()->rowCount();
        EXPECT_EQ(unitsInSight().front()->staticId / 10000, idGroup) << tab;
    }
    // A stack missing from the tabs, or listed in two of them, would throw this sum off.
    EXPECT_EQ(listed, stacks());
}

TEST_F(Bag, ComesBackOnItsTabFromWhereAnItemHasLed) {
    open<PackListWin>();
    choose("itemBtn");
    const int rows = grid()->rowCount();
    choose("unit40014");
    // Using this item leads to another screen. Closing that one must bring back the bag with the
    // rows of the chosen tab, not of the tab it opens on.
    send("useBtn");
    EXPECT_FALSE(openedWindow<PackListWin>());
    send("btnClose");
    EXPECT_EQ(grid()->rowCount(), rows);
}

TEST_F(Bag, ASaleLowersTheStackAndTheLastOneTakesItsCell) {
    open<PackListWin>();
    const int before = stacks(), gold = me().money;
    choose("equipBtn");
    choose("unit50701");
    EXPECT_FALSE(as<ZizodButton>(search::first("useBtn"))->isEnabled());
    EXPECT_EQ(wordsIn("decTxt"), "攻击：128\n血量：0\n防御：0\n回血：0");
    const int price = toWhole(wordsIn("praiceTxt"));
    choose("sellBtn");
    as<NumericStepper>(search::first("nsSkin"))->value(2);
    EXPECT_EQ(wordsIn("grossTxt"), std::to_string(2 * price));
    send("sellBtn");
    EXPECT_EQ(me().money, gold + 2 * price);
    // Two of three pieces are sold, so the amount falls from 2 to the 1 that is left, and the
    // total with it.
    EXPECT_EQ(wordsIn("grossTxt"), std::to_string(price));
    EXPECT_EQ(wordsIn("haveDec"), "拥有1件");
    EXPECT_EQ(wordsIn("unit50701"), "x1");
    EXPECT_FALSE(as<ZizodButton>(search::first("maxBtn"))->isEnabled());

    send("sellBtn");
    // With the last piece gone, the windows above the bag have nothing to show and only the bag
    // stays open.
    EXPECT_EQ(WindowBase::opened().size(), 1);
    EXPECT_FALSE(search::first("unit50701"));
    EXPECT_EQ(wordsIn("title/count"), std::to_string(before - 1));
}

TEST_F(Bag, OpeningPacksKeepsTheTabAndItsScrollPosition) {
    open<PackListWin>();
    choose("itemBtn");
    grid()->scrollToPosition(0, 150);
    const int items = grid()->rowCount();
    openInfo(chest);
    choose("useBtn");
    // The tap before this one led to the choice of an amount; this one uses a single chest and
    // leaves 5 of 6.
    send("useBtn");
    EXPECT_EQ(wordsIn("haveDec"), "拥有5件");
    choose("btn_max");
    send("useBtn");
    EXPECT_FALSE(stackOf(chest));
    EXPECT_EQ(WindowBase::opened().size(), 1);
    EXPECT_EQ(grid()->rowCount(), items - 1);
    EXPECT_EQ(grid()->position().y, 150);
}

TEST_F(Bag, AUseCountsThoughAllWindowsCloseBeforeItsReply) {
    openInfo(chest);
    choose("useBtn");
    server.gateway.delay(Ms(500), "/player/useItem");
    // No wait follows the tap, because the windows have to be gone while the reply is still half a
    // second away.
    tapOn("useBtn");
    Popups::instance().clear();
    pass(1);
    comeToRest();
    EXPECT_EQ(stackOf(chest)->count, 5);
}

TEST_F(Bag, WhenItIsFullOnlyMoreRoomCanBeUsed) {
    open<PackListWin>();
    // One less than the stacks held, so the bag counts as full. Only the client's model is told.
    BackPackDataModel::capacity(stacks() - 1);
    for (const int item : {goldBar, renameCard}) {
        openInfo(item);
        send("useBtn");
        EXPECT_EQ(FloatText::shownText(), "背包不足");
        choose("win/closeBtn");
    }
    EXPECT_EQ(timesAsked("/player/useItem"), 0);
    openInfo(moreRoom);
    send("useBtn");
    // Ten more than the 260 the bag began with, so the limit lowered above has been replaced by
    // the reply.
    EXPECT_EQ(wordsIn("maxCount"), "/270");
}

TEST_F(Bag, ARefusedNameStaysAndAGoodOneReachesTheCity) {
    // The city has to be there before the windows open, since its lbl_name is read after they have
    // closed.
    showCity();
    openInfo(renameCard);
    choose("useBtn");
    const auto input = as<TextInput>(search::first("changeTxt"));
    for (const auto& [typed, refusal] :
         {std::pair(std::string(), "更改昵称不能为空！"), {me().nickname, "昵称已存在"}}) {
        input->text(typed);
        send("comfirmBtn");
        EXPECT_EQ(FloatText::shownText(), refusal);
        EXPECT_EQ(input->text(), typed);
    }
    input->text("新的名字");
    send("comfirmBtn");
    EXPECT_TRUE(WindowBase::opened().empty());
    EXPECT_FALSE(stackOf(renameCard));
    EXPECT_EQ(wordsIn("lbl_name"), "新的名字");
}

TEST_F(Bag, WhatIsNotHisOwnIsOnlyShown) {
    openItemInfo(unitOf(chest), false);
    settle();
    for (const char* part : {"useBtn", "sellBtn", "haveDec"}) EXPECT_FALSE(search::first(part)) << part;
    // A change to the bag while the window is open must leave it standing, with its okBtn still
    // there to tap.
    BackPackDataModel::update(make<BackpackChangeDto>());
    choose("okBtn");
    EXPECT_TRUE(WindowBase::opened().empty());
}

} // namespace
} // namespace zizod
