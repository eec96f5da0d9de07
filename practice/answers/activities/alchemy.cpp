/*
 * Makes gold, from the day's free uses first and then for diamonds. nextOffer works out amount,
 * price and limits, and makeGold starts from that same offer, so that a player is charged by the
 * terms he is shown. Both read the day's counts from AlchemyToday.
 */
#include "connector/actions/party_action.h"
#include "practice/answers.h"
#include "practice/answers/activities/hub.h"
#include "practice/answers/shop/top_up.h"

namespace zizod::practice {
namespace {

/// What one use makes, in won stages of the player's level.
constexpr int STAGES_WORTH = 12;

struct AlchemyToday : Record {
    int32_t free = 0, paid = 0;
    RECORD(AlchemyToday, Record, "practice.AlchemyToday", free, paid)
};
SAVED_RECORDS(AlchemyToday)

Ref<AlchemyDto> nextOffer(Visit& visit) {
    const auto reply = as<AlchemyDto>(visit.world.readyReply("/party/alchemyDto"));
    // Levels count from 1 and the table from 0. If a stage at level 5 is worth 50, entry 4 is read
    // and one use makes 600.
    reply->addMoney = STAGES_WORTH * visit.world["growth"]["stageMoney"][size_t(visit.player().grade - 1)].whole();
    reply->alchemyMax = privilege(visit, StaticVip::VipLogic_AlchemyMaxQuota);
    reply->freeMax = privilege(visit, StaticVip::VipLogic_FreeAlchemyMaxQuota);
    reply->freeQuota = visit.today<AlchemyToday>().free;
    reply->alchemyQuota = visit.today<AlchemyToday>().paid;
    return reply;
}

Ref<GetAlchemyDto> makeGold(Visit& visit) {
    const auto offer = nextOffer(visit);
    auto& used = visit.today<AlchemyToday>();
    if (used.free < offer->freeMax) {
        ++used.free;
    } else {
        if (used.paid >= offer->alchemyMax) throw Refusal(Errors::DAY_ALCHEMY_MAX, "今日炼金次数已用完");
        // The limit is checked before paying and the use counted after, so an exception from pay
        // leaves the count as it was.
        visit.pay(DIAMONDS, offer->depletePoint);
        ++used.paid;
    }
    const auto reply = make<GetAlchemyDto>();
    // Luck multiplies the offer: 600 with a drawn 2 gives 1200.
    reply->rewardMoney = offer->addMoney * drawLot(visit.realm.chance, visit.world["shops"]["alchemyLuck"]);
    visit.give(GOLD, reply->rewardMoney);
    visit.happened(Event::alchemy);
    return reply;
}

const Feature alchemyAnswers("alchemy", [](Answers& answers) {
    answers.on(PartyAction::alchemyDto, nextOffer);
    answers.on(PartyAction::getAlchemy, makeGold);
});

} // namespace
} // namespace zizod::practice
