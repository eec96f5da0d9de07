#pragma once

namespace zizod {

/// How far the player has come in the tutorial.
struct Newbies {
    static constexpr int FIRST_BATTLES = 10;
    static constexpr int DRAW_GUIDE = 40;
    static constexpr int ARENA_GUIDE = 60;

    static bool hasFinishGroup(int group);
    /// Enters it into the player's record. The server has a list of its own.
    static void finish(int group);
    /// The group that is being taught; 0 for none.
    static int group();
    static void group(int active);

    /// While it is set, a hero who joins a full team takes the last open slot.
    static bool sForceAddTeam();
    static void sForceAddTeam(bool on);
};

} // namespace zizod
