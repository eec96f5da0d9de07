#pragma once

#include "features/battle/results/battle_result_data.h"
#include "views/ui10014.h"

namespace zizod {

/// One side in the result of a battle between players: who it is, whether it has won, and what that has changed.
class BattleResultItem : public UI10014_L_BattleResultItem {
public:
    /// The record must have that side.
    BattleResultItem(const BattleResultData& result, bool mine);

private:
    /// The states of the layout's groups.
    enum Arrow { noArrow = -1, up, down };
    enum Title { highest, grade, titleWon, stageEntered };

    void showSide(const Ref<BattleMemberDto>& side);
    void showOutcome(const Ref<RewardResult>& reward);
    void showRank(int rank, int rankChange);
    void showChange(const char* key, const std::string& value, Arrow direction = noArrow);
    void flagRecord(int record);
    void flagState(Title title, const char* group, int state);
    void raiseFlag(Title title, const Ref<DisplayObject>& content);

    bool mine_, winner_;
};

} // namespace zizod
