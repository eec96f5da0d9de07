/*
 * Answers the request for the god soul with the account's own soul, just as stored.
 */
#include "connector/actions/god_soul_action.h"
#include "practice/answers.h"

namespace zizod::practice {
namespace {

const Feature feature("growth", [](Answers& answers) {
    answers.on(GodSoulAction::getGodSoulInfo, [](Visit& visit) { return visit.account().soul; });
});

} // namespace
} // namespace zizod::practice
