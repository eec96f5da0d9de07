/*
 * Edits two semicolon-joined strings, a row of flags on the account and a list of step groups on
 * the player. Each change splits the string, alters the parts and joins them again.
 */
#include "base/text.h"
#include "connector/actions/newbie_action.h"
#include "practice/answers.h"

namespace zizod::practice {
namespace {

Ref<OpenFunctionStateDto> unlocksShown(Visit& visit) {
    const auto reply = make<OpenFunctionStateDto>();
    reply->stateStr = visit.account().unlocksShown;
    return reply;
}

Ref<OpenFunctionStateDto> markShown(Visit& visit, int index) {
    auto flags = split(visit.account().unlocksShown, ';');
    // The row never grows here: with "0;0;0", index 1 gives "0;1;0" and index 3 is refused.
    if (index < 0 || index >= std::ssize(flags)) throw Refusal(Errors::PARAM_IS_NULL_OR_ERROR, "参数错误");
    flags[index] = std::string("1");
    visit.account().unlocksShown = join(flags, ";");
    return unlocksShown(visit);
}

void saveStep(Visit& visit, const std::string& step) {
    const std::string group = std::to_string(toWhole(step));
    auto finished = split(visit.player().newbieStep, ';');
    // A group is listed once, so saving it again adds nothing.
    if (!std::ranges::count(finished, group)) finished.push_back(group);
    visit.player().newbieStep = join(finished, ";");
}

} // namespace

void answerNewbie(Answers& answers) {
    answers.on(NewbieAction::openFunctionEffectState, unlocksShown);
    answers.on(NewbieAction::clickOpenFunction, markShown);
    answers.on(NewbieAction::saveNewbieStep, saveStep);
}

} // namespace zizod::practice
