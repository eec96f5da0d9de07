/*
 * Takes a new nickname and spends the rename card on it. The button and the enter key both lead to
 * rename(), which sends the text through useStack(); the reply is recorded and posted before the
 * window may close.
 */
#include "features/items/bag/change_name_win.h"

#include "controls/tap.h"
#include "controls/tap_at_enter.h"
#include "features/common/typing.h"
#include "features/items/bag/stacks.h"
#include "game/data/pack_list_event.h"
#include "shell/gettext.h"
#include "shell/on.h"
#include "shell/records/player_info.h"
#include "ui/icon.h"

namespace zizod {

void ChangeNameWin::build() {
    showIcon(view->icon, card_, {.number = false, .name = false});
    view->changeTxt->text("");
    view->changeTxt->prompt(gettext("请输入您的名字"));
    tap(view->comfirmBtn, [this] { rename(); });
    tapAtEnter(view->changeTxt, view->comfirmBtn);
}

void ChangeNameWin::rename() {
    // This step captures the card instead of the window, as it is not tied to the window's scope.
    useStack(card_, {{"nickname", view->changeTxt->text()}}, "使用更名卡")
        .apply([card = card_](ItemLogicResult& reply) {
            if (const auto renamed = as<ItemLogicResult_3>(reply)) PlayerInfo::rename(renamed->newNickName);
            post(PackListEvent::CHANGE_NAME_SUCCESS, PackAction{card, &reply});
        })
        .apply(scope(), unlessTypedSince(*view->changeTxt, [this] { close(); }));
}

} // namespace zizod
