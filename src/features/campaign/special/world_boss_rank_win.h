#pragma once

#include "controls/kept_list.h"
#include "messages/world_boss.h"
#include "ui/window.h"
#include "views/ui20401.h"

namespace zizod {

/// Who has hurt the world boss most, and the player's own place. A tap on a row tells about that player.
class WorldBossRankWin : public Window<UI20401_L_WordlBossPanel> {
public:
    WorldBossRankWin(Ref<WorldBossRankListDto> ranks, int attemptsLeft)
        : Window({.closeOutside = true}), ranks_(std::move(ranks)), attemptsLeft_(attemptsLeft) {}

private:
    struct Row : UI20401_L_WorldBossItem {
        explicit Row(Ref<WorldBossRankDto> rank);
    };

    void build() override;
    void showOwnRank();

    Ref<WorldBossRankListDto> ranks_;
    int attemptsLeft_;
    KeptList<WorldBossRankDto, Row> rows_;
};

} // namespace zizod
