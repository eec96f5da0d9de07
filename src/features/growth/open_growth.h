#pragma once

#include "display/display_object.h"
#include "features/common/door.h"
#include "messages/fashion.h"
#include "rules/gate_level.h"

#include <string>

namespace zizod {

inline constexpr Gate godSoulGate{GateLevel::godSoul};
inline constexpr Gate fateWeaponGate{GateLevel::fateWeapon, "召唤师{0}级开放"};
inline constexpr Gate pantheonGate{GateLevel::pantheon};

void openGodSoul();
void openFateWeapon();
/// The heroes' affection, and the initiative that it gives.
void openPantheon();

void openWardrobe();
Ref<DisplayObject> openFashionInfo(Ref<StaticPlayerRole> fashion);
/// A fashion's figure and bonuses, for the caller to place. Without a name it shows the fashion's own.
Ref<DisplayObject> makeFashionPreview(Ref<StaticPlayerRole> fashion, std::string name = {});

} // namespace zizod
