#pragma once

#include "display/container.h"
#include "messages/battle.h"

#include <array>

namespace zizod {

/// A buff in force, and the skill that causes it. Neither is missing.
struct SkillBuffData {
    Ref<SkillBuffDto> skillBuffDto;
    Ref<SkillDto> skillDto;
};
using SkillBuffs = std::vector<SkillBuffData>;

/// Where the signs of buffs stand in their holder, in design units: what helps in one line, what harms in another.
struct SignLine {
    Point first, step;
};
using SignLines = std::array<SignLine, 2>;

/// Fills the holder with an effect of that family for each buff whose skill asks for one, and perhaps for each ban.
void showBuffMarks(const Ref<Container>& holder, const char* family, const SkillBuffs& buffs, bool bansToo,
                   const SignLines& lines = {});

} // namespace zizod
