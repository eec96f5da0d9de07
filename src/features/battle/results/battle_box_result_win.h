#pragma once

#include "features/battle/results/battle_result_data.h"
#include "features/battle/results/chests_win.h"
#include "features/common/reward_icons.h"
#include "ui/window.h"
#include "views/ui100996.h"

namespace zizod {

/// The end of a won team battle: two chests. The one that is touched first is free, the other has a price.
class BattleBoxResultWin : public Window<UI100996> {
public:
    explicit BattleBoxResultWin(BattleResultData result);

private:
    enum class Next { freeChest, nothing, paidChest };

    void build() override;
    void touched(ChestsWin& chest, ChestsWin& other);
    void buy(ChestsWin& chest);
    void openChest(ChestsWin& chest, const Ref<PetOrItemDto>& loot);

    BattleResultData result_;
    Ref<RewardIcons> rewards_;
    Next next_ = Next::freeChest;
};

} // namespace zizod
