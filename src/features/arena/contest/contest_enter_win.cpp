/*
 * Counts down beside two buttons; the end of the countdown and the enter button both lead to
 * enter(), while giving up asks first.
 */
#include "features/arena/contest/contest_enter_win.h"

#include "controls/tap.h"
#include "controls/way_out.h"
#include "features/arena/contest/contest_exit.h"
#include "features/arena/open_arena.h"
#include "ui/scenes.h"

namespace zizod {

void ContestEnterWin::openContestEnter(int seconds) {
    if (!openedWindow<ContestEnterWin>()) openWindow<ContestEnterWin>(seconds);
}

void ContestEnterWin::build() {
    tap(view->btn_enter, [this] { enter(); });
    wayOut(view->btn_giveUp, [this] { ContestExit::offerToResign(scope(), [this] { close(); }); });
    countdown_.start(
        scope(), time_, [this](int left) { view->lbl_time->text(left); }, [this] { enter(); });
}

void ContestEnterWin::enter() {
    close();
    // The battle scene is up but its battle hasn't begun, so going to the bracket now would pull
    // the player out of his match.
    const bool matchBegins = Scenes::sceneName() == Scenes::BATTLE && !Scenes::inBattle();
    if (matchBegins) return;
    Scenes::callAway();
    gotoContest();
}

} // namespace zizod
