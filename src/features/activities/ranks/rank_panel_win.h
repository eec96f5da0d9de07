#pragma once

#include "controls/kept_list.h"
#include "messages/leader_board.h"
#include "ui/window.h"
#include "views/ui10322.h"

namespace zizod {

/// The leaderboard: the players with the most power, with the most wins on the ladder, and in the tournament.
class RankPanelWin : public Window<UI10322> {
public:
    explicit RankPanelWin(Ref<LeaderBoardDto> board) : board_(std::move(board)) {}

private:
    void build() override;
    void showTab();

    Ref<LeaderBoardDto> board_;
    KeptList<LeaderPlayerDto, UI10322_L_RankItem> rows_;
};

} // namespace zizod
