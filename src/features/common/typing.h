#pragma once

#include "controls/text_input.h"
#include "rules/typed_text.h"

namespace zizod {

/// Takes emoji out of what is typed, cuts what is too long, and empties the field at a forbidden word.
void guardTyping(TextInput& input, const TypedText& rule);
/// Whether the text may be sent; tells the player when not.
bool isAcceptable(const std::string& text, const TypedText& rule);
/// For an answer to what the field holds now: the step, which leaves alone what the player has typed since.
std::function<void()> unlessTypedSince(const TextInput& input, std::function<void()> step);

} // namespace zizod
