#include "features/activities/data/party_group_struct.h"

#include "shell/records/rows.h"

#include <algorithm>

namespace zizod {

PartyGroupStruct::PartyGroupStruct(const CreateServerPartyDto& record)
    : group(record.group), day(record.curDay), lastPartyTime(record.lastPartyTime),
      lastRewardTime(record.lastRewardTime), icon2(record.icon2), icon3(record.icon3) {
    if (!record.enable) return;
    partyDaysList = present(record.partyDayDtos);
    int lastDay = 0;
    for (const auto& listed : partyDaysList) lastDay = std::max(lastDay, listed->day);
    day = std::min(day, lastDay);
}

void PartyGroupStruct::update(const CreateServerPartyMiniDto& progress) {
    day = progress.curDay;
    lastPartyTime = progress.lastPartyTime;
    lastRewardTime = progress.lastRewardTime;
    for (const auto& unit : present(progress.partys)) {
        const auto held = task(unit->day, unit->tagIndex, unit->id);
        if (!held) continue;
        held->status = unit->status;
        held->sum = unit->sum;
    }
}

Ref<PartyUnitDto> PartyGroupStruct::task(int onDay, int tagIndex, int id) const {
    const auto listed = firstWith(partyDaysList, &PartyDayDto::day, onDay);
    const auto tab = listed ? firstWith(listed->tagDtos, &TagDto::tagIndex, tagIndex) : nullptr;
    return tab ? firstWith(tab->partys, &PartyUnitDto::id, id) : nullptr;
}

} // namespace zizod
