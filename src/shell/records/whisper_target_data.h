#pragma once

#include "messages/friends.h"

#include <string>

namespace zizod {

/// The other side of a private chat.
struct WhisperTargetData : Counted {
    static Ref<WhisperTargetData> toTalker(const FriendPlayerDto& player);
    static Ref<WhisperTargetData> toTalkerFromBattle(const BattleMemberDto& player);

    /// The head of the partner's role; `head` when the role table doesn't know the role.
    int icon() const;

    std::string id;
    std::string nickname;
    std::string lv;
    std::string roleId;
    int head = -1;
};

} // namespace zizod
