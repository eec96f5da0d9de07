/*
 * Keeps the expedition's run in the session and refreshes it through an `Upkeep`. Fetched runs
 * pass through `receiveRun`, which stores them with `update` and then tells listeners; a direct
 * call of `update` stores without a post. The lookups build on `points`, which copies the list but
 * shares its entries.
 */
#include "features/campaign/data/expedition_manager.h"

#include "connector/actions/expedition_action.h"
#include "game/data/fetched.h"
#include "game/data/red_dots.h"
#include "shell/on.h"
#include "shell/records/rows.h"

namespace zizod {
namespace {

void receiveRun(const Ref<ExpeditionListDto>& run) {
    ExpeditionManager::update(run);
    post(ExpeditionManager::RESETS_CHANGED);
}

struct Expedition {
    Ref<ExpeditionListDto> run;
    Upkeep<ExpeditionListDto> upkeep{{.request = ExpeditionAction::getList(), .keep = receiveRun}};
};

Expedition& expedition() { return Session::get<Expedition>(); }

} // namespace

Ref<ExpeditionListDto> ExpeditionManager::listDto() { return expedition().run; }

void ExpeditionManager::update(Ref<ExpeditionListDto> run) {
    expedition().run = run;
    // Tells the upkeep of runs that came by another way than its own request, too.
    expedition().upkeep.renewed();
    if (run && run->refreshCount == 0) RedDots::set(LabelDto::LabelEnum_Expedition, false);
}

void ExpeditionManager::dayCountsChanged() {
    if (listDto()) expedition().upkeep.fetch();
}

std::vector<Ref<ExpeditionPointDto>> ExpeditionManager::points() {
    std::vector<Ref<ExpeditionPointDto>> points;
    if (const auto run = listDto()) points = run->point;
    std::erase_if(points, [](const auto& point) { return !point || !point->pointData; });
    return points;
}

Ref<ExpeditionPointDto> ExpeditionManager::point(int id) {
    return firstWith(
        points(), [](const auto& point) { return point.pointData->id; }, id);
}

void ExpeditionManager::pass(int id) {
    if (const auto passed = point(id)) passed->pass = true;
}

bool ExpeditionManager::isFinalChest(const ExpeditionPointDto& point) {
    const auto all = points();
    // Compares addresses, so the point must come from the held run. Of 15 points it is the one at
    // index 13.
    return !point.pass && all.size() >= 2 && all[all.size() - 2].get() == &point;
}

} // namespace zizod
