#pragma once

#include "controls/text_input.h"
#include "controls/zizod_button.h"

namespace zizod {

/// Enter in the field counts as a tap on the button that sends it, as long as that can be tapped.
void tapAtEnter(const Ref<TextInput>& field, const Ref<ZizodButton>& button);

} // namespace zizod
