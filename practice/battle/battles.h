#pragma once

#include "practice/battle/fight.h"
#include "practice/battle/lineups.h"

/// What a feature needs to begin a battle and to hear of its end. The moves in between are not its affair.
namespace zizod::practice {

enum class BattleKind : int32_t {
    stage, ///< Of any of the three maps.
    activity,
    worldBoss,
    guildBoss,
    expedition,
    team,
    ladder,
    tournament, ///< By rounds against a person, or in real time.
    ranked,
    invitation,
    contest,
    bet,
    random,
};

/// A battle as it is begun. challenges.h makes one of each kind; change in it what the feature's rules ask for.
struct Challenge : Record {
    int32_t kind = 0;
    Ref<AbstractBattleDto> head; // of the class that the client expects, with the fields of that class
    Ref<Lineup> mine;
    Many<Ref<Lineup>> waves; // the enemies, one after the other; only a stage has several
    double pace = 1;
    int32_t lesson = 0;
    Many<std::string> conditions; // of a stage's second and third star, each "condition,value"
    Many<Ref<PackUnitDto>> prize; // of an activity or a team battle
    int32_t stake = 0;            // of a bet, each side's
    Value subject;                // the feature's own: what it must know again at the end
    bool trial = false;           // begun by the console, so that no feature hears of it
    RECORD(Challenge, Record, "practice.Challenge", kind, head, mine, waves, pace, lesson, conditions, prize, stake,
           subject, trial)

    bool is(BattleKind one) const { return kind == int32_t(one); }
};

/// How a battle stands for one player, and at last how it has ended.
struct Outcome {
    const Challenge& challenge;
    const Side &own, &enemy;
    bool won = false;
    int32_t rounds = 0; ///< Of all waves, with the present one.
    Tally tally;        ///< The same.
    /// What the client will be shown, of the kind's class. Stages, activities, team battles and the bosses' gold are
    /// paid already; ranks, points and stakes are the feature's to settle, and to write into it.
    Ref<RewardResult> reward;
};

/// A constant of this class in any source file hears of each end of a battle of its kind: won, lost or left, once for
/// each account in it, before the reward is sent. The events `hand`, `hit`, `lines`, `skills` and `pvp` are reported
/// for it. A next battle is begun with `Realm::later`, when this one's end has been told.
///
///     const BattleEnd ladderEnd(BattleKind::ladder, [](Visit& player, const Outcome& outcome) { … });
struct BattleEnd {
    BattleEnd(BattleKind kind, void (*hear)(Visit& player, const Outcome& outcome));
};

/// In a battle of any kind, or in the hand game before one.
bool isFighting(Visit& player);
/// Refuses while he fights in real time. Ask it before he pays for a battle.
void requireNoDuel(Visit& player);
/// Whether any account is in a battle by rounds of this kind and `subject`, also while it is away.
bool isFought(const Realm& realm, BattleKind kind, const Value& subject);

/// Begins a battle by rounds, and returns its record for the reply or push. One that he is still in is lost.
Ref<AbstractBattleDto> beginBattle(Visit& player, const Ref<Challenge>& challenge);

/// The battle of this kind and `subject` that he has entered and not yet touched; else empty. He has paid for it and
/// missed the answer, so answer his second request with it.
Ref<PvpBattleDto> justEntered(Visit& player, BattleKind kind, const Value& subject);

/// Begins a real-time battle of `mine`, who moves first, and the one enemy. Both get a `BattleStartNotify`.
void beginDuel(Realm& realm, const Ref<Challenge>& challenge);
/// The same once the two have played the hand game for the first move, which ends in a `MoraResultNotify`. Tell them to
/// play it with a `BattleRoomNotify`. `decided` runs as the duel begins.
void beginHandGame(Realm& realm, const Ref<Challenge>& challenge, std::function<void()> decided = {});
/// Ends his hand game, if he is in one, without a battle and without a word.
void callOffHandGame(Visit& player);

} // namespace zizod::practice
