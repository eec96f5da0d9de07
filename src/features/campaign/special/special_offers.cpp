/*
 * Prices and sells the buff and the extra attempts of an activity instance. SpecialBuff::of()
 * finds out which of the two buffs an entry has and what it costs, while offerAttempt() takes its
 * price straight from the entry. Both offers ask the player first and send the request from the
 * `buy` callback. That callback holds copies, since the entry may be replaced while the question
 * is open.
 */
#include "features/campaign/special/special_offers.h"

#include "connector/actions/party_action.h"
#include "connector/ask.h"
#include "features/campaign/data/instance_data.h"
#include "game/gain.h"
#include "game/price.h"
#include "rules/prices.h"
#include "shell/session.h"
#include "ui/notice.h"

namespace zizod {

std::optional<SpecialBuff> SpecialBuff::of(const PartyInstanceDto& entry) {
    // A filled inspireDeplete decides, even if protectDeplete is filled too.
    const bool inspires = !entry.inspireDeplete.empty();
    const auto price = diamondsIn(inspires ? entry.inspireDeplete : entry.protectDeplete);
    if (!price) return {};
    return SpecialBuff{inspires, *price, inspires ? entry.inspire : entry.protect};
}

void offerBuff(const PartyInstanceDto& entry) {
    if (entry.count <= 0) return red("挑战次数已用完！");
    const auto buff = SpecialBuff::of(entry);
    if (!buff) return;

    const auto buy = [buff = *buff, id = entry.id, tips = entry.tips] {
        auto asked =
            buff.inspires ? ask(PartyAction::inspire(id), "请求鼓舞") : ask(PartyAction::protect(id), "请求铁壁");
        asked.apply([id, tips](PetOrItemDto& reply) {
            stow(&reply);
            InstanceData::setInspire(id);
            FloatText::redMessage(tips);
        });
    };
    confirmPrice(gettext(buff->inspires ? "是否消耗{0}钻石鼓舞？" : "是否消耗{0}钻石铁壁？", buff->price),
                 diamonds(buff->price), buy, tooFewDiamonds());
}

void offerAttempt(const PartyInstanceDto& entry, Callback<> bought) {
    // Gold goes before diamonds: with depleteMoney 500 and depletePoint 20 the price is 500 gold.
    const bool forGold = entry.depleteMoney > 0;
    const Price price = forGold ? gold(entry.depleteMoney) : diamonds(entry.depletePoint);
    if (price.amount <= 0) return red("本日挑战次数已用完");

    // The new list is stored before `bought` runs, so a caller that goes on from there reads the
    // new attempts.
    const auto buy = [id = entry.id, currency = price.currency, bought] {
        ask(PartyAction::partyInstanceDeplete(id, currency))
            .apply(Session::scope(), [](ListDto& reply) { InstanceData::receiveSpecialData(&reply); })
            // After the time-out nothing goes on by itself.
            .then(Session::scope(), [bought] { bought.once(); });
    };
    confirmPrice(gettext("挑战次数不足，请进行购买"), price, buy,
                 {.text = forGold ? "金币不足，无法购买" : "钻石不足，无法购买"});
}

} // namespace zizod
