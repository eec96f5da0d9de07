#pragma once

#include "display/display_object.h"

namespace zizod {

/// As `tap`, for what leads out of a screen: Escape does the same while a finger could reach the control. Of all that
/// are on display the uppermost counts.
void wayOut(Ref<DisplayObject> control, Step<DisplayObject> step);

/// Only the key, for a control that answers touches in its own way.
void keysLeaveBy(Ref<DisplayObject> control, std::function<void()> step);

/// Keeps the keys from all below: only a way out inside the cover answers to Escape, and here to a phone's back key
/// too. For what hides the game, such as another program's view.
void coverKeys(Ref<DisplayObject> cover);

} // namespace zizod
