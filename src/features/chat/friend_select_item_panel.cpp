/*
 * Fills a row with a friend's head, name, level and membership. The constructor sets up the head
 * and the membership once, then calls `update`, which can be repeated for a changed record.
 */
#include "features/chat/friend_select_item_panel.h"

#include "controls/button_looks.h"
#include "features/chat/data/friends_data_model.h"
#include "ui/icons/zelt_vip_panel.h"

namespace zizod {

FriendSelectItemPanel::FriendSelectItemPanel(const Ref<FriendPlayerDto>& player) {
    playericonPoint->add(head_);
    ZeltVipPanel::getSelf(*this, nickname, player->battleMemberDto);
    update(player);
}

void FriendSelectItemPanel::update(const Ref<FriendPlayerDto>& player) {
    head_->data(player);
    nickname->text(player->nickname);
    lvTxt->text("LV." + std::to_string(player->grade));
    showGrey(*this, !isOnline(*player));
}

} // namespace zizod
