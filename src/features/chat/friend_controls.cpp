/*
 * Runs the two friend tabs of the chat, the list of friends and the list of applications, which
 * share a view and its header. Showing a tab binds its listeners to the `shown` scope, draws what
 * is held and asks for what is missing; the events of the data model then redraw it. The buttons
 * for all gifts send one request and pass the ids in the reply to the model, whose event brings
 * the new counts back to the screen.
 */
#include "features/chat/friend_controls.h"

#include "base/text.h"
#include "connector/actions/sns_action.h"
#include "connector/ask.h"
#include "controls/tap.h"
#include "features/chat/data/friends_data_model.h"
#include "shell/on.h"
#include "shell/records/game_info.h"
#include "ui/notice.h"

namespace zizod {
namespace {

constexpr Flow ROWS{.gapY = 5, .top = 5, .bottom = 5, .across = Side::middle};

// The reply lists the ids that the server has dealt with, which may be fewer than were asked for.
std::vector<std::string> idsIn(const ListDto& reply) {
    std::vector<std::string> ids;
    for (const Value& id : reply.items) ids.push_back(id.toText());
    return ids;
}

void takeFromAll() {
    const auto sns = FriendsDataModel::snsDto();
    // Missing friend data is treated like having no gifts. Both checks come before the request, so
    // a tap that can't succeed costs no call.
    if (!sns || sns->acceptFriends.empty()) return green("没有可领取的体力");
    if (FriendsDataModel::laveAccept() <= 0) return green("今日领取体力次数已达上限");
    ask(SnsAction::acceptStrengths(), "一键领取好友体力").apply([](ListDto& reply) {
        FriendsDataModel::accepted(idsIn(reply));
        if (!reply.items.empty()) green("成功领取体力");
    });
}

/// The head of both tabs, whose captions count friends and applications.
void showHeader(IChatControl::View& view, Scope& shown) {
    view.FriendsPanel->visible(true);
    view.myList->flow(ROWS);
    const auto count = [tabs = view.FriendsPanel->friendListTG] {
        tabs->friendListBtn->label(gettext("好友列表{0}/{1}", int(FriendsDataModel::getFriends().size()),
                                           GameInfo::config().MAX_FRIEND_COUNT_KEY));
        tabs->friendApplyBtn->label(gettext("好友申请({0})", int(FriendsDataModel::applyList().size())));
    };
    // The listeners stand before the requests below, so the events of the fetched data reach them.
    // Until then the captions count what is held.
    nowAndOn(shown,
             {FriendEvent::FRIEND_DATA, FriendEvent::NEW_FRIEND.name, FriendEvent::DELETE_A_FRIEND.name,
              FriendEvent::APPLICATIONS},
             count);
    FriendsDataModel::resetSns();
    FriendsDataModel::requestApplications();
}

} // namespace

FriendList::FriendList(View& view)
    : IChatControl(view),
      rows_(view.myList, ROWS, &FriendPlayerDto::id, [](auto& row, auto& player) { row->update(player); }) {
    tap(view.friendTips->fastPresentStrBtn, [this] { giveToAll(); });
    tap(view.friendTips->fastAssceptStrBtn, takeFromAll);
}

void FriendList::show(Scope& shown) {
    showHeader(view, shown);
    view.friendTips->visible(true);
    // Ends the list where the bar begins, so that no row lies under it.
    view.myList->height(view.friendTips->y() - view.myList->y());
    nowAndOn(shown, {FriendEvent::FRIEND_DATA, FriendEvent::NEW_FRIEND.name, FriendEvent::DELETE_A_FRIEND.name},
             [this] { showFriends(); });
    // These leave the order alone: no row moves away under the player's finger.
    for (const auto name : {FriendEvent::STRENGTH_FROM_MY_FRIEND, FriendEvent::MY_FRIEND_CHANGE_ON_LINE})
        on(shown, name, [this](const Ref<FriendPlayerDto>& player) { rows_.update(player); });
    on(shown, FriendEvent::RECIPROCAL_STRENGTH, [this] { showGifts(); });
}

void FriendList::showFriends() {
    rows_.show(FriendsDataModel::getFriends());
    // The hint waits for the data, so a list that is still loading isn't called empty.
    explain(FriendsDataModel::snsDto() && rows_.records().empty(), "还没有好友，去认识几位新朋友吧");
    showGifts();
}

void FriendList::showGifts() {
    const auto bar = view.friendTips;
    bar->giveTxt->text(gettext("{0}/{1}", FriendsDataModel::lavePresent(), MAX_STAMINA));
    bar->TakeinTxt->text(gettext("{0}/{1}", FriendsDataModel::laveAccept(), MAX_STAMINA));
    // Only the lack of friends disables these. Used up counts are explained by a notice on the
    // tap.
    for (const auto& button : {bar->fastPresentStrBtn, bar->fastAssceptStrBtn})
        button->isEnabled(!rows_.records().empty());
    // The buttons in the rows depend on the same gifts.
    rows_.refresh();
}

// Goes through the rows in the order shown and skips friends who have had their gift today. With
// two gifts left and A already served, A, B, C, D gives B and C. With none left no id is picked,
// and the red notice appears.
void FriendList::giveToAll() {
    std::vector<std::string> ids;
    for (const auto& player : rows_.records())
        if (std::ssize(ids) < FriendsDataModel::lavePresent() && !FriendsDataModel::gaveTo(player->id))
            ids.push_back(player->id);
    if (ids.empty()) return red("没有可赠送的好友");
    ask(SnsAction::presentStrengths(join(ids, ",")), "一键赠送体力").apply([](ListDto& reply) {
        FriendsDataModel::presented(idsIn(reply));
        if (!reply.items.empty()) green("成功赠送体力");
    });
}

// The rows get no update function, because `FriendApplayPanel` fills itself in its constructor.
FriendApplyControl::FriendApplyControl(View& view)
    : IChatControl(view), rows_(view.myList, ROWS, &InviteDto::inviterId, {}) {}

void FriendApplyControl::show(Scope& shown) {
    showHeader(view, shown);
    nowAndOn(shown, {FriendEvent::APPLICATIONS}, [this] { showApplications(); });
}

void FriendApplyControl::showApplications() {
    // Who applies again may have another name or level by then.
    rows_.clear();
    rows_.show(FriendsDataModel::applyList());
    // Pushed applications can be held before the fetch, so an empty list means something only
    // after it.
    explain(FriendsDataModel::haveApplyData() && rows_.records().empty(), "没有新的好友申请");
}

} // namespace zizod
