/*
 * Lists the online friends a player may invite and sends the invitations through the callback it
 * is given. Opening takes two steps, the ids already invited and then the refreshed friends, and
 * the window works with both as they were at that moment. Afterwards only invited_ grows, when the
 * sender calls back. The window closes by itself when somebody joins the room.
 */
#include "features/arena/room/pk_friend_invite_win.h"

#include "connector/actions/pvp_qualifying_action.h"
#include "connector/ask.h"
#include "controls/zizod_button.h"
#include "features/arena/data/pvp_events.h"
#include "features/arena/room/duellist_row.h"
#include "features/chat/data/friends_data_model.h"
#include "shell/gettext.h"
#include "shell/on.h"
#include "shell/records/player_info.h"
#include "ui/scenes.h"

namespace zizod {

void PkFriendInviteWin::openPkFriend(SendInvitation send, int limitLevel, int limitVip) {
    ask(PvpQualifyingAction::sendInviteDto(), "所有发出的邀请").then(Scenes::stay(), [=](ListDto& sent) {
        std::set<std::string> invited;
        for (const Value& id : sent.items) invited.insert(id.toText());
        const auto open = [=] {
            // The sender may have gone during the two requests, or another call may have opened
            // the window meanwhile.
            if (!send.active() || openedWindow<PkFriendInviteWin>()) return;
            auto friends = FriendsDataModel::getOnlineFriends();
            std::erase_if(friends, [=](auto& one) { return one->grade < limitLevel; });
            // Below the VIP limit the player still gets the window, but with an empty list, so the
            // text for no friends shows.
            openWindow<PkFriendInviteWin>(send, PlayerInfo::vipLevel() < limitVip ? Friends() : friends, invited);
        };
        FriendsDataModel::resetSns(Callback<>(Scenes::stay(), open));
    });
}

PkFriendInviteWin::PkFriendInviteWin(SendInvitation send, Friends friends, std::set<std::string> invited)
    : send_(std::move(send)), friends_(std::move(friends)), invited_(std::move(invited)) {
    on(scope(), PvpEvents::BATTLE_ROOM_CHANGE, [this](const auto& change) {
        if (change->type == BattleRoomNotify::NotifyType_Join) close();
    });
}

void PkFriendInviteWin::build() {
    list_ = {view->itemList, duellistFlow, &FriendPlayerDto::id,
             [this](auto& row, auto& player) { fillRow(*row, *player); }};
    view->tabGroup->toggleGroup->addEventListener(scope(), "change", [this] { showTab(); });
    showTab();
}

void PkFriendInviteWin::showTab() {
    // The server knows of no players nearby.
    const bool nearby = view->tabGroup->toggleGroup->selectedIndex() == 1;
    list_.show(nearby ? Friends() : friends_);
    view->emptyTxt->visible(nearby || friends_.empty());
    view->emptyTxt->text(gettext(nearby ? "附近没有玩家" : "没有可以邀请的在线好友"));
}

void PkFriendInviteWin::fillRow(Row& row, const FriendPlayerDto& player) {
    showRowHead(*row.roleContainer, player.roleId);
    showDuellist(row, player, player.nickname);
    row.lbl_send->visible(invited_.contains(player.id));
    row.btn_invite->visible(!invited_.contains(player.id));
    tap(row.btn_invite, [this, id = player.id] {
        // The id goes in before the refresh, since fillRow() reads invited_ to swap the button for
        // the sent label.
        send_(id, Callback<>(scope(), [this, id] {
                  invited_.insert(id);
                  list_.refresh();
              }));
    });
}

} // namespace zizod
