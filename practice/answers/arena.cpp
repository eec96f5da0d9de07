/*
 * Turns the rival label on for players whose grade is at least the configured `LV_LIMIT_9`.
 */
#include "practice/answers.h"

namespace zizod::practice {
namespace {

const Feature feature("arena", [](Answers& answers) {
    answers.label(LabelDto::LabelEnum_Rival,
                  [](Visit& visit) { return visit.player().grade >= visit.config().LV_LIMIT_9; });
});

} // namespace
} // namespace zizod::practice
