#pragma once

#include "platform/window.h"

namespace zizod {

/// Turns what the window reports into touches. The stage connects it.
void takePointer(const PointerInput& input);
/// Forgets all fingers without telling anybody.
void forgetPointers();

} // namespace zizod
