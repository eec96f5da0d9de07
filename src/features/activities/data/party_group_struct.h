#pragma once

#include "messages/opening.h"

#include <vector>

namespace zizod {

/// One group of the server-opening event: some days, each with its tabs, each tab with its tasks.
struct PartyGroupStruct {
    explicit PartyGroupStruct(const CreateServerPartyDto& record);

    /// Takes the pushed times and the progress of the tasks that it knows.
    void update(const CreateServerPartyMiniDto& progress);
    Ref<PartyUnitDto> task(int day, int tagIndex, int id) const;

    int group = 0;
    int day = 0; ///< The current day.
    int lastPartyTime = 0, lastRewardTime = 0;
    int icon2 = 0, icon3 = 0;
    std::vector<Ref<PartyDayDto>> partyDaysList; ///< Empty while the group isn't enabled.
};

} // namespace zizod
