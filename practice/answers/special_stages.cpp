/*
 * Serves the activity list, filling the world's prepared entries with what this player has used,
 * bought, blessed and cleared today or before. Buying, fighting and sweeping go through openEntry,
 * which builds that list anew, so the later checks read counts, prices and blessings off the entry
 * and not off the records. Fights and sweeps then share openSpecial and paySpecial. A won battle
 * comes back through the BattleEnd handler, which raises the cleared difficulty that the next list
 * shows.
 */
#include "practice/answers/special_stages.h"

#include "connector/actions/party_action.h"
#include "connector/actions/pve_battle_action.h"
#include "practice/answers.h"
#include "practice/answers/requirements.h"
#include "practice/answers/shop/top_up.h"
#include "practice/answers/world_boss.h"
#include "practice/battle/challenges.h"
#include "rules/prices.h"

namespace zizod::practice {

/// Each by the entry's id.
struct SpecialsToday : Record {
    // Counts by the id as text; countUp relies on a missing key reading as 0. Of `blessed` only
    // the presence of the key matters, as fillIn asks with `has`.
    Value used, bought, blessed;
    RECORD(SpecialsToday, Record, "practice.SpecialsToday", used, bought, blessed)
};

struct SpecialsCleared : Record {
    Value difficulty; // the highest that he has won, by the entry's id
    RECORD(SpecialsCleared, Record, "practice.SpecialsCleared", difficulty)
};

SAVED_RECORDS(SpecialsToday, SpecialsCleared)

namespace {

constexpr int ACTIVITY = PartyInstanceDto::InstanceType_Party;
constexpr int VETERAN_HAS_CLEARED = PartyInstanceDto::Grade_Difficult;
constexpr double INSPIRED_STRIKES = 2, PROTECTED_SUFFERS = 0.5;

void countUp(Value& counts, int id) { counts.set(std::to_string(id), counts[std::to_string(id)].whole() + 1); }

// The veteran's floor is applied on reading and never saved, so a veteran without any wins here
// still counts as having cleared everything up to VETERAN_HAS_CLEARED.
int clearedOf(Visit& visit, int id) {
    const int cleared = visit.state<SpecialsCleared>().difficulty[std::to_string(id)].whole();
    return std::max(cleared, visit.isVeteran() ? VETERAN_HAS_CLEARED : 0);
}

// Both blessings share one record: an entry without an inspire price shows it as `protect`, every
// other one as `inspire`.
void fillIn(Visit& visit, PartyInstanceDto& entry) {
    const SpecialsToday& today = visit.today<SpecialsToday>();
    const std::string key = std::to_string(entry.id);
    if (entry.type == ACTIVITY) {
        // The privilege can only raise the quota: an entry with 2 and a privilege of 3 gives 3, a
        // privilege of 1 leaves 2.
        entry.maxCount = std::max(entry.maxCount, privilege(visit, StaticVip::VipLogic_PartyInstanceQuota));
        // From here on this is the highest difficulty he has cleared, not the highest he may
        // enter; beginActivity adds the one step.
        entry.openGroupId = clearedOf(visit, entry.id);
    } else {
        describeWorldBoss(visit, entry);
    }
    const int bought = today.bought[key].whole();
    // With a quota of 2, 1 bought and 2 used, 1 attempt is left.
    entry.count = entry.maxCount + bought - today.used[key].whole();
    // Prices of 0 mean that no more can be bought today; buySpecialAttempt refuses on them.
    if (bought >= privilege(visit, StaticVip::VipLogic_PartyInstanceBuyQuota))
        entry.depleteMoney = entry.depletePoint = 0;
    (entry.inspireDeplete.empty() ? entry.protect : entry.inspire) = today.blessed.has(key);
}

Ref<ListDto> entries(Visit& visit) {
    const auto list = as<ListDto>(visit.world.readyReply("/party/partyInstance"));
    for (const auto& entry : list->itemsOf<PartyInstanceDto>()) fillIn(visit, *entry);
    return list;
}

Ref<PartyInstanceDto> openEntry(Visit& visit, int id) {
    const auto entry = findOrRefuse(entries(visit)->itemsOf<PartyInstanceDto>(), id, &PartyInstanceDto::id,
                                    {Errors::PARTY_INSTANCE_NON_EXIST, "活动副本不存在"});
    // The entry's own closeTip is the text of either refusal.
    requireLevel(visit, entry->openGrade, entry->closeTip.c_str());
    requireVip(visit, entry->openVipGrade, entry->closeTip.c_str());
    return entry;
}

Ref<ListDto> buySpecialAttempt(Visit& visit, int id, int currency) {
    const auto entry = openEntry(visit, id);
    // A currency other than these two gives a price of 0 and is refused like a used-up quota.
    const int price = currency == GOLD ? entry->depleteMoney : currency == DIAMONDS ? entry->depletePoint : 0;
    if (price <= 0) throw Refusal(Errors::PARTY_TODAY_MAX_TIMES, "今日购买次数已用完");
    // He has bought it already, and missed the answer.
    if (entry->count > 0) return entries(visit);
    // Paying comes before counting, so a refused payment adds no attempt. The list is then built
    // again to show the new count.
    visit.pay(currency, price);
    countUp(visit.today<SpecialsToday>().bought, id);
    return entries(visit);
}

/// The handler that sells one of the two blessings, for the rest of the day.
auto sells(std::string PartyInstanceDto::*price, int error) {
    // Captures by value, since the handler is called long after `sells` has returned. It uses
    // openEntry and not openSpecial because entries of either type can be blessed.
    return [=](Visit& visit, int id) {
        const auto entry = openEntry(visit, id);
        const auto diamonds = diamondsIn(*entry.*price);
        if (!diamonds) throw Refusal(error, "这个副本没有这种祝福");
        // One purchase sets one of the two flags, and either flag blocks both handlers, so an
        // entry is blessed once a day at most.
        if (entry->inspire || entry->protect) throw Refusal(error, "今日的祝福已经生效");
        const auto paid = visit.pay(DIAMONDS, *diamonds);
        countUp(visit.today<SpecialsToday>().blessed, id);
        return paid;
    };
}

Ref<PvpBattleDto> beginActivity(Visit& visit, int id, int difficulty) {
    // A repeated request gets the battle that it began, before any check or payment. The value
    // compared here must stay equal to the subject set below.
    if (const auto battle = justEntered(visit, BattleKind::activity, Value::list({id, difficulty}))) return battle;
    const auto entry = openSpecial(visit, id, ACTIVITY);
    // After clearing 2 of 5 he may enter 1 to 3; after clearing all 5 the minimum of 6 and 5 keeps
    // him at 5.
    if (difficulty < 1 || difficulty > std::min(entry->openGroupId + 1, entry->groupMaxId))
        throw Refusal(Errors::PARTY_DIFFCULT_NOT_OPEN, "该难度尚未开启");
    requireNoDuel(visit);
    // Challenges count difficulties from 0, requests from 1.
    const auto challenge = activityChallenge(visit, id, difficulty - 1);
    challenge->subject = Value::list({id, difficulty});
    bless(*challenge, *entry);
    // Comes after the checks and the building of the challenge, so a refusal in those costs no
    // attempt.
    paySpecial(visit, *entry);
    visit.happened(Event::party);
    return as<PvpBattleDto>(beginBattle(visit, challenge));
}

Ref<PvpBattleForItemDto> enterSpecial(Visit& visit, int id, int difficulty) {
    const auto reply = make<PvpBattleForItemDto>();
    reply->pvpBattleDto = beginActivity(visit, id, difficulty);
    return reply;
}

Ref<InstanceClearResult> sweepSpecial(Visit& visit, int id, int difficulty) {
    const auto entry = openSpecial(visit, id, ACTIVITY);
    // Unlike a fight, a sweep gets no step beyond what is cleared: with 2 cleared, 3 is refused.
    if (difficulty < 1 || difficulty > entry->openGroupId)
        throw Refusal(Errors::PARTY_DIFFCULT_NOT_CLEAR, "通关该难度后才能扫荡");
    // Builds the challenge only for its prize, the same that a fight at this difficulty is set up
    // with; no battle begins.
    const auto prize = activityChallenge(visit, id, difficulty - 1)->prize;
    paySpecial(visit, *entry);
    visit.happened(Event::party);
    const auto result = make<InstanceClearResult>();
    // Has to be read before `give`, so that the reply can show a grade gained by the prize.
    result->beforeGrade = visit.player().grade;
    result->petOrItems = {visit.give(prize)};
    result->afterGrade = visit.player().grade;
    return result;
}

const BattleEnd specialStageEnded(BattleKind::activity, [](Visit& visit, const Outcome& outcome) {
    const auto& subject = outcome.challenge.subject.items();
    const int id = subject.at(0).whole(), difficulty = subject.at(1).whole();
    // The record only rises: winning 2 again after 3 changes nothing, nor does a veteran's win
    // within his floor.
    if (outcome.won && difficulty > clearedOf(visit, id))
        visit.state<SpecialsCleared>().difficulty.set(std::to_string(id), difficulty);
});

const Feature specialStageAnswers("special stages", [](Answers& answers) {
    answers.on(PartyAction::partyInstance, entries);
    answers.on(PartyAction::partyInstanceDeplete, buySpecialAttempt);
    answers.on(PartyAction::inspire, sells(&PartyInstanceDto::inspireDeplete, Errors::PARTY_INSTANCE_INSPIRE));
    answers.on(PartyAction::protect, sells(&PartyInstanceDto::protectDeplete, Errors::PARTY_INSTANCE_PROTECT));
    answers.on(PveBattleAction::enterPartyInstance, enterSpecial);
    answers.on(PveBattleAction::clearPartyInstance, sweepSpecial);
    answers.amend<AllInstanceDto>([](Visit& visit, AllInstanceDto& all) { all.partys = entries(visit); });
});

} // namespace

Ref<PartyInstanceDto> openSpecial(Visit& visit, int id, int type) {
    const auto entry = openEntry(visit, id);
    if (entry->type != type) throw Refusal(Errors::PARTY_INSTANCE_NON_EXIST, "活动副本不存在");
    return entry;
}

// Trusts the count in `entry`, so the entry must come from openSpecial in the same request.
// Stamina is paid first: if that is refused, no attempt is counted.
void paySpecial(Visit& visit, const PartyInstanceDto& entry) {
    if (entry.count <= 0) throw Refusal(Errors::PARTY_TODAY_MAX_TIMES, "今日挑战次数已用完");
    visit.pay(STAMINA, entry.instance->needStrength);
    countUp(visit.today<SpecialsToday>().used, entry.id);
}

// Changes the player's side of the challenge by factors, so it must run before beginBattle:
// strikes of 1 become 2, suffers of 1 become 0.5.
void bless(Challenge& challenge, const PartyInstanceDto& entry) {
    if (entry.inspire) challenge.mine->strikes *= INSPIRED_STRIKES;
    if (entry.protect) challenge.mine->suffers *= PROTECTED_SUFFERS;
}

} // namespace zizod::practice
