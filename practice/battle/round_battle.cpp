/*
 * Runs a battle wave by wave and keeps it replayable. A step is played on the referee first and
 * noted in the saved record only if it wasn't refused, so that a new object can rebuild the wave
 * from its seed and steps. When a round ends the wave, `conclude` either carries totals, life and
 * energy over to the next or settles the whole battle. `state` draws on pictures taken between
 * rounds to show the last round again.
 */
#include "practice/battle/round_battle.h"

#include "messages/activity.h"
#include "practice/battle/outcomes.h"
#include "practice/battle/refusals.h"
#include "practice/realm.h"

namespace zizod::practice {

/// All it takes to play the present wave again up to where it stands.
struct SavedBattle : Record {
    Ref<Challenge> challenge;
    int32_t wave = 0;
    uint32_t seed = 0;
    Many<Value> steps;
    int32_t rounds = 0; // these five: of the waves before
    int32_t skillsFired = 0;
    int32_t bestBlow = 0;
    int32_t mostLines = 0;
    Many<int32_t> hands;
    RECORD(SavedBattle, Record, "practice.SavedBattle", challenge, wave, seed, steps, rounds, skillsFired, bestBlow,
           mostLines, hands)
};

struct BattleUnderWay : Record {
    Ref<SavedBattle> battle;
    RECORD(BattleUnderWay, Record, "practice.BattleUnderWay", battle)
};

SAVED_RECORDS(SavedBattle, BattleUnderWay)

RoundBattle::RoundBattle(Visit& player) : player_(player), battle_(player.state<BattleUnderWay>().battle) {
    if (battle_) restore();
}

RoundBattle::~RoundBattle() = default;

Ref<Challenge> RoundBattle::challengeOf(const Visit& player) {
    const auto& battle = player.state<BattleUnderWay>().battle;
    return battle ? battle->challenge : nullptr;
}

// Replays the noted steps on a fresh referee, which the same seed leads to the same place. It
// calls `playRound` and `playCast`, since `move` and `cast` would note each step again in the very
// list that this loop walks.
void RoundBattle::restore() {
    try {
        beginWave();
        for (const Value& step : battle_->steps) {
            const auto number = [&](size_t at) { return step[at].whole(); };
            const std::string& kind = step.items().at(0).text();
            if (kind == "move") playRound({Move::Kind(number(1)), {number(2), number(3), number(4), number(5)}});
            if (kind == "cast") playCast(step[1].text(), step[2]);
            if (kind == "order") referee_->order(Seat(number(1) != 0), step[2].text());
        }
    } catch (const std::exception&) {
        referee_.reset();
    }
    if (isRunning()) return;
    // It isn't whole, or was saved under other rules, by which its steps lead elsewhere.
    referee_.reset();
    player_.state<BattleUnderWay>().battle = nullptr;
}

Ref<Challenge> RoundBattle::untouched() const {
    return isRunning() && battle_->wave == 0 && battle_->steps.empty() ? battle_->challenge : nullptr;
}

bool RoundBattle::hasJustEntered(int stageId) const {
    const auto stage = untouched() ? as<PveBattleDto>(untouched()->head) : nullptr;
    return stage && stage->instanceId == stageId;
}

// A battle still running is settled as lost first, and its reward isn't handed on. The new record
// must stand in `battle_` before `beginWave`, which reads challenge and seed from it.
Ref<AbstractBattleDto> RoundBattle::begin(const Ref<Challenge>& challenge) {
    leave();
    battle_ = player_.state<BattleUnderWay>().battle = make<SavedBattle>();
    battle_->challenge = challenge;
    battle_->seed = player_.realm.chance.nextSeed();
    challenge->head->id = player_.newKey("b");
    beginWave();
    if (!isRunning()) conclude(*lastRound_);
    return state();
}

void RoundBattle::beginWave() {
    const Challenge& challenge = *battle_->challenge;
    const auto& enemy = challenge.waves.at(battle_->wave);
    // Only another player can begin, and only with the higher priority: at 5 against 5 the
    // player's own side opens.
    const bool enemyBegins = enemy->isPlayer && enemy->member->priority > challenge.mine->member->priority;
    referee_.emplace(challenge.mine, enemy, termsOf(challenge), battle_->seed, enemyBegins ? ANTI : MY);
    casts_.clear();
    lastRound_ = nullptr;
    if (enemyBegins) {
        // Taken before the enemy's turn, so that the client can play that turn from here;
        // `roundBegan_` below already includes it.
        lastRoundBegan_ = picture();
        lastRound_ = referee_->enemyOpens();
    }
    roundBegan_ = picture();
}

Ref<PveRoundResult> RoundBattle::move(const Move& move) {
    return lastAnswer_.to(stepOf(move), [&] {
        require(isRunning(), Errors::BATTLE_NOT_EXIST);
        const auto round = playRound(move);
        // Noted before `conclude`, because `nextWave` empties the list: noted after it, this step
        // would be replayed in the wrong wave.
        note(stepOf(move));
        if (!isRunning()) conclude(*round);
        return round;
    });
}

Ref<PveRoundResult> RoundBattle::playRound(const Move& move) {
    const auto round = referee_->round(move);
    round->myProcessResult = progressOf(outcome());
    // The copy takes this round's casts in front, as `lastRoundBegan_` shows the table before
    // them. The answer itself goes without them, for each was already returned by `cast`.
    lastRound_ = make<PveRoundResult>(*round);
    auto& replayed = lastRound_->myActiveSkillResults;
    replayed.insert(replayed.begin(), casts_.begin(), casts_.end());
    casts_.clear();
    lastRoundBegan_ = std::exchange(roundBegan_, picture());
    return round;
}

Ref<ActiveSkillResult2> RoundBattle::cast(const std::string& heroId, const Value& targets) {
    const Value step = stepOf(heroId, targets);
    return lastAnswer_.to(step, [&] {
        require(isRunning(), Errors::BATTLE_NOT_EXIST);
        const auto result = playCast(heroId, targets);
        note(step);
        return result;
    });
}

Ref<ActiveSkillResult2> RoundBattle::playCast(const std::string& heroId, const Value& targets) {
    const auto result = referee_->cast(MY, heroId, targetsOf(targets));
    // The table has moved on since that round, so `state` shows just the present until the next
    // one. A refused cast throws above and leaves the round in place.
    lastRound_ = nullptr;
    return casts_.emplace_back(result);
}

Ref<ListDto> RoundBattle::skip() {
    return lastAnswer_.to("skip", [&] {
        require(isRunning(), Errors::BATTLE_NOT_EXIST);
        // No step is noted for this: concluding either empties the list or drops the record.
        const auto rounds = referee_->playOut();
        rounds.back()->myProcessResult = progressOf(outcome());
        lastRound_ = nullptr;
        conclude(*rounds.back());
        return listOf(rounds);
    });
}

void RoundBattle::order(Seat seat, const std::string& resultName) {
    require(isRunning(), Errors::BATTLE_NOT_EXIST);
    referee_->order(seat, resultName);
    note(Value::list({"order", int(seat), resultName}));
}

void RoundBattle::note(const Value& step) { battle_->steps.push_back(step); }

void RoundBattle::conclude(PveRoundResult& last) {
    const bool goesOn = referee_->hasWon(MY) && battle_->wave + 1 < std::ssize(battle_->challenge->waves);
    attachReward(last, goesOn ? nextWave() : end());
}

Ref<RewardResult> RoundBattle::nextWave() {
    // Already holds the earlier waves, so the fields are set, not added to: 4 rounds before and 3
    // now are stored as 7. It must be read out before `beginWave` replaces the referee.
    const Outcome sofar = outcome();
    battle_->rounds = sofar.rounds;
    battle_->skillsFired = sofar.tally.skillsFired;
    battle_->bestBlow = sofar.tally.bestBlow;
    battle_->mostLines = sofar.tally.mostLines;
    battle_->hands = sofar.tally.hands;
    // The next referee is dealt from this lineup, also after a restore, so life and energy must be
    // written back here.
    battle_->challenge->mine->member->currentHp = sofar.own.life();
    battle_->challenge->mine->member->power = sofar.own.member->power;
    battle_->seed = player_.realm.chance.nextSeed();
    battle_->steps.clear();
    ++battle_->wave;
    beginWave();

    const auto reward = make<PveRewardResult>();
    reward->nextBattle = as<PveBattleDto>(picture());
    return reward;
}

Ref<RewardResult> RoundBattle::end() {
    // `battle_` still holds the record, which `outcome` needs in the next line and `picture`
    // afterwards.
    player_.state<BattleUnderWay>().battle = nullptr;
    return settle(player_, outcome());
}

Ref<RewardResult> RoundBattle::leave() {
    auto reward = make<RewardResult>();
    if (isRunning()) {
        referee_->giveUp(MY);
        reward = end();
    }
    referee_.reset();
    lastAnswer_.forget();
    return reward;
}

Outcome RoundBattle::outcome() const {
    Outcome now{*battle_->challenge,
                referee_->side(MY),
                referee_->side(ANTI),
                referee_->hasWon(MY),
                battle_->rounds + referee_->roundIndex(),
                referee_->side(MY).tally};
    // Counts add up over the waves while records take the larger: a best blow of 900 before and
    // 700 now stays 900.
    now.tally.skillsFired += battle_->skillsFired;
    now.tally.bestBlow = std::max(now.tally.bestBlow, battle_->bestBlow);
    now.tally.mostLines = std::max(now.tally.mostLines, battle_->mostLines);
    now.tally.hands.insert(now.tally.hands.begin(), battle_->hands.begin(), battle_->hands.end());
    return now;
}

Ref<AbstractBattleDto> RoundBattle::picture() {
    const auto record = copyOf(battle_->challenge->head);
    referee_->describe(*record);
    const auto progress = progressOf(outcome());
    if (const auto stage = as<PveBattleDto>(record)) {
        stage->monsterIndex = battle_->wave + 1;
        stage->towRate = progress->towRate;
        stage->threeRate = progress->threeRate;
    }
    if (const auto activity = as<PartyBattleDto>(record)) {
        activity->conditionValue = progress->conditionValue;
        activity->rewardValue = progress->rewardValue;
    }
    return record;
}

Ref<AbstractBattleDto> RoundBattle::state() {
    // An ended battle can still be shown while its last round is held; after a `skip` that ends it
    // there is none, and the request is refused.
    require(isRunning() || (referee_ && lastRound_), Errors::BATTLE_NOT_EXIST);
    const auto record = picture();
    record->lastRoundResult = lastRound_;
    if (lastRound_) record->lastRoundBattle = lastRoundBegan_;
    return record;
}

} // namespace zizod::practice
