#pragma once

#include "display/display_object.h"

namespace zizod {

/// Lists a member's privileges for as long as the mouse rests on the object.
void explainMembershipOnHover(Ref<DisplayObject> object);

} // namespace zizod
