#include "connector/actions/pvp_qualifying_action.h"
#include "practice/answers.h"

namespace zizod::practice {
namespace {

/// Nobody challenges a player to whom the PvP hub is still closed.
Ref<ListDto> duelInvitations(Visit& visit) {
    if (visit.player().grade < visit.config().LV_LIMIT_12) return listOf(Value::Items());
    return &visit.kept<ListDto>("/pvpqualifying/accpetInviteDto");
}

const Feature feature("arena", [](Answers& answers) {
    answers.on(PvpQualifyingAction::accpetInviteDto, duelInvitations);
    answers.label(LabelDto::LabelEnum_Rival,
                  [](Visit& visit) { return visit.player().grade >= visit.config().LV_LIMIT_9; });
});

} // namespace
} // namespace zizod::practice
