#pragma once

#include "base/ref.h"

namespace zizod {

/// The quality of a hero, battle unit, piece of equipment, item or rune; 0 for anything else.
int qualityOf(Ref<Counted> record);

} // namespace zizod
