#pragma once

#include "controls/kept_list.h"
#include "messages/rival.h"
#include "ui/window.h"
#include "views/ui10280.h"

namespace zizod {

/// The rewards for the day's ladder score, tier by tier.
class ChallengeSoreWin : public Window<UI10280_L_RivalScoreWin> {
public:
    explicit ChallengeSoreWin(Ref<RivalScoreDto> score);

private:
    void build() override;
    void fillRow(UI10280_L_ScoreItem& row, const RivalScoreRewardDto& tier);

    Ref<RivalScoreDto> score_;
    KeptList<RivalScoreRewardDto, UI10280_L_ScoreItem> rows_;
};

} // namespace zizod
