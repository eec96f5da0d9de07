#pragma once

#include "messages/qualifying.h"
#include "ui/window.h"
#include "views/ui10093.h"

namespace zizod {

/// Ranked play: the player's division and score, the king's costume, and the way into the queue.
class PkRankWin : public Window<UI10093_L_Pk_RankWin> {
public:
    /// Fetches the standing and the reward tables, and opens unless the opener has gone meanwhile.
    static void openPkRankWin(Scope& opener);

    PkRankWin(Ref<PvpQualifyingDto> standing, Ref<PvpQualifyingHelpInfoDto> help);

private:
    void build() override;
    void showStanding();
    void showCostume(const StaticPlayerRole& costume);

    Ref<PvpQualifyingDto> standing_;
    const Ref<PvpQualifyingHelpInfoDto> help_;
};

} // namespace zizod
