/*
 * Holds the achievements in display order, and a queue of those just finished. `finished` updates
 * the list, queues the record and starts a repeating task; `announceNext` then posts one record
 * per tick and cancels the task when it has taken the last. During a battle only as many go out as
 * `released` counts, which `showExperience` raises to the length of the queue.
 */
#include "features/activities/data/experience_data.h"

#include "base/text.h"
#include "connector/actions/player_action.h"
#include "display/frame_clock.h"
#include "game/data/fetched.h"
#include "shell/on.h"
#include "shell/records/rows.h"
#include "ui/scenes.h"

#include <deque>

namespace zizod {

namespace {

constexpr double secondsApart = 0.3;

struct Achievements {
    std::vector<Ref<ExperienceDto>> all;
    int totalScore = 0;
    std::deque<Ref<ExperienceDto>> unannounced;
    Ref<ExperienceDto> passedArea;
    size_t released = 0; ///< How many of the unannounced needn't wait for a battle to go.
    Task announcing;
};

Achievements& achievements() { return Session::get<Achievements>(); }

// False sorts before true, so the finished come first, and the negated time puts the newest before
// the older: times 200 and 100 become -200 and -100. Among equal times the group decides, then the
// id.
void sort(std::vector<Ref<ExperienceDto>>& all) {
    std::ranges::stable_sort(all, {}, [](const auto& one) {
        return std::tuple(one->finishTime.empty(), -toNumber(one->finishTime), one->group, one->id);
    });
}

void announceNext() {
    size_t& released = achievements().released;
    // The task stays active here, so the same record is tried again at the next tick.
    if (released == 0 && Scenes::inBattle()) return;
    if (released > 0) --released;
    auto& waiting = achievements().unannounced;
    // The queue can't be empty here: the task starts only after a push and is cancelled with the
    // last record. Whoever empties the queue elsewhere must cancel the task too.
    const auto next = waiting.front();
    waiting.pop_front();
    if (waiting.empty()) achievements().announcing.cancel();
    post(ExperienceData::EXPERIENCE_FINISH_NOTIFY, next);
}

} // namespace

void ExperienceData::requestExperience(Callback<> done) {
    const auto keep = [](const Ref<PlayerExperienceDto>& reply) {
        achievements().all = present(reply->experiences);
        achievements().totalScore = reply->totalScore;
        sort(achievements().all);
    };
    fetchInto(PlayerAction::experience(), "请求历练数据", keep, std::move(done));
}

const std::vector<Ref<ExperienceDto>>& ExperienceData::getAllData() { return achievements().all; }

std::vector<Ref<ExperienceDto>> ExperienceData::getDataByGroup(int group) {
    auto held = getAllData();
    std::erase_if(held, [group](const auto& one) { return one->group != group; });
    return held;
}

int ExperienceData::totalExperience() { return achievements().totalScore; }

// A kind keeps the place where it was first met, even if a later record takes it over: with ids 3
// and then 7 of one type, 7 stands where 3 was. Null and unfinished records are skipped.
std::vector<Ref<ExperienceDto>> ExperienceData::getShowItems(const std::vector<Ref<ExperienceDto>>& achievements) {
    std::vector<Ref<ExperienceDto>> best;
    for (const auto& one : achievements) {
        if (!one || one->finishTime.empty()) continue;
        const auto rival = std::ranges::find(best, one->type, &ExperienceDto::type);
        if (rival == best.end())
            best.push_back(one);
        else if (one->id > (*rival)->id)
            *rival = one;
    }
    return best;
}

void ExperienceData::finished(Ref<FinishExperienceNotify> push) {
    const auto task = push->finishTask;
    if (!task) return;
    auto& state = achievements();
    // The finish time may move the record, so the list is sorted again once it has been replaced.
    if (replaceBy(&ExperienceDto::id, state.all, task)) sort(state.all);
    // A passed area never enters the queue. A second one overwrites the first if nobody has taken
    // it.
    if (task->type == ExperienceDto::ExperienceType_PassArea) {
        state.passedArea = task;
        return;
    }
    state.unannounced.push_back(task);
    if (!Scenes::inBattle()) showExperience();
    // One task serves the whole queue; a second beside it would shorten the pause between two
    // announcements.
    if (!state.announcing.active()) state.announcing = every(Session::scope(), secondsApart, announceNext);
}

void ExperienceData::showExperience() { achievements().released = achievements().unannounced.size(); }

Ref<ExperienceDto> ExperienceData::takePassedArea() { return std::exchange(achievements().passedArea, nullptr); }

} // namespace zizod
