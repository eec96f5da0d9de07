/*
 * Runs a hunt for diamonds in which a try is paid for once, may be rolled twice, and ends when its
 * result is accepted. roll opens a try if none is open, and accept closes it, counts it and gives
 * the diamonds. The open try is kept apart from the day's count, so a new day renews the tries
 * without losing one that is paid for.
 */
#include "connector/actions/party_action.h"
#include "practice/answers.h"
#include "practice/answers/activities/hub.h"

namespace zizod::practice {
namespace {

constexpr int ROLLS_PER_TRY = 2;

struct AxeTries : Record {
    int32_t ended = 0;
    RECORD(AxeTries, Record, "practice.AxeTries", ended)
};
/// A try that is paid for waits until it is accepted, over lost links and days.
struct AxeOffer : Record {
    int32_t diamonds = 0, rolls = 0;
    RECORD(AxeOffer, Record, "practice.AxeOffer", diamonds, rolls)
};
SAVED_RECORDS(AxeTries, AxeOffer)

const Value& writtenHunt(const Visit& visit) { return visit.world.ready("/party/findAxeDto"); }

int priceOfTry(const Visit& visit) { return writtenHunt(visit)["rewardMix"].whole(); }

// Only accepted tries count: of 3 a day, 2 are left after the first is accepted.
int triesLeft(Visit& visit) { return writtenHunt(visit)["lastTimes"].whole() - visit.today<AxeTries>().ended; }

Ref<FindAxeDto> huntNow(Visit& visit) {
    const auto hunt = visit.world.record<FindAxeDto>(writtenHunt(visit));
    hunt->lastTimes = triesLeft(visit);
    renewDates(*hunt, visit.realm.clock);
    return hunt;
}

Ref<TryFindAxeDto> roll(Visit& visit) {
    auto& offer = visit.state<AxeOffer>();
    // No rolls means that no try is open. Only then are the limit and the price asked for, so the
    // second roll is free.
    if (offer.rolls == 0) {
        if (triesLeft(visit) <= 0) throw Refusal(Errors::PARTY_TODAY_MAX_TIMES, "今日次数已用完");
        visit.pay(DIAMONDS, priceOfTry(visit));
    }
    // The second draw replaces the first, even if it is lower. Further calls repeat that result
    // and draw nothing.
    if (offer.rolls < ROLLS_PER_TRY) {
        ++offer.rolls;
        offer.diamonds = drawLot(visit.realm.chance, visit.world["activities"]["axe"]);
    }
    const auto reply = make<TryFindAxeDto>();
    reply->getPoint = offer.diamonds;
    return reply;
}

Ref<FindAxeConfirmDto> accept(Visit& visit) {
    auto& offer = visit.state<AxeOffer>();
    // Tests and closes the try in one step, so the same result can't be accepted twice.
    if (std::exchange(offer.rolls, 0) == 0) throw Refusal(Errors::PARTY_REWARD_IS_NULL, "还没有寻到斧头");
    // Counts for the day of acceptance, even if the try was paid for the day before. It comes
    // before huntNow, whose reply shows the tries left.
    ++visit.today<AxeTries>().ended;
    const auto reply = make<FindAxeConfirmDto>();
    reply->reward = visit.give(DIAMONDS, offer.diamonds);
    reply->findAxeDto = huntNow(visit);
    return reply;
}

const Feature axeHuntAnswers("axe hunt", [](Answers& answers) {
    answers.on(PartyAction::findAxeDto, huntNow);
    answers.on(PartyAction::tryFindAxeDto, roll);
    answers.on(PartyAction::findAxeConfirm, accept);
});

} // namespace

bool axeHuntWaits(Visit& visit) { return triesLeft(visit) > 0 && lightsDot(visit, priceOfTry(visit)); }

} // namespace zizod::practice
