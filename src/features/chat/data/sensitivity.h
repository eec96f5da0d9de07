#pragma once

#include "rules/forbidden_words.h"

namespace zizod {

/// Starts to load the forbidden words, unless they are there. Every login does.
void loadSensitivity();

/// What every name and notice that the player types is checked against: `getSensitivity().foundIn(name)`. All texts
/// pass until the file has come; the server checks them again.
const ForbiddenWords& getSensitivity();

} // namespace zizod
