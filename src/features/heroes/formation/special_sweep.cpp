#include "features/heroes/formation/special_sweep.h"

#include "connector/actions/party_action.h"
#include "connector/actions/pve_battle_action.h"
#include "connector/ask.h"
#include "features/campaign/data/instance_data.h"
#include "features/campaign/open_campaign.h"
#include "game/price.h"
#include "ui/notice.h"

namespace zizod {
namespace {

void offerAttempt(Scope& owner, const PartyInstanceDto& instance, int difficulty) {
    const bool forGold = instance.depleteMoney > 0;
    const Price price = forGold ? gold(instance.depleteMoney) : diamonds(instance.depletePoint);
    if (price.amount <= 0) return red("本日挑战次数已用完");

    const auto buy = [&owner, id = instance.id, difficulty, price, forGold] {
        if (!canPay(price, {.text = forGold ? "金币不足，无法购买" : "钻石不足，无法购买"})) return;
        ask(PartyAction::partyInstanceDeplete(id, price.currency))
            .apply([](ListDto& instances) { InstanceData::recevieSpecialData(&instances); })
            .then(owner, [&owner, id, difficulty] { sweepSpecial(owner, id, difficulty); });
    };
    confirmPrice(gettext("挑战次数不足，请进行购买"), price, Callback<>(owner, buy));
}

} // namespace

bool canSweepSpecial(int instanceId, int difficulty) {
    const auto instance = InstanceData::getSpecialDataById(instanceId);
    return instance && difficulty <= instance->openGroupId;
}

void sweepSpecial(Scope& owner, int instanceId, int difficulty) {
    const auto instance = InstanceData::getSpecialDataById(instanceId);
    if (!instance) return;
    if (instance->count <= 0) return offerAttempt(owner, *instance, difficulty);
    ask(PveBattleAction::clearPartyInstance(instanceId, difficulty), "扫荡活动副本").apply([instanceId](auto& result) {
        InstanceData::useSpecialAttempt(instanceId);
        openSweepResult(&result);
    });
}

} // namespace zizod
