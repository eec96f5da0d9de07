/*
 * Reads a gate's level from the game configuration at each call; a gate without a constant has
 * level 0.
 */
#include "features/common/door.h"

#include "game/gates.h"
#include "shell/records/game_info.h"
#include "shell/records/player_info.h"

namespace zizod {

int Gate::level() const { return constant ? GameInfo::config().*constant : 0; }

bool Gate::reached() const { return PlayerInfo::level() >= level(); }

bool Gate::admits() const { return levelReached(level(), refusal); }

} // namespace zizod
