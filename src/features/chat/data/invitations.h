#pragma once

#include "base/scope.h"

#include <string>

namespace zizod {

// What other features' screens invite with: a line with a link, whose body comes from `zMsg`. Each of the two ways can
// be used once in 15 seconds.

void inviteByWorldChannel(const std::string& body);
/// `sent` runs when the server has taken the line.
void inviteByWhisper(const std::string& friendId, const std::string& body, Callback<> sent);

} // namespace zizod
