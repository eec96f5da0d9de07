#pragma once

#include "messages/contest.h"
#include "views/ui10099.h"

#include <array>

namespace zizod {

/// The seven matches of a contest: the final on top, and the quarter-finals at the bottom.
class Bracket : public Container {
public:
    /// Where the player sits in the last match that he has reached.
    struct OwnSeat {
        Ref<Container> head;
        double size = 0, scale = 1;
    };

    explicit Bracket(std::string ownId);

    void show(const ContestRoomDto& room);
    /// None when he is in no match.
    const std::optional<OwnSeat>& ownSeat() const { return ownSeat_; }
    bool isKnockedOut() const { return knockedOut_; }
    bool isChampion() const { return champion_; }

private:
    using MatchView = UI10099_L_pk_contest_item;
    struct Slot;

    void drawMatch(const Slot& slot, const ContestMatchDto& match);
    void drawSeat(auto& seat, const Slot& slot, const ContestMatchDto& match, bool first);
    void ignite(const Slot& slot, MatchView& view);

    const std::string ownId_;
    const Ref<Container> matches_ = make<Container>(), flames_ = make<Container>();
    std::optional<OwnSeat> ownSeat_;
    bool knockedOut_ = false, champion_ = false;
};

} // namespace zizod
