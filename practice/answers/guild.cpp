/*
 * Answers the request for guild information with the record kept for this player, and refuses if
 * he has no guild id.
 */
#include "connector/actions/sociaty_action.h"
#include "practice/answers.h"

namespace zizod::practice {
namespace {

Ref<SociatyDto> ownGuild(Visit& visit) {
    if (visit.player().sociatyId.empty()) throw Refusal(Errors::SOCIATY_IS_NULL, "尚未加入英灵殿");
    return &visit.kept<SociatyDto>("/sociaty/sociatyInfo");
}

const Feature feature("guild", [](Answers& answers) { answers.on(SociatyAction::sociatyInfo, ownGuild); });

} // namespace
} // namespace zizod::practice
