/*
 * Keeps a team as a packed list in the order of adding, and writes it out as exactly five
 * comma-separated slots, padded after the last hero.
 */
#include "features/heroes/formation/line_up.h"

#include "base/text.h"
#include "shell/records/rows.h"

namespace zizod {

LineUp::LineUp(const std::vector<Ref<PetDto>>& heroes) {
    for (const auto& hero : heroes) add(hero);
}

bool LineUp::holds(int staticId) const { return bool(firstWith(heroes_, &PetDto::staticId, staticId)); }

void LineUp::add(const Ref<PetDto>& hero) {
    // A null, a sixth hero or a second one with the same staticId is dropped silently. The limit
    // also keeps the slot loops below within their five places.
    if (hero && size() < TEAM_LIMIT_NUM && !holds(hero->staticId)) heroes_.push_back(hero);
}

void LineUp::remove(int staticId) {
    std::erase_if(heroes_, [staticId](const auto& hero) { return hero->staticId == staticId; });
}

std::string LineUp::uniqueIds() const {
    std::vector<std::string> slots(TEAM_LIMIT_NUM, "0");
    for (int slot = 0; slot < size(); ++slot) slots[slot] = heroes_[slot]->uniqueId;
    return join(slots, ",");
}

std::string LineUp::staticIds() const {
    std::vector<std::string> slots(TEAM_LIMIT_NUM);
    for (int slot = 0; slot < size(); ++slot) slots[slot] = std::to_string(heroes_[slot]->staticId);
    return join(slots, ",");
}

} // namespace zizod
