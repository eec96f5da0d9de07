#pragma once

#include "base/scope.h"
#include "features/chat/data/friend_event.h"
#include "messages/fashion.h"
#include "messages/friends.h"

#include <vector>

namespace zizod {

/// The player's friends with their gifts of stamina, and the applications of those who want to be one.
class FriendsDataModel {
public:
    static FriendsDataModel& instance();

    /// None until it is fetched, and again after every login.
    Ref<SnsDto> snsDto() const { return sns_; }
    const std::vector<Ref<InviteDto>>& applyList() const { return applications_; }
    /// The applications have been fetched, so `applyList` holds more than those that were pushed.
    bool haveApplyData() const { return applicationsFetched_; }

    /// Takes fetched friend data and posts `FRIEND_DATA`.
    void keep(Ref<SnsDto> sns);
    /// Both are fetched again when they are next needed.
    void forget();

    /// Fetches the friend data, unless it is held and `reset` is false, then calls `done`.
    static void resetSns(Callback<> done = {}, bool reset = false);
    /// The same for the applications.
    static void requestApplications(Callback<> done = {});

    /// Those whose gift waits come first, then those who are online, then the one who was seen last.
    std::vector<Ref<FriendPlayerDto>> getFriends() const;
    std::vector<Ref<FriendPlayerDto>> getOnlineFriends() const;
    /// None for who isn't a friend.
    Ref<FriendPlayerDto> find(const std::string& id) const;
    bool isFullFriends() const;

    /// The gifts of stamina that the player may still give, and take, today.
    int lavePresent() const { return sns_ ? sns_->lavePresent : 0; }
    int laveAccept() const { return sns_ ? sns_->laveAccept : 0; }
    bool gaveTo(const std::string& id) const;
    bool giftWaitsFrom(const std::string& id) const;

    bool haveUnreadApply() const { return !applications_.empty(); }
    /// A friend's gift waits and the player may still take one today.
    bool haveUnclaimedStrength() const;

    /// The player looks at his friends: the red dot stays only for what these data know of.
    void seen();

    // What the server answers.
    void presented(const std::vector<std::string>& ids);
    void accepted(const std::vector<std::string>& ids);
    void onInviteListCallBack(const ListDto& reply);
    void removeApply(const std::string& inviterId);

    // What the server pushes.
    void newApply(const Ref<InviteDto>& application);
    void newFriend(const Ref<FriendPlayerDto>& player);
    void removeFriendByID(const std::string& id);
    void presentStrength(const Ref<FriendPlayerDto>& giver);
    void friendOnLine(const FriendStatusNotify& push);
    void updateFriendGrade(const FriendUpgradeNotify& push);
    void myFriendChangeFashion(const ChangeFashionNotify& push);

private:
    /// Sets the red dot, then posts. All changes of gifts and applications end here.
    template<class... Event> void changed(Event&&... event);

    Ref<SnsDto> sns_;
    std::vector<Ref<InviteDto>> applications_;
    bool applicationsFetched_ = false;
};

inline FriendsDataModel& friends() { return FriendsDataModel::instance(); }

bool isOnline(const FriendPlayerDto& player);

} // namespace zizod
