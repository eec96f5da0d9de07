#include "features/random_player.h"

#include "features/items/bag/change_name_win.h"
#include "features/items/bag/item_com_from_win.h"
#include "features/items/bag/pack_list_win.h"
#include "features/items/bag/rune_together_win.h"
#include "features/items/bag/sell_win.h"
#include "features/items/bag/use_more_item_win.h"
#include "features/items/bag/zizod_pack_item_info_win.h"
#include "features/items/bag_fixture.h"

namespace zizod {
namespace {

/// The random player may have used the stack up.
Ref<PackUnitDto> heldOrNot(int staticId) { return stackOf(staticId) ? stackOf(staticId) : unitOf(staticId); }

const ScreenTable screens = {
    WINDOW(PackListWin),
    WINDOW(PackListWin).named("NewPlayer").playedBy("ann"),
    WINDOW(ZizodPackItemInfoWin, heldOrNot(31006), true),
    WINDOW(ZizodPackItemInfoWin, unitOf(50906), false).named("Rune"),
    WINDOW(SellWin, heldOrNot(40014)),
    WINDOW(UseMoreItemWin, heldOrNot(43001)),
    WINDOW(ChangeNameWin, heldOrNot(40015)),
    WINDOW(ItemComFromWin, unitOf(31040)),
    WINDOW(ItemComFromWin, unitOf(40014)).named("Locked").playedBy("ann"),
    WINDOW(RuneTogetherWin, unitOf<PackRuneDto>(50906), firstHero(), 5),
    WINDOW(RuneTogetherWin, unitOf<PackRuneDto>(50101), nullptr, -1).named("Sources"),
};
const RandomPlayer randomPlayer(screens);

} // namespace
} // namespace zizod
