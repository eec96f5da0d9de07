#pragma once

#include "features/battle/results/battle_result_data.h"
#include "features/common/door.h"
#include "ui/window.h"
#include "views/ui10013.h"

namespace zizod {

/// The defeat, with three ways to grow stronger.
class BattleLoseWin : public Window<UI10013> {
public:
    explicit BattleLoseWin(BattleResultData result) : result_(std::move(result)) {}

private:
    void build() override;
    void offer(const Ref<ZizodButton>& button, const Ref<UITextField>& opensAt, Gate gate, void (*door)());

    BattleResultData result_;
};

} // namespace zizod
