#include "base/text.h"
#include "connector/actions/newbie_action.h"
#include "practice/answers.h"

namespace zizod::practice {
namespace {

void saveStep(Visit& visit, const std::string& step) {
    const std::string group = std::to_string(toWhole(step));
    auto finished = split(visit.player().newbieStep, ';');
    if (!std::ranges::count(finished, group)) finished.push_back(group);
    visit.player().newbieStep = join(finished, ";");
}

const Feature feature("tutorial", [](Answers& answers) { answers.on(NewbieAction::saveNewbieStep, saveStep); });

} // namespace
} // namespace zizod::practice
