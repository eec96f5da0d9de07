/*
 * Runs a seven-day event whose tasks are goals to meet or sales to buy from. The written tasks are
 * read once into a map that all visits share; each player's record keeps the ids he has met and
 * claimed. `takeStock` notes goals as they are met and compares each task with what the client was
 * last told: at login that only sets the baseline, and after a change `pushProgress` sends the
 * differences and then the reward notices. The task list, claims, label and summary all rest on
 * `statusOfTask`.
 */
#include "connector/actions/create_server_party_action.h"
#include "practice/answers.h"
#include "practice/answers/activities/hub.h"
#include "practice/answers/progress.h"
#include "practice/looks.h"
#include "rules/states.h"

#include <ranges>

namespace zizod::practice {
namespace {

// Goals can be met and sales bought through day 7; days 8 and 9 are left for claiming what was
// met.
constexpr int GROUP = 1, EVENT_DAYS = 7, LAST_DAY_TO_CLAIM = 9, DAY_SECONDS = 24 * 3600;
constexpr int CLAIMABLE = PartyUnitDto::RewardStatus_Enable;

/// A goal that was met stays so, also when he loses a place or the event's days are over.
struct OpeningTasks : Record {
    // Both hold task ids. A sale goes into `claimed` when it is bought and never into `met`.
    Many<int32_t> met, claimed;
    RECORD(OpeningTasks, Record, "practice.OpeningTasks", met, claimed)
};
SAVED_RECORDS(OpeningTasks)

const Value& writtenEvent() {
    return World::get().ready("/createserverparty/createServerPartyDto")[std::to_string(GROUP)];
}

struct OpeningTask {
    int id, day, tagIndex;
    Goal goal;
    // Points into the world's data, which has to stay in place as long as the map in `tasks()`
    // does.
    const Value* written;
    Ref<PackUnitDto> look; ///< What a sale sells, if that is a look.

