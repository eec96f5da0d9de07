/*
 * Sells a fund once to each player and hands out two kinds of tiers: those by level need the fund,
 * those by the number of buyers are open to everybody. The account keeps only marks in its taken
 * list, one for the purchase and one for each claimed tier; all else is worked out anew for each
 * request. statusOf judges tiers for the display, the claim and the red dot alike, so that the
 * three agree.
 */
#include "connector/actions/party_action.h"
#include "practice/answers.h"
#include "practice/answers/activities/hub.h"
#include "practice/answers/requirements.h"
#include "rules/states.h"

namespace zizod::practice {
namespace {

constexpr auto FUND = "fund";
/// Of the world's people, since the first player came.
constexpr int PEOPLE_BUY_A_DAY = 50;
constexpr int BY_LEVEL = FundList::BY_LEVEL, BY_BUYERS = FundList::BY_BUYERS;

const Value& writtenFund(const Visit& visit) { return visit.world.ready("/party/worldBoonDto"); }

const Value& tiersOf(const Visit& visit, int kind) {
    return writtenFund(visit)[kind == BY_LEVEL ? "fundRewards" : "worldBoonRewards"];
}

int buyers(Visit& visit) {
    int players = 0, days = 0;
    for (const Visit* one : visit.realm.accounts()) {
        players += one->hasTaken(FUND);
        // The account that has been here longest sets the days, and its first day adds none.
        days = std::max(days, one->dayNumber() - 1);
    }
    // A written count of 200, an oldest account on its day 4 and two players who bought give 200 +
    // 3 * 50 + 2 = 352.
    return writtenFund(visit)["worldBoonCount"].whole() + days * PEOPLE_BUY_A_DAY + players;
}

// Kind 1 and index 3 give "fund 1/3". These marks are saved with the account, so another spelling
// would make claimed tiers claimable again.
std::string tierName(int kind, int index) { return "fund " + std::to_string(kind) + "/" + std::to_string(index); }

int statusOf(Visit& visit, int kind, int index, int limit) {
    // For a level tier, the level alone isn't enough without the purchase. Buyer tiers look at the
    // total, whoever bought.
    const bool reached =
        kind == BY_LEVEL ? visit.hasTaken(FUND) && visit.player().grade >= limit : buyers(visit) >= limit;
    return rewardStatus(visit.hasTaken(tierName(kind, index)), reached);
}

int statusOf(Visit& visit, int kind, const Value& tier) {
    return statusOf(visit, kind, tier["index"].whole(), tier["limit"].whole());
}

Ref<WorldBoonDto> fundNow(Visit& visit) {
    const auto fund = visit.world.record<WorldBoonDto>(writtenFund(visit));
    fund->hasPay = visit.hasTaken(FUND);
    fund->worldBoonCount = buyers(visit);
    for (const auto& tier : fund->fundRewards) tier->status = statusOf(visit, BY_LEVEL, tier->index, tier->limit);
    for (const auto& tier : fund->worldBoonRewards) tier->status = statusOf(visit, BY_BUYERS, tier->index, tier->limit);
    return fund;
}

Ref<WorldBoonDto> buy(Visit& visit) {
    // Asked before the VIP level and the payment, so that nobody pays twice.
    if (visit.hasTaken(FUND)) throw Refusal(Errors::PARTY_MAX_TIMES, "已购买过开服基金");
    requireVip(visit, visit.config().WORLD_BOON_VIP_LIMIT);
    visit.pay(DIAMONDS, visit.config().WORLD_BOON_PAY_LIMIT);
    // The mark follows the payment but precedes fundNow, whose reply already shows the fund as
    // bought and counts this buyer.
    visit.account().taken.push_back(FUND);
    return fundNow(visit);
}

Ref<GetWorldBoonReward> claimFundTier(Visit& visit, int kind, int index) {
    // tiersOf takes every kind but BY_LEVEL for the buyers' list, so other numbers have to be
    // stopped here.
    if (kind != BY_LEVEL && kind != BY_BUYERS) throw Refusal(Errors::PARAM_IS_NULL_OR_ERROR, "参数错误");
    const Value tier = tierWith(tiersOf(visit, kind), index);
    requireClaimable(statusOf(visit, kind, tier));
    // Set before the reply is built, so that fundNow shows the tier as taken.
    visit.account().taken.push_back(tierName(kind, index));
    const auto reply = make<GetWorldBoonReward>();
    reply->reward = visit.give(visit.world.list<PackUnitDto>(tier["rewards"]));
    reply->worldBoonDto = fundNow(visit);
    return reply;
}

const Feature fundAnswers("fund", [](Answers& answers) {
    answers.on(PartyAction::worldBoonDto, fundNow);
    answers.on(PartyAction::worldBoonPay, buy);
    answers.on(PartyAction::getWorldBoonReward, claimFundTier);
});

} // namespace

// Stops at the first tier that can be claimed, and looks at the level tiers first.
bool fundRewardWaits(Visit& visit) {
    for (const int kind : {BY_LEVEL, BY_BUYERS})
        for (const Value& tier : tiersOf(visit, kind).items())
            if (statusOf(visit, kind, tier) == WorldBoonRewardDto::RewardStatus_Enable) return true;
    return false;
}

} // namespace zizod::practice
