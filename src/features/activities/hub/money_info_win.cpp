/*
 * Reads the held amounts anew at each notice; stamina has an event of its own, so its text is left
 * alone when gold or diamonds change, and the other way round.
 */
#include "features/activities/hub/money_info_win.h"

#include "game/price.h"
#include "messages/backpack.h"
#include "shell/on.h"
#include "shell/records/player_info.h"

namespace zizod {

MoneyInfoWin::MoneyInfoWin() {
    add(ui);
    nowAndOn(scope(), {PlayerInfo::WEALTH_NOTIFY}, [this] {
        ui->moneyTxt->text(held(ZizodItemDto::VirtualItem_Money));
        ui->pointTxt->text(held(ZizodItemDto::VirtualItem_Point));
    });
    nowAndOn(scope(), {PlayerInfo::STRENGTH_NOTIFY},
             [this] { ui->powerTxt->text(held(ZizodItemDto::VirtualItem_Strength)); });
}

} // namespace zizod
