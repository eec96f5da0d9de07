#pragma once

#include "display/ui_text_field.h"

namespace zizod {

/// An amount as the player reads it: in full below a million, then in ten-thousands, "113万".
std::string amountText(int64_t value);

/// Counts a field up by `add` while it swells and shrinks again. `done` runs when the end value shows.
/// A field has one count: a new one, or `endCount`, ends the former in silence.
void countUp(int oldValue, Ref<UITextField> field, int add, double time = 0.5, std::function<void()> done = {});
/// The same for a field that reads like "35/60".
void countUpOf(int oldValue, int maxValue, Ref<UITextField> field, int add, double time = 0.5);
void endCount(Ref<UITextField> field);

} // namespace zizod
