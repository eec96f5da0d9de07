/*
 * Declares the window and how it is opened: the static method gathers the data and filters it by
 * the two limits, the constructor only takes the result.
 */
#pragma once

#include "controls/kept_list.h"
#include "features/arena/open_arena.h"
#include "messages/friends.h"
#include "ui/window.h"
#include "views/ui10095.h"

#include <set>

namespace zizod {

/// The friends who are online, each with a button that invites him.
class PkFriendInviteWin : public Window<UI10095> {
public:
    using Friends = std::vector<Ref<FriendPlayerDto>>;

    static void openPkFriend(SendInvitation send, int limitLevel, int limitVip);

    PkFriendInviteWin(SendInvitation send, Friends friends, std::set<std::string> invited);

private:
    using Row = UI10095_L_pk_FriendInviteItem;

    void build() override;
    void showTab();
    void fillRow(Row& row, const FriendPlayerDto& player);

    const SendInvitation send_;
    const Friends friends_;
    // Starts with the ids of earlier invitations and grows as new ones are sent.
    std::set<std::string> invited_;
    KeptList<FriendPlayerDto, Row, std::string> list_;
};

} // namespace zizod
