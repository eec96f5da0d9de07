#pragma once

#include <functional>

namespace zizod {

class CoopSdk;

/// Plays the video that greets a new player, in place of the launcher's screen and with the game hidden behind it.
/// `prepare` runs once, as the video starts, fails or is skipped, and builds what is seen after it.
/// The video ends with the kit.
void playIntro(CoopSdk& kit, std::function<void()> prepare);

} // namespace zizod
