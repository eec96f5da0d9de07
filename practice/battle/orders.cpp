/*
 * Makes a wanted skill result come up in a running fight. A name in `SEQUELS` is the consequence
 * of an effect, so that effect is laid on a side; any other name puts a sample skill into a side's
 * queue of ordered fires or casts.
 */
#include "practice/battle/orders.h"

#include "base/text.h"
#include "messages/catalogue.h"
#include "wire/record_type.h"

#include <algorithm>

namespace zizod::practice {
namespace {

constexpr std::string_view RESULT_PREFIX = "SkillResult_";

/// A result that follows from an effect, and how that effect must lie for it to come next.
struct Sequel {
    std::string_view name;
    bool onOtherSide = false;
    int32_t turns = 0;
    double shareOfLife = 0;
    bool onCards = false;
};

// Matched by the whole name. For a side with 5000 life, "112_2" lays an effect worth 100 for one
// turn.
constexpr Sequel SEQUELS[] = {
    {.name = "102_2", .shareOfLife = 0.02},
    {.name = "105_1", .onOtherSide = true, .turns = 9},
    {.name = "110_2", .onOtherSide = true, .turns = 2},
    {.name = "112_2", .turns = 1, .shareOfLife = 0.02},
    {.name = "112_3", .shareOfLife = 0.02},
    {.name = "114_2"},
    {.name = "114_3", .onOtherSide = true, .turns = 9},
    {.name = "115_2", .shareOfLife = 0.02},
    {.name = "118_2", .shareOfLife = 0.02},
    {.name = "201_1"},
    {.name = "202_1", .onCards = true},
    {.name = "203_1"},
    {.name = "219_1", .onCards = true},
    {.name = "221_1", .onCards = true},
};

Ref<SkillDto> sampleOf(const Fight& fight, int32_t logicId) {
    for (const Side& side : fight.sides)
        for (const auto& skill : side.member->extraSkills)
            if (skill->logicId == logicId) return skill;
    throw std::runtime_error("this battle has no such skill; one begun with 'battle' has them all");
}

void prepare(Fight& fight, Side& side, const Ref<SkillDto>& skill, const Sequel& sequel) {
    Side& carrier = sequel.onOtherSide ? fight.other(side) : side;
    Effect effect{.skill = skill, .turns = sequel.turns, .onCards = sequel.onCards};
    // Thorns hold a share, the skill's strength, where the others hold an amount of life. That
    // amount is taken from the side that gave the order, even if the other one carries the effect.
    effect.value = effect.is(Logic::thorns) ? strengthOf(*skill) : sequel.shareOfLife * side.member->maxHp;
    carrier.put(effect);
    if (!sequel.onOtherSide || !effect.is(Logic::chill)) return;
    // A side spared after an earlier freeze could not be frozen again yet, so the sparing is
    // lifted.
    carrier.spared = 0;
    side.orderedFires.push_back(skill);
}

} // namespace

std::vector<std::string> resultNames() {
    std::vector<std::string> names;
    for (const RecordType* type : messageCatalogue().all())
        if (type->name().starts_with(RESULT_PREFIX)) names.emplace_back(type->name().substr(RESULT_PREFIX.size()));
    return names;
}

void order(Fight& fight, Side& side, const std::string& resultName) {
    if (std::ranges::count(resultNames(), resultName) == 0)
        throw std::runtime_error("the results are " + join(resultNames(), " "));
    // The number before the underscore is the logic id: "105_1" asks for logic 105.
    const auto skill = sampleOf(fight, toWhole(resultName));
    const auto sequel = std::ranges::find(SEQUELS, resultName, &Sequel::name);
    // Without a sequel the skill is queued: logics before `empower` go to the fires, the rest to
    // the casts.
    if (sequel != std::end(SEQUELS)) return prepare(fight, side, skill, *sequel);
    (logicOf(*skill) < Logic::empower ? side.orderedFires : side.orderedCasts).push_back(skill);
}

} // namespace zizod::practice
