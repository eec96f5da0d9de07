#pragma once

#include "features/battle/results/battle_result_data.h"
#include "ui/window.h"
#include "views/ui10014.h"

namespace zizod {

/// The end of a battle against another player's team: both sides, and what each has gained or lost. In the contest it
/// leads back by itself.
class BattleResultWin : public Window<UI10014> {
public:
    explicit BattleResultWin(BattleResultData result) : result_(std::move(result)) {}

private:
    void build() override;
    void countDown();

    BattleResultData result_;
};

} // namespace zizod
