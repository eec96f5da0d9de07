/*
 * Finds out which achievements a player has reached, notes when, and rewards him. finishNew does
 * the work for both callers: begin uses it to set the starting score in silence, and congratulate
 * uses it after each change to give score and push a notice. The list of goals is shared by all
 * players, while the finish times belong to each player's own state.
 */
#include "connector/actions/player_action.h"
#include "messages/achievement.h"
#include "practice/answers.h"
#include "practice/answers/progress.h"

namespace zizod::practice {
namespace {

/// The second in which each was finished, by its id.
struct Achievements : Record {
    Value finished;
    RECORD(Achievements, Record, "practice.Achievements", finished)

    /// What he brings along counts, without a word about it.
    void begin(Visit& visit);
};
SAVED_RECORDS(Achievements)

struct Achievement {
    std::string id;
    Goal goal;
    // Points at the row in the world's data, which must therefore stay in place as long as the
    // list does.
    const Value* written;
};

std::vector<Achievement> readAchievements() {
    std::vector<Achievement> all;
    for (const Value& row : World::get().ready("/player/experience")["experiences"].items()) {
        const std::string id = row["id"].toText();
        all.push_back({id, Goal(World::get()["achievements"]["needs"][id].text()), &row});
    }
    return all;
}

const std::vector<Achievement>& achievements() {
    // Read at the first call and kept from then on, so later changes to the world's rows add no
    // goals.
    static const auto all = readAchievements();
    return all;
}

/// Finishes those whose goals are met now, and returns them.
std::vector<Ref<ExperienceDto>> finishNew(Visit& visit, Value& finished) {
    std::vector<Ref<ExperienceDto>> fresh;
    for (const Achievement& one : achievements()) {
        // What is finished stays finished, even if its goal is no longer met, and is never
        // rewarded twice.
        if (finished.has(one.id) || !one.goal.isMet(visit)) continue;
        // Entered before the caller gives anything, so a further pass already finds it finished.
        finished.set(one.id, std::to_string(visit.realm.clock.now()));
        fresh.push_back(visit.world.record<ExperienceDto>(*one.written));
        fresh.back()->finishTime = finished[one.id].text();
    }
    return fresh;
}

void Achievements::begin(Visit& visit) {
    visit.player().score = 0;
    // The score starts from zero, so goals worth 10 and 20 that are met at the start give 30.
    for (const auto& one : finishNew(visit, finished)) visit.player().score += one->score;
}

void congratulate(Visit& visit) {
    for (const auto& one : finishNew(visit, visit.state<Achievements>().finished)) {
        visit.give(ZizodItemDto::VirtualItem_Score, one->score);
        const auto news = make<FinishExperienceNotify>();
        news->finishTask = one;
        visit.push(news);
    }
}

Ref<PlayerExperienceDto> listAchievements(Visit& visit) {
    const auto reply = visit.world.record<PlayerExperienceDto>(visit.world.ready("/player/experience"));
    const Value& finished = visit.state<Achievements>().finished;
    for (const auto& one : reply->experiences) one->finishTime = finished[std::to_string(one->id)].text();
    return reply;
}

const Feature achievementAnswers("achievements", [](Answers& answers) {
    answers.on(PlayerAction::experience, listAchievements);
    // The result isn't used: the state is fetched so that it exists before the first change is
    // judged.
    answers.when(Visit::logsIn, [](Visit& visit) { visit.state<Achievements>(); });
    answers.when(Visit::changed, congratulate);
});

} // namespace
} // namespace zizod::practice
