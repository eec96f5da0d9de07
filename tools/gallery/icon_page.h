#pragma once

#include "display/display_object.h"

namespace zizod {

/// Every kind of record as an icon. It needs the shared layouts.
Ref<DisplayObject> iconPage();

} // namespace zizod
