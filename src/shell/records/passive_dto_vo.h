#pragma once

#include "base/ref.h"

#include <string>

namespace zizod {

/// The name and icon of a kind of passive skill. Its description comes with each hero.
struct PassiveDtoVo : Counted {
    /// The entry for a hero's `passiveSkillType`; none for the kinds that have no icon.
    static Ref<PassiveDtoVo> getPassiveDtoById(int id);

    int id = 1;
    int icon = 0;
    std::string name;
};

} // namespace zizod
