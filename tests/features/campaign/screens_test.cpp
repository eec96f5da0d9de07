#include "features/random_player.h"

#include "features/campaign/map/chest_bar.h"
#include "features/campaign/map/common_sweep_win.h"
#include "features/campaign/map/instance_info_win.h"
#include "features/campaign/map/instance_precious_notify_win.h"
#include "features/campaign/map/instance_scene.h"
#include "features/campaign/open_campaign.h"
#include "practice/battle/challenges.h"

namespace zizod {
namespace {

template<class Row> Ref<Row> lastOf(const char* table) {
    const auto& world = practice::World::get();
    return world.list<Row>(world["stages"][table]).back();
}

Ref<InstanceClearResult> sweepOf(int stageId) {
    const auto fight = make<PetOrItemDto>();
    fight->addPackUnit = practice::stageOf(stageId)->rewardItems;
    const auto result = make<InstanceClearResult>();
    result->petOrItems.assign(3, fight);
    return result;
}

/// Lets what comes on step by step get to its end.
void playOut(PlayerFixture& game) {
    game.comeToRest();
    game.pass(3);
}

const ScreenTable screens = {
    SCREEN(InstanceScene, openCampaign(); playOut(game)),
    SCREEN(InstanceScene, openCampaign(); playOut(game)).named("NewPlayer").playedBy("ann"),
    SCREEN(InstanceScene, openEliteMap(); playOut(game)).named("Elite"),
    SCREEN(InstanceInfoWin, openStage(13140, Highlight::yes); playOut(game)),
    SCREEN(InstanceInfoWin, openStage(20104, Highlight::yes); playOut(game)).named("Elite"),
    WINDOW(StarBoxWin, 1, lastOf<AreaStarBoxListDto>("chests")->starBox->itemsOf<AreaStarBoxDto>().back()),
    WINDOW(InstancePreciousNotifyWin, lastOf<TreasureStoreDto>("treasures")),
    SCREEN(CommonSweepWin, CommonSweepWin::openSweep(sweepOf(17070)); playOut(game)),
};
const RandomPlayer randomPlayer(screens);

} // namespace
} // namespace zizod