    /// Its goal's `need` is then the price in diamonds.
    bool isSale() const { return goal.key == "sale"; }
};

Units allRewardsOf(const Value& task) { return World::get().list<PackUnitDto>(task["rewards"]); }

std::map<int, OpeningTask> readTasks() {
    std::map<int, OpeningTask> all;
    for (const Value& day : writtenEvent()["partyDayDtos"].items())
        for (const Value& tag : day["tagDtos"].items())
            for (const Value& task : tag["partys"].items()) {
                const Goal goal(World::get()["activities"]["counts"][task["id"].toText()].text());
                const int id = task["id"].whole();
                // Only the first reward is looked at, so each task needs one. `look` is null when
                // that reward is no `PackRoleDto`.
                const Ref<PackUnitDto> look = as<PackRoleDto>(allRewardsOf(task).at(0));
                all.emplace(id, OpeningTask{id, day["day"].whole(), tag["tagIndex"].whole(), goal, &task, look});
            }
    return all;
}

const std::map<int, OpeningTask>& tasks() {
    static const auto all = readTasks();
    return all;
}

bool isEnabled(Visit& visit) { return visit.dayNumber() <= LAST_DAY_TO_CLAIM; }
bool isRunning(Visit& visit) { return visit.dayNumber() <= EVENT_DAYS; }
// On day 5 the tasks of days 1 to 5 are open; on day 8 none is.
bool isOpen(Visit& visit, const OpeningTask& task) { return isRunning(visit) && task.day <= visit.dayNumber(); }
bool wasMet(Visit& visit, const OpeningTask& task) {
    return std::ranges::count(visit.state<OpeningTasks>().met, task.id);
}

bool hasClaimed(const Visit& visit, const OpeningTask& task) {
    return std::ranges::count(visit.state<OpeningTasks>().claimed, task.id);
}

/// Whether the sale would sell him what he has.
bool hasLook(const Visit& visit, const OpeningTask& task) {
    return task.isSale() && task.look && ownsForGood(visit, inHisGender(visit, task.look)->staticId);
}

int statusOfTask(Visit& visit, const OpeningTask& task) {
    const bool claimed = hasClaimed(visit, task);
    // A sale can be taken while it is open and he lacks the look; a met goal can be claimed until
    // day 9. On day 8 a met goal is therefore still claimable, while a sale he didn't buy has
    // expired. Until day 7 an unreached task is disabled, not expired.
    const bool reached =
        task.isSale() ? isOpen(visit, task) && !hasLook(visit, task) : isEnabled(visit) && wasMet(visit, task);
    return claimed || reached || isRunning(visit) ? rewardStatus(claimed, reached) : PartyUnitDto::RewardStatus_Expire;
}

/// Whether the task lights the event's red dot.
bool waits(Visit& visit, const OpeningTask& task) {
    return statusOfTask(visit, task) == CLAIMABLE && (!task.isSale() || lightsDot(visit, task.goal.need));
}

/// Of a sale its buyers. A goal that is met at one stroke shows no progress.
int sumOf(Visit& visit, const OpeningTask& task) {
    // Counts the buyers among the realm's accounts on top of the written number: 200 written and 3
    // buyers give 203.
    if (task.isSale())
        return (*task.written)["sum"].whole() +
               std::ranges::count_if(visit.realm.accounts(), [&](const Visit* one) { return hasClaimed(*one, task); });
    if (task.goal.need == 1) return 0;
    // Comes before the live progress, which may fall again: a goal of 10 that was met still shows
    // 10 when the progress is back at 8.
    if (wasMet(visit, task)) return task.goal.need;
    return isOpen(visit, task) ? task.goal.progress(visit) : 0;
}

template<class Reply> Ref<Reply> withTimes(Visit& visit, Ref<Reply> reply) {
    const auto untilEndOf = [&](int day) {
        // On day 5 with 3600 seconds left of the day, the end of day 7 is 2 * 86400 + 3600 =
        // 176400 seconds away. Once that day is past, the sum turns negative and 0 is sent.
        return std::max(0, (day - visit.dayNumber()) * DAY_SECONDS + visit.realm.clock.secondsUntil(0));
    };
    reply->group = GROUP;
    reply->enable = isEnabled(visit);
    reply->curDay = std::min(visit.dayNumber(), EVENT_DAYS);
    reply->lastPartyTime = untilEndOf(EVENT_DAYS);
    reply->lastRewardTime = untilEndOf(LAST_DAY_TO_CLAIM);
    return reply;
}

/// The status and sum of each task as the client knows them, and whether it waits.
struct Told : std::map<int, std::tuple<int, int, bool>> {};

/// Notes the goals that are met now, and returns the tasks that have changed since the last call.
std::vector<Ref<PartyUnitMiniDto>> takeStock(Visit& visit) {
    std::vector<Ref<PartyUnitMiniDto>> changed;
    for (const auto& [id, task] : tasks()) {
        // Noted before the status is taken below, so that a goal met just now is reported as
        // claimable in the same pass.
        if (!task.isSale() && isOpen(visit, task) && !wasMet(visit, task) && task.goal.isMet(visit))
            visit.state<OpeningTasks>().met.push_back(id);
        const std::tuple now(statusOfTask(visit, task), sumOf(visit, task), waits(visit, task));
        // A task not told of yet starts as zeros and false, so it counts as changed only where it
        // differs from that.
        if (std::exchange(visit.live<Told>()[id], now) == now) continue;
        const auto unit = changed.emplace_back(make<PartyUnitMiniDto>());
        unit->id = id;
        unit->day = task.day;
        unit->tagIndex = task.tagIndex;
        // What `waits` gave isn't sent, but a change in it alone, as when he gets enough diamonds
        // for a sale, still puts the task among the changed.
        std::tie(unit->status, unit->sum, std::ignore) = now;
    }
    return changed;
}

void announceReward(Visit& visit, const PartyUnitMiniDto& unit) {
    const auto news = make<CreateServerPartyRewardNotify>();
    news->group = GROUP;
    news->partyId = unit.id;
    news->day = unit.day;
    news->tagIndex = unit.tagIndex;
    news->status = unit.status;
    visit.push(news);
}

void pushProgress(Visit& visit) {
    const auto changed = takeStock(visit);
    if (changed.empty()) return;
    const auto progress = withTimes(visit, make<CreateServerPartyMiniDto>());
    progress->partys = changed;
    visit.push(progress);
    for (const auto& unit : changed)
        if (waits(visit, tasks().at(unit->id))) announceReward(visit, *unit);
}

bool taskWaits(Visit& visit) {
    return std::ranges::any_of(tasks() | std::views::values, [&](const auto& task) { return waits(visit, task); });
}

Ref<ListDto> listGroups(Visit& visit) {
    const auto groups =
        visit.world.list<CreateServerPartyStatusDto>(visit.world.ready("/createserverparty/createServerPartyStatus"));
    for (const auto& group : groups) withTimes(visit, group);
    return listOf(groups);
}

Ref<CreateServerPartyDto> tasksOf(Visit& visit, int group) {
    if (group != GROUP) throw Refusal(Errors::PARTY_IS_NULL, "活动不存在");
    // After day 9 the reply carries the times but no tasks.
    if (!isEnabled(visit)) return withTimes(visit, make<CreateServerPartyDto>());
    const auto event = withTimes(visit, visit.world.record<CreateServerPartyDto>(writtenEvent()));
    for (const auto& day : event->partyDayDtos)
        for (const auto& tag : day->tagDtos)
            for (const auto& unit : tag->partys) {
                const OpeningTask& task = tasks().at(unit->id);
                unit->status = statusOfTask(visit, task);
                unit->sum = sumOf(visit, task);
                unit->redirect = task.goal.way();
                if (task.look) unit->rewards = {inHisGender(visit, task.look)};
            }
    return event;
}

Units rewardsOf(const OpeningTask& task, int choice) {
    const Units all = allRewardsOf(*task.written);
    if ((*task.written)["rewardType"].whole() != TaskReward::PICK_ONE) return all;
    // `choice` counts from 0, so three prizes allow 0 to 2. Other reward types ignore it.
    if (choice < 0 || choice >= std::ssize(all)) throw Refusal(Errors::PARAM_IS_NULL_OR_ERROR, "请选择其中一个奖品");
    return {all[choice]};
}

Ref<GetCreateServerPartyRewardDto> claimTask(Visit& visit, int id, int choice) {
    if (!tasks().contains(id)) throw Refusal(Errors::PARTY_REWARD_IS_NULL, "奖励不存在");
    const OpeningTask& task = tasks().at(id);
    // Owning the look would otherwise end in a general refusal, so this gives the real reason
    // first. Who bought it here is let through to the "already collected" refusal below.
    if (!hasClaimed(visit, task) && hasLook(visit, task)) throw Refusal(Errors::FASHION_HAS_EXIST, "已经拥有这件时装");
    requireClaimable(statusOfTask(visit, task));
    // The choice is checked before he pays, so a wrong one costs nothing.
    const Units rewards = rewardsOf(task, choice);
    const auto paid = task.isSale() ? visit.pay(DIAMONDS, task.goal.need) : nullptr;
    visit.state<OpeningTasks>().claimed.push_back(id);
    const auto reply = make<GetCreateServerPartyRewardDto>();
    reply->partyId = id;
    reply->day = task.day;
    reply->tagIndex = task.tagIndex;
    reply->petOrItemDto = visit.give(rewards, paid);
    return reply;
}

void addToSummary(Visit& visit, PlayerSummaryDto& summary) {
    const auto group = make<CreateServerPartySummaryDto>();
    group->group = GROUP;
    group->hasChange = taskWaits(visit);
    summary.createServerPartySummary = listOf(std::array{group});
}

const Feature openingEventAnswers("opening event", [](Answers& answers) {
    answers.on(CreateServerPartyAction::createServerPartyStatus, listGroups);
    answers.on(CreateServerPartyAction::createServerPartyDto, tasksOf);
    answers.on(CreateServerPartyAction::getReward, claimTask);
    answers.amend<PlayerSummaryDto>(addToSummary);
    answers.label(LabelDto::LabelEnum_CreateSystemParty, taskWaits);
    answers.when(Visit::logsIn, takeStock);
    answers.when(Visit::changed, pushProgress);
});

} // namespace
} // namespace zizod::practice
