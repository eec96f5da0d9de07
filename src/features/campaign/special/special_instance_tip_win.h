#pragma once

#include "controls/kept_list.h"
#include "messages/activity.h"
#include "ui/window.h"
#include "views/ui20403.h"

namespace zizod {

/// The rules of an activity instance, and what each difficulty or band of ranks brings.
class SpecialInstanceTipWin : public Window<UI20403> {
public:
    explicit SpecialInstanceTipWin(Ref<PartyInstanceDto> entry)
        : Window({.closeOutside = true}), entry_(std::move(entry)) {}

private:
    void build() override;

    Ref<PartyInstanceDto> entry_;
    KeptList<GeneralBossRankRewardDto, UI20403_L_specialBoss_RuleItem2> bands_;
};

} // namespace zizod
