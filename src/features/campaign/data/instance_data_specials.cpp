/*
 * Holds the session's special instances, the world boss among them, and changes single rows as
 * attempts and boosts are used. A fetched list goes through `receiveSpecialData`, which swaps the
 * rows and notifies the views. The boss's countdown, measured against the time since his row was
 * received, tells the upkeep when the list is out of date.
 */
#include "features/campaign/data/instance_data.h"

#include "connector/actions/party_action.h"
#include "platform/loop.h"
#include "rules/states.h"
#include "shell/on.h"
#include "shell/records/rows.h"

namespace zizod {

namespace {

/// The countdown to his next state has ended. After his death there may be none.
bool worldBossHasTurned() {
    // With a countdown of 30, the list is still good after 12 seconds and over after 30. A
    // countdown of 0 would be over at once, so it counts only while the boss is running or coming.
    const auto boss = InstanceData::getWorldBoss();
    if (!boss || boss->countDown > InstanceData::getBossDelayTime()) return false;
    return boss->countDown > 0 || boss->flag == WorldBossState::RUNNING || boss->flag == WorldBossState::COMING;
}

struct Specials {
    std::vector<Ref<PartyInstanceDto>> list;
    Upkeep<ListDto> upkeep{{.request = PartyAction::partyInstance(),
                            .keep = InstanceData::receiveSpecialData,
                            .isOver = worldBossHasTurned}};
};

Specials& specials() { return Session::get<Specials>(); }

} // namespace

void InstanceData::receiveSpecialData(const Ref<ListDto>& instances) {
    specials().list = itemsOf<PartyInstanceDto>(instances);
    specials().upkeep.renewed();
    post(UPDATE_SPECIAL_INSTANCE);
}

void InstanceData::requestSpecialData(Callback<> done) { specials().upkeep.fetch("", std::move(done)); }

const std::vector<Ref<PartyInstanceDto>>& InstanceData::specialList() { return specials().list; }

Ref<PartyInstanceDto> InstanceData::getSpecialDataById(int id) {
    return firstWith(specialList(), &PartyInstanceDto::id, id);
}

// Posts nothing, unlike the other changes here, so a caller that wants the views redrawn must see
// to it.
void InstanceData::setSpecialData(const Ref<PartyInstanceDto>& instance) {
    if (instance) replaceBy(&PartyInstanceDto::id, specials().list, instance);
}

// Answers at once from a filled list, and otherwise after a fetch. `done` gets null when the id
// isn't in the list.
void InstanceData::getSpecialById(int id, Callback<Ref<PartyInstanceDto>> done) {
    const auto tell = [id, done] { done.once(getSpecialDataById(id)); };
    specialList().empty() ? requestSpecialData({Session::scope(), tell}) : tell();
}

Ref<PartyInstanceDto> InstanceData::getWorldBoss() {
    return firstWith(specialList(), &PartyInstanceDto::type, PartyInstanceDto::InstanceType_WorldBoss);
}

// Whole seconds, rounded down: 2.9 seconds give 2. Without a boss it is 0.
int InstanceData::getBossDelayTime() {
    const auto boss = getWorldBoss();
    return boss ? int((Loop::get().now() - boss->received) / std::chrono::seconds(1)) : 0;
}

void InstanceData::setInspire(int id) {
    if (const auto instance = getSpecialDataById(id))
        (instance->inspireDeplete.empty() ? instance->protect : instance->inspire) = true;
    post(UPDATE_SPECIAL_INSTANCE);
}

void InstanceData::useSpecialAttempt(int id) {
    // The count stops at 0. The notification goes out even when nothing was changed.
    if (const auto instance = getSpecialDataById(id); instance && instance->count > 0) --instance->count;
    post(UPDATE_SPECIAL_INSTANCE);
}

} // namespace zizod
