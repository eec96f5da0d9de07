/*
 * Asks for a nickname and sends that player a friend request. The Enter key is tied to the add
 * button, so both ways run the checks in `apply`.
 */
#include "features/chat/add_friend_win.h"

#include "connector/actions/sns_action.h"
#include "connector/ask.h"
#include "controls/tap.h"
#include "controls/tap_at_enter.h"
#include "features/common/typing.h"
#include "shell/records/player_info.h"
#include "ui/notice.h"

namespace zizod {

void AddFriendWin::build() {
    name("addFriend");
    view->inputTxt->text("");
    view->inputTxt->prompt(gettext("请输入好友昵称"));
    tap(view->addBtn, [this] { apply(); });
    tapAtEnter(view->inputTxt, view->addBtn);
}

void AddFriendWin::apply() {
    const std::string nickname = view->inputTxt->text();
    if (nickname.empty()) return red("请输入好友昵称");
    if (nickname == PlayerInfo::playerDto()->nickname) return red("不能添加自己为好友");
    // The notice isn't bound to the window and can appear after it has gone. Closing is bound to
    // the window's scope.
    ask(SnsAction::sendInviteFriend(nickname))
        .apply([] { green("邀请成功"); })
        .apply(scope(), unlessTypedSince(*view->inputTxt, [this] { close(); }));
}

} // namespace zizod
