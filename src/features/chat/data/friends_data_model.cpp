/*
 * Holds the session's friend data and applications and keeps them in step with what is fetched,
 * what the server answers and what it pushes. The two parts are fetched separately and a push can
 * come before either, so the methods have to cope with a missing `sns`. Getters read this one
 * state, and screens learn of changes by events. A change that can affect the red dot goes through
 * `changed`, which settles the dot before it posts.
 */
#include "features/chat/data/friends_data_model.h"

#include "base/text.h"
#include "connector/actions/sns_action.h"
#include "features/chat/data/recent_partners.h"
#include "game/data/fetched.h"
#include "game/data/red_dots.h"
#include "shell/on.h"
#include "shell/records/game_info.h"
#include "shell/records/rows.h"

#include <algorithm>

namespace zizod {

bool isOnline(const FriendPlayerDto& player) { return toNumber(player.lastLoginTime) <= 0; }

FriendsDataModel::State& FriendsDataModel::own() { return Session::get<State>(); }

// If the last application is answered before the friend data has come, nothing is held, but the
// third test fails too and the dot stays as it was.
template<class... Event> void FriendsDataModel::changed(Event&&... event) {
    // Until both are fetched only the server knows whether more waits.
    if (haveUnclaimedStrength() || haveUnreadApply() || (own().sns && own().applicationsFetched)) seen();
    post(std::forward<Event>(event)...);
}

// Unlike `changed`, this can clear the dot while either part is still missing.
void FriendsDataModel::seen() { RedDots::set(LabelDto::LabelEnum_Chat, haveUnclaimedStrength() || haveUnreadApply()); }

void FriendsDataModel::keep(Ref<SnsDto> sns) {
    own().sns = std::move(sns);
    changed(FriendEvent::FRIEND_DATA);
}

// The held applications stay listed until `onInviteListCallBack` replaces them. Only the flag
// makes the next request fetch.
void FriendsDataModel::forget() {
    own().sns = nullptr;
    own().applicationsFetched = false;
}

void FriendsDataModel::resetSns(Callback<> done, bool reset, const std::string& loadingText) {
    // The local name hides the method inside the lambda, so the call has to be qualified.
    const auto keep = [](const Ref<SnsDto>& reply) { FriendsDataModel::keep(reply); };
    fetchOnce(own().sns && !reset, SnsAction::snsDto(), loadingText, keep, std::move(done));
}

void FriendsDataModel::requestApplications(Callback<> done) {
    const auto keep = [](const Ref<ListDto>& reply) { onInviteListCallBack(*reply); };
    fetchOnce(own().applicationsFetched, SnsAction::inviteList(), "请求对我申请好友列表", keep, std::move(done));
}

std::vector<Ref<FriendPlayerDto>> FriendsDataModel::getFriends() {
    if (!own().sns) return {};
    // `auto` makes a copy, so sorting leaves the held order alone.
    auto friends = present(own().sns->friends);
    std::ranges::stable_sort(friends, {}, [](const auto& player) {
        // False sorts before true. An offline friend with a waiting gift gets (false, 600000) and
        // precedes an online one without, (true, 0), who precedes one seen a minute ago, (true,
        // 60000). Equal keys keep the held order.
        return std::pair(!giftWaitsFrom(player->id), isOnline(*player) ? 0 : toNumber(player->lastLoginTime));
    });
    return friends;
}

std::vector<Ref<FriendPlayerDto>> FriendsDataModel::getOnlineFriends() {
    auto friends = getFriends();
    std::erase_if(friends, [](const auto& player) { return !isOnline(*player); });
    return friends;
}

// False while nothing is held, so a caller such as `accept` then goes on to ask the server.
bool FriendsDataModel::isFullFriends() {
    return own().sns && std::ssize(present(own().sns->friends)) >= GameInfo::config().MAX_FRIEND_COUNT_KEY;
}

bool FriendsDataModel::gaveTo(const std::string& id) {
    return own().sns && std::ranges::count(own().sns->presentFriends, id) > 0;
}

bool FriendsDataModel::giftWaitsFrom(const std::string& id) {
    return own().sns && std::ranges::count(own().sns->acceptFriends, id) > 0;
}

bool FriendsDataModel::haveUnclaimedStrength() {
    return own().sns && own().sns->laveAccept > 0 && !own().sns->acceptFriends.empty();
}

Ref<FriendPlayerDto> FriendsDataModel::find(const std::string& id) {
    return own().sns ? firstWith(own().sns->friends, &FriendPlayerDto::id, id) : nullptr;
}

void FriendsDataModel::presented(const std::vector<std::string>& ids) {
    if (!own().sns) return;
    // Taking an unsigned size from an int directly would be unsigned arithmetic, where 2 - 3 wraps
    // to a huge number. In double it is -1.
    own().sns->lavePresent = toWhole(double(own().sns->lavePresent) - ids.size());
    for (const auto& id : ids) own().sns->presentFriends.push_back(id);
    // Giving changes neither the waiting gifts nor the applications, so the red dot needs no look.
    post(FriendEvent::RECIPROCAL_STRENGTH);
}

void FriendsDataModel::accepted(const std::vector<std::string>& ids) {
    if (!own().sns) return;
    own().sns->laveAccept = toWhole(double(own().sns->laveAccept) - ids.size());
    for (const auto& id : ids) std::erase(own().sns->acceptFriends, id);
    // Once `laveAccept` is down to 0, gifts that still wait no longer count for the dot.
    changed(FriendEvent::RECIPROCAL_STRENGTH);
}

// Replaces whatever was pushed before and keeps the first application of each inviter. The flag
// has to be set before `changed`, which otherwise wouldn't clear the dot for an empty list.
void FriendsDataModel::onInviteListCallBack(const ListDto& reply) {
    own().applicationsFetched = true;
    own().applications.clear();
    for (const auto& application : reply.itemsOf<InviteDto>())
        if (!firstWith(own().applications, &InviteDto::inviterId, application->inviterId))
            own().applications.push_back(application);
    changed(FriendEvent::APPLICATIONS);
}

// Posts only if something was held, so it may be called for an id that never applied, as
// `newFriend` does.
void FriendsDataModel::removeApply(const std::string& inviterId) {
    if (std::erase_if(own().applications, [&](const auto& held) { return held->inviterId == inviterId; }))
        changed(FriendEvent::APPLICATIONS);
}

// One application is held for each inviter, because the rows on the screen are keyed by his id.
void FriendsDataModel::newApply(const Ref<InviteDto>& application) {
    if (!firstWith(own().applications, &InviteDto::inviterId, application->inviterId))
        own().applications.push_back(application);
    changed(FriendEvent::APPLICATIONS);
}

void FriendsDataModel::newFriend(const Ref<FriendPlayerDto>& player) {
    if (!player) return;
    // Both may have applied, and one answer settles both.
    removeApply(player->id);
    // Without the friend data there is no list to add to; the fetch will bring it.
    if (!own().sns) return;
    if (!replaceBy(&FriendPlayerDto::id, own().sns->friends, player)) own().sns->friends.push_back(player);
    post(FriendEvent::NEW_FRIEND, player);
}

// The friend's waiting gift goes with him, so the dot may go out as well. The event is posted even
// when no friend data is held.
void FriendsDataModel::removeFriendByID(const std::string& id) {
    if (own().sns) {
        std::erase(own().sns->acceptFriends, id);
        std::erase_if(own().sns->friends, [&id](const auto& player) { return player && player->id == id; });
    }
    changed(FriendEvent::DELETE_A_FRIEND, id);
}

void FriendsDataModel::presentStrength(const Ref<FriendPlayerDto>& giver) {
    if (!giver) return;
    // The gift can't be recorded yet, so the dot is lit by hand. `changed` won't put it out while
    // `sns` is missing.
    if (!own().sns) RedDots::set(LabelDto::LabelEnum_Chat, true);
    // A gift is recorded only if the giver is in the list, where his fresh record replaces the old
    // one.
    if (own().sns && replaceBy(&FriendPlayerDto::id, own().sns->friends, giver))
        own().sns->acceptFriends.push_back(giver->id);
    changed(FriendEvent::STRENGTH_FROM_MY_FRIEND, giver);
}

// A friend who leaves gets "1", the smallest whole number that `isOnline` takes for offline. He
// therefore sorts right behind those online, and `lastSeenText` shows one minute. The held record
// itself is changed before the event passes it on.
void FriendsDataModel::friendOnLine(const FriendStatusNotify& push) {
    const auto player = find(push.friendId);
    if (!player) return;
    // The field holds the milliseconds since the friend was last seen, and "0" for one who is online.
    player->lastLoginTime = std::to_string(push.friendStatus == FriendStatusNotify::FriendStatus_Logon ? 0 : 1);
    post(FriendEvent::MY_FRIEND_CHANGE_ON_LINE, player);
}

// No event is posted, so a row on the screen shows the new grade when it is next updated.
void FriendsDataModel::updateFriendGrade(const FriendUpgradeNotify& push) {
    if (const auto player = find(push.id)) player->grade = push.grade;
}

void FriendsDataModel::myFriendChangeFashion(const ChangeFashionNotify& push) {
    // The recent partners are kept apart from the friend data, so they are updated even if that
    // isn't held.
    RecentPartners::changeFashion(push.friendId, push.inUseFashionId);
    if (const auto player = find(push.friendId)) player->roleId = push.inUseFashionId;
}

} // namespace zizod
