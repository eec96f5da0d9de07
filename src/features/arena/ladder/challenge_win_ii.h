#pragma once

#include "features/arena/ladder/rival_cards.h"
#include "ui/window.h"

namespace zizod {

/// The rival ladder: the player's rank and attempts, the rivals whom he may fight, and the ways to its side windows.
class ChallengeWinII : public Window<UI10280> {
public:
    /// Fetches the standing, and shows it in a new window.
    static void open(Done shown = {});

    explicit ChallengeWinII(Ref<RivalDto> standing);

private:
    void build() override;
    void wireSideWindows();
    void showStanding();
    void showAttempts();
    void fight();
    void buyAttempts();

    Ref<RivalDto> standing_; // The holder's record, which changes in place.
    Ref<RivalCards> cards_;
};

} // namespace zizod
