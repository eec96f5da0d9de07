/*
 * Three small cards of the hub that keep no data of their own: one sends a gift code and books
 * what it brings, the others lead to other screens.
 */
#include "features/activities/hub/small_panels.h"

#include "connector/actions/party_action.h"
#include "connector/ask.h"
#include "controls/tap.h"
#include "controls/tap_at_enter.h"
#include "features/campaign/data/instance_data.h"
#include "features/campaign/open_campaign.h"
#include "features/shop/open_shop.h"
#include "game/gain.h"
#include "ui/notice.h"

namespace zizod {

GiftCodeWin::GiftCodeWin() {
    tapAtEnter(view->inputTxt, view->confirmBtn);
    tap(view->confirmBtn, [this] {
        const std::string code = view->inputTxt->text();
        // An empty code is answered here and isn't sent.
        if (code.empty()) return red("请输入礼品码");
        ask(PartyAction::getKeyReward(code), "礼品码").apply([](KeyRewardDto& reply) { gain(reply.petOrItemDto); });
    });
}

ActivityCopyWin::ActivityCopyWin(const PartyDto& activity) {
    view->descTxt->text(activityTimeText(activity));
    tap(view->activityBtn, [] { openSpecialStages(); });
    // Whether the elite map is open is asked at the tap, so a change while the card is shown still
    // counts.
    tap(view->specialBtn, [] { InstanceData::showBossInstance() ? openEliteMap() : red("精英副本尚未开启"); });
}

ActivityDoublePointWin::ActivityDoublePointWin() { tap(view->doBtn, openShop); }

} // namespace zizod
