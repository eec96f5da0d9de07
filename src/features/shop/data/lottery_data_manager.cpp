#include "features/shop/data/lottery_data_manager.h"

#include "base/text.h"
#include "game/data/back_pack_data_model.h"
#include "shell/records/game_info.h"

namespace zizod {

namespace {

/// The ticket's item id is the second field of a draw's price.
bool ticketHeld(const std::string& price) {
    const auto fields = split(price, ':');
    return fields.size() > 1 && BackPackDataModel::instance().getItemNum(toWhole(fields[1])) > 0;
}

} // namespace

bool LotteryDataManager::showTip() {
    return ticketHeld(GameInfo::config().ITEM_BUY_HIGH_PET) || ticketHeld(GameInfo::config().ITEM_BUY_LOW_PET);
}

} // namespace zizod
