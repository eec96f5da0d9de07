#pragma once

#include "messages/activity.h"
#include "ui/window.h"
#include "views/ui20402.h"

namespace zizod {

/// The six difficulties of an activity instance. Those that are cleared and the next lead to the formation window.
class SpecialDifficultyChoseWin : public Window<UI20402> {
public:
    explicit SpecialDifficultyChoseWin(Ref<PartyInstanceDto> entry) : entry_(std::move(entry)) {}

    /// To the activity instances, at this one.
    void back() override;

private:
    void build() override;
    void offer(int difficulty, const Ref<DisplayObject>& lock);

    Ref<PartyInstanceDto> entry_;
};

} // namespace zizod
