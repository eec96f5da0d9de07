/*
 * Passes each call on to the map, the stage or the sweep window; of these doors only the main map
 * is held behind a gate here.
 */
#include "features/campaign/open_campaign.h"

#include "features/campaign/map/common_sweep_win.h"
#include "features/campaign/map/goto_instance.h"
#include "features/campaign/map/instance_scene.h"

namespace zizod {

void openCampaign() {
    if (!campaignGate.admits()) return;
    // Comes after the gate, so that a refused call leaves the record as it was.
    InstanceData::clearRecord();
    InstanceScene::open();
}

void openEliteMap() { InstanceScene::open(BOSS_MAP); }

void openStage(int id, Highlight highlight) { gotoInstanceById(id, false, highlight == Highlight::yes, ""); }

void returnToStage(int id, bool won, std::string stars) { gotoInstanceById(id, won, false, stars); }

void collectSweep(const InstanceClearResult& result) { CommonSweepWin::collect(result); }

void openSweepResult(Ref<InstanceClearResult> result) { CommonSweepWin::openSweep(result); }

} // namespace zizod
