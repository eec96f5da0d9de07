#pragma once

#include "controls/kept_list.h"
#include "messages/qualifying.h"
#include "ui/window.h"
#include "views/ui10093.h"

namespace zizod {

/// Three tabs on ranked play: the week's rewards by place, the daily ones by division, and the leaderboard.
class PkKingRewardWin : public Window<UI10093_L_pk_RankRewardWin> {
public:
    /// Fetches the leaderboard first.
    static void openRewardWin(Scope& opener, Ref<PvpQualifyingHelpInfoDto> help);

    PkKingRewardWin(Ref<PvpQualifyingLeaderBoardDto> board, Ref<PvpQualifyingHelpInfoDto> help);

private:
    void build() override;
    void showTab();

    const Ref<PvpQualifyingLeaderBoardDto> board_;
    const Ref<PvpQualifyingHelpInfoDto> help_;
    KeptList<PvpQualifyingRankRewardDto, UI10093_L_pk_RankReward> bands_;
    KeptList<PvpQualifyingRewardDto, UI10093_L_pk_PhaseReward> divisions_;
    KeptList<PvpQualifyingLeaderPlayerDto, UI10093_L_pk_selfRankReward> leaders_;
};

} // namespace zizod
