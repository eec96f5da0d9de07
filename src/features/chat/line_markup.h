#pragma once

#include "rules/massage_data.h"

namespace zizod {

/// The words of a line without a link, as they were typed.
std::string plainText(const MassageData& line);

/// A line with a link as markup. All that its sender wrote reads as text, but for the one tag with which invitations
/// stress a name or a stake.
std::string linkMarkup(const MassageData& line);

} // namespace zizod
