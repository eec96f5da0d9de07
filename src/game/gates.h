#pragma once

#include <string>

namespace zizod {

/// Whether the player's level reaches the gate. When not, the text shows in red, translated, with the gate as {0}.
bool levelReached(int gate, std::string text = "{0}级开启");
/// The same for the VIP level.
bool vipReached(int gate, std::string text);

} // namespace zizod
