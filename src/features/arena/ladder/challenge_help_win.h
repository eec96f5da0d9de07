#pragma once

#include "controls/kept_list.h"
#include "messages/rival.h"
#include "ui/window.h"
#include "views/ui10280.h"

namespace zizod {

/// The ladder's rules, and what each rank brings every day.
class ChallengeHelpWin : public Window<UI10280_L_helpPanel> {
public:
    explicit ChallengeHelpWin(Ref<RivalDto> standing);

private:
    void build() override;

    Ref<RivalDto> standing_;
    KeptList<RivalRankRewardDto, UI10280_L_challengeHelpItem> bands_;
};

} // namespace zizod
