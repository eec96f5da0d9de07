#include "features/tutorial/data/newbies.h"

#include "base/text.h"
#include "shell/records/player_info.h"

#include <algorithm>

namespace zizod {

bool Newbies::hasFinishGroup(int group) {
    const auto player = PlayerInfo::playerDto();
    return player && std::ranges::count(wholeNumbers(player->newbieStep, ';'), group) > 0;
}

} // namespace zizod
