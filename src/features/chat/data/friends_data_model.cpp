#include "features/chat/data/friends_data_model.h"

#include "connector/actions/sns_action.h"
#include "game/data/fetched.h"
#include "shell/on.h"
#include "shell/records/player_info.h"
#include "shell/records/rows.h"

#include <algorithm>

namespace zizod {

FriendsDataModel& FriendsDataModel::instance() { return Session::get<FriendsDataModel>(); }

void FriendsDataModel::keep(Ref<SnsDto> sns) {
    sns_ = std::move(sns);
    giftPushed_ = false;
    post(FriendEvent::FRIEND_DATA);
}

void FriendsDataModel::forget() {
    sns_ = nullptr;
    applicationsFetched_ = false;
}

void FriendsDataModel::resetSns(Callback<> done, bool reset) {
    const auto keep = [](const Ref<SnsDto>& reply) { instance().keep(reply); };
    fetchOnce(instance().sns_ && !reset, SnsAction::snsDto(), "获取社交", keep, std::move(done));
}

bool FriendsDataModel::haveNotgetStrength() const {
    return sns_ ? sns_->laveAccept > 0 && !sns_->acceptFriends.empty() : giftPushed_;
}

Ref<FriendPlayerDto> FriendsDataModel::find(const std::string& id) const {
    return sns_ ? firstWith(sns_->friends, &FriendPlayerDto::id, id) : nullptr;
}

void FriendsDataModel::newApplay(const Ref<InviteDto>& application) {
    if (!firstWith(applications_, &InviteDto::inviterId, application->inviterId)) applications_.push_back(application);
    post(FriendEvent::YOU_HAVE_A_NEW_APPLY, application);
}

void FriendsDataModel::newFriend(const Ref<FriendPlayerDto>& player) {
    if (!sns_ || !player) return;
    if (!replaceBy(&FriendPlayerDto::id, sns_->friends, player)) sns_->friends.push_back(player);
    post(FriendEvent::NEW_FRIEND, player);
}

void FriendsDataModel::removeFriendByID(const std::string& id) {
    if (sns_) {
        std::erase(sns_->acceptFriends, id);
        std::erase_if(sns_->friends, [&id](const auto& player) { return player && player->id == id; });
    }
    post(FriendEvent::DELETE_A_FREND, id);
}

void FriendsDataModel::presentSrtength(const Ref<FriendPlayerDto>& giver) {
    if (!giver) return;
    giftPushed_ = true;
    if (sns_ && replaceBy(&FriendPlayerDto::id, sns_->friends, giver)) sns_->acceptFriends.push_back(giver->id);
    post(FriendEvent::PRESENDT_STRENGTH_FORM_MY_FRIEND, giver);
}

void FriendsDataModel::friendOnLine(const FriendStatusNotify& push) {
    const auto player = find(push.friendId);
    if (!player) return;
    // The field holds the milliseconds since the friend was last seen, and "0" for one who is online.
    player->lastLoginTime = std::to_string(push.friendStatus == FriendStatusNotify::FriendStatus_Logon ? 0 : 1);
    post(FriendEvent::MY_FRIEND_CHANGE_ON_LINE, player);
}

void FriendsDataModel::updataFriendGread(const FriendUpgradeNotify& push) {
    if (const auto player = find(push.id)) player->grade = push.grade;
}

void FriendsDataModel::myFriendChangeFashion(const ChangeFashionNotify& push) {
    if (const auto player = find(push.friendId)) player->roleId = push.inUseFashionId;
}

} // namespace zizod
