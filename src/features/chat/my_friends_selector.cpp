/*
 * Lets the player pick a friend to whisper to. build() sets up the list and has the friends'
 * record loaded, fill() runs as its callback, and pick() passes on only somebody who is online.
 */
#include "features/chat/my_friends_selector.h"

#include "features/chat/data/friends_data_model.h"
#include "features/chat/open_chat.h"
#include "shell/records/rows.h"
#include "ui/notice.h"

namespace zizod {

void MyFriendsSelector::build() {
    friends_ = {view->myList, {.gapY = 8, .across = Side::middle}, &FriendPlayerDto::id, [](auto& row, auto& player) {
                    row->update(player);
                }};
    friends_.onPick([this] { pick(); });
    view->myList->bars(Bars::always);
    view->myList->barOnLeft(true);
    FriendsDataModel::resetSns(Callback<>(scope(), [this] { fill(); }));
}

void MyFriendsSelector::fill() {
    auto players = present(FriendsDataModel::snsDto()->friends);
    // A stable partition keeps the holder's order within both groups, online and offline.
    std::ranges::stable_partition(players, [](const auto& player) { return isOnline(*player); });
    friends_.show(std::move(players));
}

void MyFriendsSelector::pick() {
    const Ref<FriendPlayerDto> player = friends_.selected();
    if (!player) return;
    if (!isOnline(*player)) return green("该好友不在线！");
    // Closed before whisperTo() looks for windows that cover the city.
    close();
    whisperTo(WhisperTargetData::toTalker(*player));
}

} // namespace zizod
