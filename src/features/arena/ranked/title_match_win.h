#pragma once

#include "controls/kept_list.h"
#include "display/countdown.h"
#include "messages/tournament.h"
#include "ui/window.h"
#include "views/ui10092.h"

namespace zizod {

/// The tournament: the player's lives and wins, the time left, the prizes, and the way into the queue.
class TitleMatchWin : public Window<UI10092> {
public:
    /// Asks for the player's record first. `lifeLost` lets a heart break.
    static void openTitleMatch(bool lifeLost = false);

    TitleMatchWin(Ref<MyMatchDto> own, bool lifeLost);

private:
    static constexpr int HEART_NUM = 4;

    void build() override;
    void fill();
    void showTime();
    Ref<DisplayObject> heart(int number) const;
    void showLives();
    void fillGift(UI10092_L_matchGiftItem& row, const PvpMatchPresentDto& tier);
    void buyLife();
    void fight();

    Ref<MyMatchDto> own_;
    const bool lifeLost_;
    Countdown countdown_;
    KeptList<PvpMatchPresentDto, UI10092_L_matchGiftItem> gifts_;
};

} // namespace zizod
