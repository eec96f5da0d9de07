/*
 * Finds the tasks of one opening group by day, tab and id, and tells whether something can be
 * claimed. Each lookup returns null if a step on the way is missing. The reward checks build on
 * one another, from group to day to tab, so that `tagHasReward` alone weighs status, day and
 * price. `update` writes pushed progress into the same task records that the lookups return.
 */
#include "features/activities/data/party_group_struct.h"

#include "base/text.h"
#include "shell/records/rows.h"

#include <algorithm>

namespace zizod {

PartyGroupStruct::PartyGroupStruct(const CreateServerPartyDto& record)
    : group(record.group),
      day(record.curDay), lastPartyTime{record.lastPartyTime}, lastRewardTime{record.lastRewardTime},
      icon2(record.icon2), icon3(record.icon3) {
    // The day list then stays empty, so lookups find nothing and no reward is reported.
    if (!record.enable) return;
    partyDaysList = present(record.partyDayDtos);
    int lastDay = 0;
    for (const auto& listed : partyDaysList) lastDay = std::max(lastDay, listed->day);
    // Caps the current day at the last one listed: day 9 of an event with days 1 to 7 becomes 7.
    // Without any days it becomes 0.
    day = std::min(day, lastDay);
}

void PartyGroupStruct::update(const CreateServerPartyMiniDto& progress) {
    day = progress.curDay;
    lastPartyTime = {progress.lastPartyTime};
    lastRewardTime = {progress.lastRewardTime};
    for (const auto& unit : present(progress.partys)) {
        const auto held = task(unit->day, unit->tagIndex, unit->id);
        // Only known tasks are updated; a push never adds one.
        if (!held) continue;
        held->status = unit->status;
        held->sum = unit->sum;
    }
}

Ref<PartyDayDto> PartyGroupStruct::getPartyDayStruct(int onDay) const {
    return firstWith(partyDaysList, &PartyDayDto::day, onDay);
}

Ref<TagDto> PartyGroupStruct::tag(int onDay, int tagIndex) const {
    const auto listed = getPartyDayStruct(onDay);
    if (!listed) return {};
    // Searched from the back, so that the first hit is the tab listed last.
    return firstWith(std::vector(listed->tagDtos.rbegin(), listed->tagDtos.rend()), &TagDto::tagIndex, tagIndex);
}

Ref<PartyUnitDto> PartyGroupStruct::task(int onDay, int tagIndex, int id) const {
    const auto tab = tag(onDay, tagIndex);
    return tab ? firstWith(tab->partys, &PartyUnitDto::id, id) : nullptr;
}

bool PartyGroupStruct::isSale(const TagDto& tag) { return tag.tagTemplate == 1; }

/// Its name is the former price, the present one and what it's called.
Price PartyGroupStruct::priceOf(const PartyUnitDto& ware) {
    // "100,60,Sword" costs 60 diamonds. A name without a comma costs 0.
    const auto words = split(ware.name, ',');
    return diamonds(words.size() > 1 ? toWhole(words[1]) : 0);
}

bool PartyGroupStruct::tagHasReward(int onDay, int tagIndex) const {
    const auto tab = tag(onDay, tagIndex);
    if (!tab || onDay > day) return false;
    // Only the first claimable task is looked at. That is enough for a sale, whose tab has a
    // single ware, and elsewhere one such task suffices.
    const auto task = firstWith(tab->partys, &PartyUnitDto::status, PartyUnitDto::RewardStatus_Enable);
    return task && (!isSale(*tab) || affordable(priceOf(*task)));
}

// Missing tabs are dropped before their index is read. Tabs are judged by index, so of two with
// the same index the later answers for both.
bool PartyGroupStruct::dayHasReward(int onDay) const {
    const auto listed = getPartyDayStruct(onDay);
    return listed && std::ranges::any_of(present(listed->tagDtos),
                                         [&](const auto& tab) { return tagHasReward(onDay, tab->tagIndex); });
}

bool PartyGroupStruct::hasReward() const {
    return std::ranges::any_of(partyDaysList, [this](const auto& listed) { return dayHasReward(listed->day); });
}

} // namespace zizod
