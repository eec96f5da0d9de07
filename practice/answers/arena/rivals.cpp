/*
 * Lets players fight for places on the ladder. The overview shows a row of rivals and remembers
 * it; an attack on one of them spends one of the day's attempts and begins a battle, and at its
 * end `settleAttack` swaps the two if the lower has beaten the higher, and writes the log. Attacks
 * by people from below go through the same settlement without a battle. Battles that a player
 * starts also add to his score of the day, which opens reward tiers to claim, while places are
 * rewarded by mail at a fixed hour.
 */
#include "connector/actions/rival_action.h"
#include "practice/answers.h"
#include "practice/answers/arena/ladder.h"
#include "practice/answers/cards.h"
#include "practice/answers/item_use.h"
#include "practice/answers/shop/top_up.h"
#include "practice/battle/challenges.h"
#include "practice/find_or_refuse.h"
#include "rules/gate_level.h"
#include "rules/prices.h"
#include "rules/shop_prices.h"

namespace zizod::practice {
namespace {

using Log = RivalLogDto;
using Tier = RivalScoreRewardDto;

/// How far above a player his rivals stand, in hundredths of his own place.
constexpr int STEPS_UP[] = {4, 9, 14, 19, 26};
constexpr int TOP_PLACES = 10, SETTLING_HOUR = 21;
constexpr size_t LOGGED_BATTLES = 20;
constexpr int WIN_SCORE = 10, LOSS_SCORE = 5;
constexpr int ATTACKS_OF_PEOPLE_A_DAY = 3;

// Outlasts the day, unlike `LadderDay`. A `bestPlace` of 0 means that no climb has been recorded
// yet.
struct LadderPast : Record {
    Many<Ref<Log>> log; // the oldest first
    int32_t bestPlace = 0;
    RECORD(LadderPast, Record, "practice.LadderPast", log, bestPlace)

