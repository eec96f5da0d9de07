#pragma once

#include "display/countdown.h"
#include "game/price.h"
#include "messages/opening.h"

#include <vector>

namespace zizod {

/// One group of the server-opening event: some days, each with its tabs, each tab with its tasks.
struct PartyGroupStruct {
    explicit PartyGroupStruct(const CreateServerPartyDto& record);

    /// Takes the pushed times and the progress of the tasks that it knows.
    void update(const CreateServerPartyMiniDto& progress);
    Ref<PartyDayDto> getPartyDayStruct(int day) const;
    /// Of two with the same index the later.
    Ref<TagDto> tag(int day, int tagIndex) const;
    Ref<PartyUnitDto> task(int day, int tagIndex, int id) const;

    /// Its only task is then a ware, which can be bought while it's claimable.
    static bool isSale(const TagDto& tag);
    static Price priceOf(const PartyUnitDto& ware);
    /// Whether a task can be claimed there, or a ware bought with the diamonds that he has. The days to come have none.
    bool tagHasReward(int day, int tagIndex) const;
    bool dayHasReward(int day) const;
    bool hasReward() const;

    int group = 0;
    int day = 0; ///< The current day.
    Remaining lastPartyTime, lastRewardTime;
    int icon2 = 0, icon3 = 0;
    std::vector<Ref<PartyDayDto>> partyDaysList; ///< Empty while the group isn't enabled.
};

} // namespace zizod
