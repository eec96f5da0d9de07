#pragma once

#include "controls/text_input.h"
#include "rules/typed_text.h"

namespace zizod {

/// Takes emoji out of what is typed, cuts what is too long, and empties the field at a forbidden word.
void guardTyping(TextInput& input, const TypedText& rule);
/// Whether the text may be sent; tells the player when not.
bool isAcceptable(const std::string& text, const TypedText& rule);
/// Whether the field still holds what was sent. What the player has typed since, an answer must leave alone.
bool stillHolds(const TextInput& input, const std::string& sent);

} // namespace zizod
