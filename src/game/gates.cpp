/*
 * Compares a value of the player with a gate and shows the text only when the value falls short.
 */
#include "game/gates.h"

#include "shell/records/player_info.h"
#include "ui/notice.h"

namespace zizod {

namespace {

// Equality is enough: level 30 passes gate 30 silently, level 29 shows the text with 30 and
// returns false.
bool reached(int level, int gate, std::string text) {
    if (level < gate) red(std::move(text), gate);
    return level >= gate;
}

} // namespace

bool levelReached(int gate, std::string text) { return reached(PlayerInfo::level(), gate, std::move(text)); }

bool vipReached(int gate, std::string text) { return reached(PlayerInfo::vipLevel(), gate, std::move(text)); }

} // namespace zizod
