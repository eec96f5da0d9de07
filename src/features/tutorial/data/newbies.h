#pragma once

namespace zizod {

/// How far the player has come in the tutorial.
struct Newbies {
    static constexpr int FIRST_BATTLES = 10;
    static constexpr int ARENA_GUIDE = 60;

    static bool hasFinishGroup(int group);
};

} // namespace zizod
