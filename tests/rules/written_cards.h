#pragma once

#include "rules/cards.h"

namespace zizod {

/// Cards as people write them: "2d Tc Qh As", "*" for a joker, "5h*" for a card turned into one, "." for an empty
/// place.
Cards cards(std::string_view text);

/// The other way round.
std::string written(const Cards& cards);

} // namespace zizod
