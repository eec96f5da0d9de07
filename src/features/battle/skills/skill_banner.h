#pragma once

#include "messages/battle.h"

namespace zizod {

class BattleScene;

/// Appends the band across the dimmed stage that shows a hero and the name of its active skill.
void appendActiveSkillBanner(BattleScene& scene, const Ref<ActiveSkillResult>& result);

/// Appends the two bands of a combined skill, one for each of its heroes, whose icons are marked meanwhile.
void appendComposeSkillBanner(BattleScene& scene, const Ref<ActiveSkillResult>& result);

} // namespace zizod
