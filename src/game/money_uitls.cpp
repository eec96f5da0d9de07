/*
 * Compares an amount with what the player holds and, on a shortage, asks whether to get more. A
 * yes only posts a `TransferEvent`; opening the window is left to whoever listens.
 */
#include "game/money_uitls.h"

#include "game/data/transfer_event.h"
#include "game/price.h"
#include "shell/gettext.h"
#include "shell/on.h"
#include "ui/tip_win.h"

namespace zizod {

// The result is false even if the player then agrees, so the caller must drop its action.
bool MoneyUitls::moneyEnough(int amount) {
    if (affordable(gold(amount))) return true;
    TipWin::confirm(gettext("金币不足，是否进行炼金？"), gotoAlchemy);
    return false;
}

bool MoneyUitls::pointEnough(int amount) {
    if (affordable(diamonds(amount))) return true;
    TipWin::confirm(gettext("钻石不足，是否进行充值？"), gotoCharge);
    return false;
}

void MoneyUitls::gotoAlchemy() { post(TransferEvent(TransferEvent::GO_TO_ALCHEMY)); }

void MoneyUitls::gotoCharge() { post(TransferEvent(TransferEvent::GO_TO_STORE)); }

} // namespace zizod
