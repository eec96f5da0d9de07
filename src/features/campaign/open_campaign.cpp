#include "features/campaign/open_campaign.h"

namespace zizod {

void openCampaign() {
    if (campaignGate.admits()) notOpenYet();
}

void openStage(int, Highlight) { wayBackNotOpenYet(); }

void returnToStage(int, bool, std::string) { wayBackNotOpenYet(); }

void openSweepResult(Ref<InstanceClearResult>) { notOpenYet(); }

void openSpecialStages(int) {
    if (specialStagesGate.admits()) notOpenYet();
}

void openBossResult(Ref<RewardResult>) { wayBackNotOpenYet(); }

void openExpedition(bool) {
    if (expeditionGate.admits()) wayBackNotOpenYet();
}

void openExpeditionEnemy(int) { notOpenYet(); }

void openTeamBattle() {
    if (teamBattleGate.admits()) wayBackNotOpenYet();
}

void openTeamRoom(Ref<HaveTeamDto>) { notOpenYet(); }

} // namespace zizod
