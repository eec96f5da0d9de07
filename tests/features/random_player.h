#pragma once

#include "features/screens.h"

namespace zizod {

/// Lets a random player loose on some screens: `const RandomPlayer randomPlayer(screens);` below a feature's table.
///
/// In each round he opens one of them from the city and taps, holds, drags and types wherever a finger reaches, while
/// the gateway now and then refuses, delays, keeps silent or drops the link. Then he has to find his way back to the
/// city, where the holders must agree with the gateway. A failure prints the seed and his last steps.
///
/// It makes a test "RandomPlayer.ACCOUNT" for each account of the screens. $ZIZOD_STEPS and $ZIZOD_SEED make it a
/// longer or another run; with $ZIZOD_PICTURES all steps are written down there.
class RandomPlayer {
public:
    explicit RandomPlayer(const ScreenTable& table, std::source_location place = std::source_location::current()) {
        letLoose(table.lines, place);
    }
    /// With lines of his own, where some in the table show made-up data: `randomPlayer = {WINDOW(AdWin), …}`.
    RandomPlayer(std::initializer_list<Screen> screens, std::source_location place = std::source_location::current()) {
        letLoose(screens, place);
    }

private:
    static void letLoose(std::span<const Screen> screens, std::source_location place);
};

} // namespace zizod
