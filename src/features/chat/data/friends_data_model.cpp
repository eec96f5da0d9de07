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

FriendsDataModel& FriendsDataModel::instance() { return Session::get<FriendsDataModel>(); }

template<class... Event> void FriendsDataModel::changed(Event&&... event) {
    // Until both are fetched only the server knows whether more waits.
    if (haveUnclaimedStrength() || haveUnreadApply() || (sns_ && applicationsFetched_)) seen();
    post(std::forward<Event>(event)...);
}

void FriendsDataModel::seen() { RedDots::set(LabelDto::LabelEnum_Chat, haveUnclaimedStrength() || haveUnreadApply()); }

void FriendsDataModel::keep(Ref<SnsDto> sns) {
    sns_ = std::move(sns);
    changed(FriendEvent::FRIEND_DATA);
}

void FriendsDataModel::forget() {
    sns_ = nullptr;
    applicationsFetched_ = false;
}

void FriendsDataModel::resetSns(Callback<> done, bool reset) {
    const auto keep = [](const Ref<SnsDto>& reply) { instance().keep(reply); };
    fetchOnce(instance().sns_ && !reset, SnsAction::snsDto(), "获取社交", keep, std::move(done));
}

void FriendsDataModel::requestApplications(Callback<> done) {
    const auto keep = [](const Ref<ListDto>& reply) { instance().onInviteListCallBack(*reply); };
    fetchOnce(instance().applicationsFetched_, SnsAction::inviteList(), "请求对我申请好友列表", keep, std::move(done));
}

std::vector<Ref<FriendPlayerDto>> FriendsDataModel::getFriends() const {
    if (!sns_) return {};
    auto friends = present(sns_->friends);
    std::ranges::stable_sort(friends, {}, [this](const auto& player) {
        return std::pair(!giftWaitsFrom(player->id), isOnline(*player) ? 0 : toNumber(player->lastLoginTime));
    });
    return friends;
}

std::vector<Ref<FriendPlayerDto>> FriendsDataModel::getOnlineFriends() const {
    auto friends = getFriends();
    std::erase_if(friends, [](const auto& player) { return !isOnline(*player); });
    return friends;
}

bool FriendsDataModel::isFullFriends() const {
    return sns_ && std::ssize(present(sns_->friends)) >= GameInfo::config().MAX_FRIEND_COUNT_KEY;
}

bool FriendsDataModel::gaveTo(const std::string& id) const {
    return sns_ && std::ranges::count(sns_->presentFriends, id) > 0;
}

bool FriendsDataModel::giftWaitsFrom(const std::string& id) const {
    return sns_ && std::ranges::count(sns_->acceptFriends, id) > 0;
}

bool FriendsDataModel::haveUnclaimedStrength() const {
    return sns_ && sns_->laveAccept > 0 && !sns_->acceptFriends.empty();
}

Ref<FriendPlayerDto> FriendsDataModel::find(const std::string& id) const {
    return sns_ ? firstWith(sns_->friends, &FriendPlayerDto::id, id) : nullptr;
}

void FriendsDataModel::presented(const std::vector<std::string>& ids) {
    if (!sns_) return;
    sns_->lavePresent = toWhole(double(sns_->lavePresent) - ids.size());
    for (const auto& id : ids) sns_->presentFriends.push_back(id);
    post(FriendEvent::RECIPROCAL_STRENGTH);
}

void FriendsDataModel::accepted(const std::vector<std::string>& ids) {
    if (!sns_) return;
    sns_->laveAccept = toWhole(double(sns_->laveAccept) - ids.size());
    for (const auto& id : ids) std::erase(sns_->acceptFriends, id);
    changed(FriendEvent::RECIPROCAL_STRENGTH);
}

void FriendsDataModel::onInviteListCallBack(const ListDto& reply) {
    applicationsFetched_ = true;
    applications_.clear();
    for (const auto& application : reply.itemsOf<InviteDto>())
        if (!firstWith(applications_, &InviteDto::inviterId, application->inviterId))
            applications_.push_back(application);
    changed(FriendEvent::APPLICATIONS);
}

void FriendsDataModel::removeApply(const std::string& inviterId) {
    if (std::erase_if(applications_, [&](const auto& held) { return held->inviterId == inviterId; }))
        changed(FriendEvent::APPLICATIONS);
}

void FriendsDataModel::newApply(const Ref<InviteDto>& application) {
    if (!firstWith(applications_, &InviteDto::inviterId, application->inviterId)) applications_.push_back(application);
    changed(FriendEvent::APPLICATIONS);
}

void FriendsDataModel::newFriend(const Ref<FriendPlayerDto>& player) {
    if (!player) return;
    // Both may have applied, and one answer settles both.
    removeApply(player->id);
    if (!sns_) return;
    if (!replaceBy(&FriendPlayerDto::id, sns_->friends, player)) sns_->friends.push_back(player);
    post(FriendEvent::NEW_FRIEND, player);
}

void FriendsDataModel::removeFriendByID(const std::string& id) {
    if (sns_) {
        std::erase(sns_->acceptFriends, id);
        std::erase_if(sns_->friends, [&id](const auto& player) { return player && player->id == id; });
    }
    changed(FriendEvent::DELETE_A_FRIEND, id);
}

void FriendsDataModel::presentStrength(const Ref<FriendPlayerDto>& giver) {
    if (!giver) return;
    if (!sns_) RedDots::set(LabelDto::LabelEnum_Chat, true);
    if (sns_ && replaceBy(&FriendPlayerDto::id, sns_->friends, giver)) sns_->acceptFriends.push_back(giver->id);
    changed(FriendEvent::STRENGTH_FROM_MY_FRIEND, giver);
}

void FriendsDataModel::friendOnLine(const FriendStatusNotify& push) {
    const auto player = find(push.friendId);
    if (!player) return;
    // The field holds the milliseconds since the friend was last seen, and "0" for one who is online.
    player->lastLoginTime = std::to_string(push.friendStatus == FriendStatusNotify::FriendStatus_Logon ? 0 : 1);
    post(FriendEvent::MY_FRIEND_CHANGE_ON_LINE, player);
}

void FriendsDataModel::updateFriendGrade(const FriendUpgradeNotify& push) {
    if (const auto player = find(push.id)) player->grade = push.grade;
}

void FriendsDataModel::myFriendChangeFashion(const ChangeFashionNotify& push) {
    RecentPartners::changeFashion(push.friendId, push.inUseFashionId);
    if (const auto player = find(push.friendId)) player->roleId = push.inUseFashionId;
}

} // namespace zizod
