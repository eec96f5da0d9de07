/*
 * Puts the shared windows, with sample arguments, into a ScreenTable and hands that to a
 * RandomPlayer.
 */
#include "features/random_player.h"

#include "controls/tap.h"
#include "display/quad.h"
#include "features/common/paging_list.h"
#include "features/common/strength_add_win.h"
#include "features/common/title_match_help_win.h"

namespace zizod {
namespace {

// Tapping the card posts PAGING_CLOSE, which closes a PagingWin; its row below is declared
// withoutWayOut.
Ref<DisplayObject> closingCard(int) {
    const auto card = make<Quad>(636, 740, 0x405080);
    tap(card, [] { post(PagingList::PAGING_CLOSE); });
    return card;
}

const ScreenTable screens = {
    SCREEN(TitleMatchHelpWin, TitleMatchHelpWin::openHelp()),
    SCREEN(TitleMatchHelpWin, TitleMatchHelpWin::openHelp("签到", "每天一次。")).named("Short"),
    WINDOW(StrengthAddWin),
    WINDOW(PagingWin, 3, List::View(closingCard), 1).withoutWayOut(),
};
const RandomPlayer randomPlayer(screens);

} // namespace
} // namespace zizod
