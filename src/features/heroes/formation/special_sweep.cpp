/*
 * Checks whether an activity instance may be swept, and sweeps it; with no attempts left it offers
 * one first and then starts again.
 */
#include "features/heroes/formation/special_sweep.h"

#include "connector/actions/pve_battle_action.h"
#include "connector/ask.h"
#include "features/campaign/data/instance_data.h"
#include "features/campaign/open_campaign.h"
#include "ui/scenes.h"

namespace zizod {

bool canSweepSpecial(int instanceId, int difficulty) {
    const auto instance = InstanceData::getSpecialDataById(instanceId);
    // An unknown instance can't be swept. With an openGroupId of 2, difficulties 1 and 2 pass and
    // 3 doesn't.
    return instance && difficulty <= instance->openGroupId;
}

void sweepSpecial(Scope& owner, int instanceId, int difficulty) {
    const auto instance = InstanceData::getSpecialDataById(instanceId);
    if (!instance) return;
    // The callback enters from the top, so the count is tested afresh.
    if (instance->count <= 0)
        return offerSpecialAttempt(*instance, {owner, [=, &owner] { sweepSpecial(owner, instanceId, difficulty); }});
    ask(PveBattleAction::clearPartyInstance(instanceId, difficulty), "扫荡活动副本")
        .apply([instanceId](auto& result) {
            InstanceData::useSpecialAttempt(instanceId);
            collectSweep(result);
        })
        .then(Scenes::stay(), [](auto& result) { openSweepResult(&result); });
}

} // namespace zizod
