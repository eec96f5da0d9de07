#pragma once

#include "features/battle/results/battle_result_data.h"
#include "messages/round.h"
#include "ui/window.h"
#include "views/ui10012.h"

namespace zizod {

/// The victory: title and stars, the rewards, then the experience of the heroes and of the player. After a lost
/// activity instance, which pays all the same, a plate stands in place of the title.
class BattlePassWin : public Window<UI10012> {
public:
    explicit BattlePassWin(BattleResultData result);

    /// Whether everything has been shown, and the player may go on.
    bool complete() const { return view && view->okBtn->visible(); }

private:
    void build() override;
    void showTitle();
    void showStars(const PveRewardResult* stageReward);
    void showRewards(std::vector<Ref<PackUnitDto>> units);
    void showHeroes(const std::vector<Ref<PetRewardResult>>& gains);
    void showPlayerExp(int exp, int maxExp);
    void fillPlayerBar(const PveRewardResult& reward);
    /// Takes an empty section out of the sheet, and closes the gap.
    void leaveOut(const Ref<DisplayObject>& section);

    BattleResultData result_;
};

} // namespace zizod
