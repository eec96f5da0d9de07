#include "features/common/door.h"

#include "game/gates.h"
#include "shell/records/game_info.h"
#include "shell/records/player_info.h"
#include "ui/notice.h"
#include "ui/scenes.h"

namespace zizod {

int Gate::level() const { return GameInfo::config().*constant; }

bool Gate::reached() const { return PlayerInfo::level() >= level(); }

bool Gate::admits() const { return levelReached(level(), refusal); }

void notOpenYet() { red("暂未开放，敬请期待"); }

void wayBackNotOpenYet() {
    if (Scenes::inBattle()) Scenes::changeScene(Scenes::CITY);
    notOpenYet();
}

} // namespace zizod
