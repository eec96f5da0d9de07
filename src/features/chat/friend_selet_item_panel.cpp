/*
 * Fills a friend's row, calling `updata` from the constructor so that a new row is complete at
 * once. The membership is set only there.
 */
#include "features/chat/friend_selet_item_panel.h"

#include "controls/button_sprite.h"
#include "features/chat/data/friends_data_model.h"
#include "ui/icons/zelt_vip_panel.h"

namespace zizod {

FriendSeletItemPanel::FriendSeletItemPanel(const Ref<FriendPlayerDto>& player) {
    playericonPoint->add(head_);
    ZeltVipPanel::getSelf(nickname, player->battleMemberDto);
    updata(player);
}

void FriendSeletItemPanel::updata(const Ref<FriendPlayerDto>& player) {
    head_->data(player);
    nickname->text(player->nickname);
    lvTxt->text("LV." + std::to_string(player->grade));
    // Null takes the grey filter off again when the friend comes online.
    filter(isOnline(*player) ? nullptr : ButtonSprite::createDisableFilter());
}

} // namespace zizod
