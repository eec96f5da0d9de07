/*
 * Lists the windows of the shop in the states worth looking at, and lets the random player loose
 * on the same lines. The functions above the table prepare what a single call can't: a result with
 * chosen cards, or a ware from a store that has arrived. The statements of a line run in the order
 * written, with pauses where a picture should show the end of an animation.
 */
#include "features/random_player.h"

#include "features/shop/data/limit_store_data.h"
#include "features/shop/draws/lottery_detail_win.h"
#include "features/shop/draws/lottery_result_win.h"
#include "features/shop/draws/lottery_win.h"
#include "features/shop/draws/new_pet_show_panel.h"
#include "features/shop/open_shop.h"
#include "features/shop/selling_kit.h"
#include "features/shop/stores/limit_buy_win.h"
#include "features/shop/stores/limit_notify_panel.h"
#include "features/shop/stores/limit_store_win.h"
#include "features/shop/top_up/store_win.h"
#include "practice/world.h"

namespace zizod {
namespace {

using practice::World;

constexpr auto MERCHANTS_WORDS = "我的占卜从来没有出错，你需要的东西就在我店里，我只会停留一会，我~等着你来。";

Ref<PetDto> hero(int id) { return as<PetDto>(World::get().unit(id, 1)); }

void showResult(PlayerFixture& game, Draw draw, std::initializer_list<int> things) {
    DrawResult result{draw, {}};
    // The ids become cards in this order. The five seconds below let them be dealt before the
    // screen is examined.
    for (const int id : things) result.units.push_back({World::get().unit(id, 3)});
    game.open<LotteryResultWin>(result);
    game.pass(5);
}

// The stores are fetched anew and waited for, because both the store and its first ware are used
// without asking whether they exist.
void showFirstWare(PlayerFixture& game) {
    LimitStoreData::reset();
    game.comeToRest();
    constexpr int group = OccultStoreDto::StoreGroup_Rival;
    openWindow<LimitBuyWin>(group, LimitStoreData::waresOf(*LimitStoreData::getByType(group)).front());
}

// A test is named after its class, so further lines of the same class need `named` to stay
// distinct. The kit is installed before the shop opens, so that there are products to show; the
// last line opens the shop for a new player without installing one.
const ScreenTable screens = {
    SCREEN(LotteryWin, openDraws()),
    SCREEN(LotteryWin, openDraws(DrawPool::runes)).named("runes"),
    SCREEN(LotteryWin, openDraws(DrawPool::activity)).named("activity"),
    WINDOW(LotteryDetailWin, DrawPool::heroes),
    SCREEN(LotteryResultWin, showResult(game, {DrawPool::runes, true},
                                        {50101, 42021, 31001, 40014, 42022, 50201, 41999, 40008, 42004, 31003})),
    SCREEN(LotteryResultWin, showResult(game, {}, {31001})).named("single"),
    SCREEN(NewPetShowPanel, revealHero(hero(11003)), game.settle(), game.pass(4)),
    SCREEN(NewPetShowPanel, revealHero(hero(11020), false), game.settle(), game.pass(2)).named("ofAnOwnedHero"),
    SCREEN(LimitStoreWin, openLimitedStores(OccultStoreDto::StoreGroup_Expedition)),
    SCREEN(LimitStoreWin, openLimitedStores()).named("closed"),
    SCREEN(LimitStoreWin, openLimitedStores(OccultStoreDto::StoreGroup_Discount)).named("discount"),
    SCREEN(LimitBuyWin, showFirstWare(game)),
    SCREEN(LimitNotifyPanel, announceMerchant(MERCHANTS_WORDS, "神秘商人", OCCULT_ICON), game.pass(3)).withoutWayOut(),
    SCREEN(StoreWin, SellingKit::install(), openShop()),
    SCREEN(StoreWin, openVip()).named("vip"),
    SCREEN(StoreWin, openShop()).playedBy("novice").named("withoutProducts"),
};
// Has to stand below the table: objects in one source file are constructed from top to bottom, and
// he reads the table's lines at once.
const RandomPlayer randomPlayer(screens);

} // namespace
} // namespace zizod
