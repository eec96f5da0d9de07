#pragma once

#include "controls/kept_list.h"
#include "messages/achievement.h"
#include "ui/window.h"
#include "views/ui1051.h"

namespace zizod {

/// All achievements by group, with what the player has finished and when.
class ExperienceWin : public Window<UI1051> {
public:
    /// Begins with that group of achievements, or with all for 0.
    explicit ExperienceWin(int group = 0) : group_(group) {}

private:
    void build() override;
    void showList();

    int group_;
    KeptList<ExperienceDto, UI1051_L_List_Item> achievements_;
};

} // namespace zizod