    void begin(Visit& visit) {
        if (visit.isVeteran()) log = visit.world.list<Log>(visit.world.ready("/rival/battleLog"));
    }
};

// `fought` counts his own attacks and `attacked` those by people against him; `claimed` holds the
// ids of reward tiers.
struct LadderDay : Record {
    int32_t fought = 0, bought = 0, score = 0, attacked = 0;
    Many<int32_t> claimed;
    RECORD(LadderDay, Record, "practice.LadderDay", fought, bought, score, attacked, claimed)
};
SAVED_RECORDS(LadderPast, LadderDay)

/// Whom he was shown last. They stay his rivals although the ladder moves while he chooses.
struct ShownRivals {
    std::vector<Visit*> rivals;
};

int requirePlace(Visit& visit) {
    if (const int place = ladderPlace(visit)) return place;
    throw Refusal(Errors::PLAYER_GRADE_NOT_ENOUGH,
                  "竞技场" + std::to_string(visit.config().*GateLevel::ladder) + "级开启");
}

int freeAttempts(Visit& visit) {
    return vipPrivilege(vipRow(visit), StaticVip::VipLogic_RivalQuota).value_or(visit.config().RIVAL_FREE_QUOTA);
}

int attempts(Visit& visit) {
    const LadderDay& day = visit.today<LadderDay>();
    // With 10 free, one purchase of 5, no tickets and 12 battles fought, 3 are left.
    return freeAttempts(visit) + day.bought * visit.config().BUY_RIVAL_QUOTA + duelTicketsUsed(visit) - day.fought;
}

/// Near the top, where too few stand above him, those below him fill the row.
std::vector<Visit*> rivalsOf(Visit& visit) {
    // Read before his own place is asked for: this drops the unknown ids, so that places and
    // indices agree.
    const auto ladder = ladderOf(visit.realm);
    const int own = ladderPlace(visit);
    std::vector<Visit*> rivals;
    int above = own, below = own;
    for (const int step : STEPS_UP) {
        // Each rival stands a share of the player's place above him, and at least one place above
        // the rival before. From 100 the row is 96, 91, 86, 81, 74. From 10 the shares round down
        // to 0, 0, 1, 1 and 2, so the other rule decides and gives 9, 8, 7, 6, 5. From 3 it gives
        // 2 and 1; then `above` falls under 1 and stays there, and 4, 5, 6 follow from below.
        above = std::min(above - 1, own - own * step / 100);
        const int place = above >= 1 ? above : ++below;
        // Places past the ladder's end are left out, so the row may be shorter than five.
        if (place <= std::ssize(ladder)) rivals.push_back(ladder[place - 1]);
    }
    return rivals;
}

Ref<RivalPlayerDto> rivalRow(Visit& player) {
    const auto row = make<RivalPlayerDto>();
    row->rank = ladderPlace(player);
    row->playerDto = memberOf(player, PetTeamDto::TeamIndex_Rival);
    return row;
}

/// `maxRank` is a band's best place. Empty below the last band.
Ref<RivalRankRewardDto> bandOf(int place) {
    // Both ends belong to the band: one from 11 to 20 takes in 11 as well as 20.
    for (const auto& band : World::get().list<RivalRankRewardDto>(World::get().ready("/rival/rankRewards")))
        if (place >= band->maxRank && place <= band->mixRank) return band;
    return {};
}

Ref<RivalDto> overview(Visit& visit) {
    const auto reply = make<RivalDto>();
    reply->rank = requirePlace(visit);
    reply->rankReward = bandOf(reply->rank);
    reply->quota = attempts(visit);
    reply->quotaMax = freeAttempts(visit);
    reply->buyQuotaTimes = visit.today<LadderDay>().bought;
    // Stores the row while walking through it, so that `attack` accepts whoever is shown here.
    for (Visit* rival : visit.live<ShownRivals>().rivals = rivalsOf(visit))
        reply->competitor.push_back(rivalRow(*rival));
    return reply;
}

Ref<ListDto> topPlaces(Visit& visit) {
    const auto ladder = ladderOf(visit.realm);
    std::vector<Ref<RivalPlayerDto>> rows;
    // Needs ten on the ladder, as `at` throws beyond its end.
    for (int i = 0; i < TOP_PLACES; ++i) rows.push_back(rivalRow(*ladder.at(i)));
    return listOf(rows);
}

Ref<LastRivalQuotaDto> lastQuota(Visit& visit) {
    const auto reply = make<LastRivalQuotaDto>();
    reply->quota = attempts(visit);
    return reply;
}

Ref<BuyRivalQuotaDto> buyAttempts(Visit& visit) {
    requirePlace(visit);
    LadderDay& day = visit.today<LadderDay>();
    if (day.bought >= visit.config().RIVAL_MAX_BUY_QUOTA)
        throw Refusal(Errors::RIVAL_BUY_QUOTA_TIMES_MAX, "今日购买次数已达上限");
    // Compares what is left, not what was bought. With 10 free and 9 left he may buy, and a
    // purchase of 5 then takes him to 14.
    if (attempts(visit) >= freeAttempts(visit)) throw Refusal(Errors::RIVAL_QUOTA_IS_MAX, "挑战次数已满");
    // The price goes by the purchases before this one. The count rises only after paying, so a
    // payment that throws leaves it as it was.
    visit.pay(DIAMONDS, ladderAttemptPrice(visit.config(), day.bought));
    const auto reply = make<BuyRivalQuotaDto>();
    reply->buyQuotaTimes = ++day.bought;
    reply->quota = attempts(visit);
    return reply;
}

Ref<PvpBattleDto> attack(Visit& visit, const std::string& rivalId) {
    requirePlace(visit);
    Visit& rival = visit.realm.player(rivalId);
    // The row as it would be now counts as well, which also covers a player to whom nothing has
    // been shown yet. Both lists hold pointers to visits, so the rival is compared by address.
    if (std::ranges::count(visit.live<ShownRivals>().rivals, &rival) + std::ranges::count(rivalsOf(visit), &rival) == 0)
        throw Refusal(Errors::RIVAL_NOT_ALLOWED_PLAYER, "不能挑战这位对手");
    if (attempts(visit) <= 0) throw Refusal(Errors::RIVAL_NOT_ENOUGH_QUOTA, "今日挑战次数已用完");
    requireNoDuel(visit);
    const auto challenge = lineupChallenge(BattleKind::ladder, visit, rival);
    // `ladderEnded` finds the rival again by this id.
    challenge->subject = rivalId;
    // Counted at the start and after the refusals above, so a refused attack costs nothing and a
    // begun one costs an attempt whatever its outcome.
    ++visit.today<LadderDay>().fought;
    visit.happened(Event::rival);
    return as<PvpBattleDto>(beginBattle(visit, challenge));
}

void writeLog(Visit& own, Visit& other, int type, bool won, int rankChange) {
    // People get no log, so a battle between an account and a person is written down once.
    if (own.isPerson()) return;
    const auto entry = make<Log>();
    entry->id = own.newKey("l");
    entry->competitorId = other.id();
    entry->competitorName = other.player().nickname;
    entry->competitorGrade = other.player().grade;
    entry->roleId = other.player().roleId;
    entry->logType = type;
    entry->logTime = std::to_string(own.realm.clock.exactly().count());
    entry->win = won;
    // Asked for now, so a swap must be done before the log is written.
    entry->rank = ladderPlace(own);
    entry->rankChange = rankChange;
    auto& log = own.state<LadderPast>().log;
    // With 20 entries the oldest goes first, so the new one doesn't make the list longer.
    if (log.size() >= LOGGED_BATTLES) log.erase(log.begin());
    log.push_back(entry);
}

/// True when the two have changed places.
bool settleAttack(Visit& attacker, Visit& defender, bool won) {
    // Only a win over somebody higher moves the two. If 12 beats 8, he takes place 8 and the loser
    // gets 12; if 8 beats 12, both stay.
    const bool climbs = won && ladderPlace(defender) < ladderPlace(attacker);
    if (climbs) swapOnLadder(attacker, defender);
    writeLog(attacker, defender, Log::RivalLogType_Attack, won, climbs ? Log::RankChange_Up : Log::RankChange_Same);
    // The same battle from the defender's side, hence the reversed result.
    writeLog(defender, attacker, Log::RivalLogType_Defend, !won, climbs ? Log::RankChange_Down : Log::RankChange_Same);
    return climbs;
}

const BattleEnd ladderEnded(BattleKind::ladder, [](Visit& visit, const Outcome& outcome) {
    Visit& rival = visit.realm.player(outcome.challenge.subject.text());
    visit.today<LadderDay>().score += outcome.won ? WIN_SCORE : LOSS_SCORE;
    if (outcome.won) visit.happened(Event::rivalWin);
    const bool climbs = settleAttack(visit, rival, outcome.won);

    RivalRewardResult& reward = *as<RivalRewardResult>(outcome.reward);
    // Both places are read after the settlement, so they are the new ones.
    reward.myUpRank = ladderPlace(visit);
    reward.targetDownRank = ladderPlace(rival);
    if (!climbs) return;
    reward.myChange = RivalRewardResult::RankChange_Up;
    reward.targetChange = RivalRewardResult::RankChange_Down;
    // Only a climb gets this far. The first one sets the record whatever the place is; after that
    // the number must be smaller: 35 after 40 is a new best, 38 after 35 isn't.
    if (int32_t& best = visit.state<LadderPast>().bestPlace; best == 0 || reward.myUpRank < best)
        reward.surpass_rank = best = reward.myUpRank;
});

// Compares capabilities in place of a battle. The person has to be strictly stronger to win, so on
// a tie the account keeps its place.
void beAttackedFromBelow(Visit& visit) {
    const int place = ladderPlace(visit);
    LadderDay& day = visit.today<LadderDay>();
    if (place == 0 || day.attacked >= ATTACKS_OF_PEOPLE_A_DAY) return;
    const auto ladder = ladderOf(visit.realm);
    // Places count from 1 and indices from 0, so index `place` is the one directly below him. The
    // first person from there on is the nearest.
    const auto person = std::ranges::find_if(ladder.begin() + place, ladder.end(), &Visit::isPerson);
    if (person == ladder.end()) return;
    // Counts even if he holds his place, so the limit is on attacks and not on losses.
    ++day.attacked;
    settleAttack(**person, visit, (*person)->player().capability > visit.player().capability);
}

int statusOf(Visit& visit, int tierId, int needed) {
    const LadderDay& day = visit.today<LadderDay>();
    // Must come first: a claimed tier still has the score that it needs and would look open again.
    if (std::ranges::count(day.claimed, tierId) > 0) return Tier::RewardStatus_HasReward;
    return day.score >= needed ? Tier::RewardStatus_CanReward : Tier::RewardStatus_Doing;
}

Ref<RivalScoreDto> ladderScore(Visit& visit) {
    const auto reply = visit.world.record<RivalScoreDto>(visit.world.ready("/rival/scoreDto"));
    reply->myScore = visit.today<LadderDay>().score;
    for (const auto& tier : reply->rewards) tier->status = statusOf(visit, tier->id, tier->score);
    return reply;
}

// Reads the raw table, but decides by `statusOf` as `ladderScore` does, so the label agrees with
// what `claim` accepts.
bool hasScoreReward(Visit& visit) {
    return std::ranges::any_of(visit.world.ready("/rival/scoreDto")["rewards"].items(), [&](const Value& tier) {
        return statusOf(visit, tier["id"].whole(), tier["score"].whole()) == Tier::RewardStatus_CanReward;
    });
}

Ref<GetScoreRewardDto> claim(Visit& visit, int tierId) {
    // `ladderScore` has already put today's status into the tier, and the two refusals below rely
    // on it.
    const auto tier = findOrRefuse(ladderScore(visit)->rewards, tierId, &Tier::id,
                                   {Errors::RIVAL_SCORE_REWARD_NOT_EXIST, "没有这份奖励"});
    if (tier->status == Tier::RewardStatus_Doing) throw Refusal(Errors::RIVAL_SCORE_NOT_ENOUGH, "积分不足");
    if (tier->status == Tier::RewardStatus_HasReward) throw Refusal(Errors::GET_SCORE_REWARD_REPEAT, "奖励已经领取");
    // Makes `statusOf` report the tier as taken for the rest of the day.
    visit.today<LadderDay>().claimed.push_back(tierId);
    const auto reply = make<GetScoreRewardDto>();
    reply->rewardId = tierId;
    reply->reward = visit.give(tier->reward);
    return reply;
}

void mailRankRewards(Realm& realm) {
    for (Visit* account : realm.accounts()) {
        const int place = ladderPlace(*account);
        // A place that lies in no band gets no mail.
        if (const auto band = bandOf(place))
            account->mail("ladder", {std::to_string(place)}, band->reward->addPackUnit);
    }
}

const Feature rivalAnswers("rivals", [](Answers& answers) {
    answers.on(RivalAction::rival, overview);
    answers.on(RivalAction::lastQuota, lastQuota);
    answers.on(RivalAction::buyQuota, buyAttempts);
    answers.on(RivalAction::battle, attack);
    answers.on(RivalAction::topCompetitor, topPlaces);
    answers.on(RivalAction::battleLog, [](Visit& visit) { return listOf(visit.state<LadderPast>().log); });
    // The log holds references to its entries, so the marks stay in the stored state.
    answers.on(RivalAction::readBattleLog, [](Visit& visit) {
        for (const auto& entry : visit.state<LadderPast>().log) entry->read = true;
    });
    answers.on(RivalAction::scoreDto, ladderScore);
    answers.on(RivalAction::getScoreReward, claim);
    answers.label(LabelDto::LabelEnum_Rival,
                  [](Visit& visit) { return ladderPlace(visit) > 0 && attempts(visit) > 0; });
    answers.label(LabelDto::LabelEnum_RivalScore, hasScoreReward);
    answers.atHour(SETTLING_HOUR, mailRankRewards);
    answers.unasked(30min, beAttackedFromBelow);
});

} // namespace
} // namespace zizod::practice
