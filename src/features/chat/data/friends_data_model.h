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
    /// None until it is fetched, and again after every login.
    static Ref<SnsDto> snsDto() { return own().sns; }
    static const std::vector<Ref<InviteDto>>& applyList() { return own().applications; }
    /// The applications have been fetched, so `applyList` holds more than those that were pushed.
    static bool haveApplyData() { return own().applicationsFetched; }

    /// Takes fetched friend data and posts `FRIEND_DATA`.
    static void keep(Ref<SnsDto> sns);
    /// Both are fetched again when they are next needed.
    static void forget();

    /// Fetches the friend data, unless it is held and `reset` is false, then calls `done`.
    static void resetSns(Callback<> done = {}, bool reset = false, const std::string& loadingText = "获取社交");
    /// The same for the applications.
    static void requestApplications(Callback<> done = {});

    /// Those whose gift waits come first, then those who are online, then the one who was seen last.
    static std::vector<Ref<FriendPlayerDto>> getFriends();
    static std::vector<Ref<FriendPlayerDto>> getOnlineFriends();
    /// None for who isn't a friend.
    static Ref<FriendPlayerDto> find(const std::string& id);
    static bool isFullFriends();

    /// The gifts of stamina that the player may still give, and take, today.
    static int lavePresent() { return own().sns ? own().sns->lavePresent : 0; }
    static int laveAccept() { return own().sns ? own().sns->laveAccept : 0; }
    static bool gaveTo(const std::string& id);
    static bool giftWaitsFrom(const std::string& id);

    static bool haveUnreadApply() { return !own().applications.empty(); }
    /// A friend's gift waits and the player may still take one today.
    static bool haveUnclaimedStrength();

    /// The player looks at his friends: the red dot stays only for what these data know of.
    static void seen();

    // What the server answers.
    static void presented(const std::vector<std::string>& ids);
    static void accepted(const std::vector<std::string>& ids);
    static void onInviteListCallBack(const ListDto& reply);
    static void removeApply(const std::string& inviterId);

    // What the server pushes.
    static void newApply(const Ref<InviteDto>& application);
    static void newFriend(const Ref<FriendPlayerDto>& player);
    static void removeFriendByID(const std::string& id);
    static void presentStrength(const Ref<FriendPlayerDto>& giver);
    static void friendOnLine(const FriendStatusNotify& push);
    static void updateFriendGrade(const FriendUpgradeNotify& push);
    static void myFriendChangeFashion(const ChangeFashionNotify& push);

private:
    /// Sets the red dot, then posts. All changes of gifts and applications end here.
    template<class... Event> static void changed(Event&&... event);

    struct State {
        Ref<SnsDto> sns;
        std::vector<Ref<InviteDto>> applications;
        bool applicationsFetched = false;
    };
    static State& own();
};

bool isOnline(const FriendPlayerDto& player);

} // namespace zizod
