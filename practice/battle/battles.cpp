/*
 * Starts the kinds of battle and keeps them apart. A duel or hand game bars a new round battle,
 * whereas a running round battle is simply followed by the next; the checks here are what callers
 * ask before they begin one.
 */
#include "practice/battle/battles.h"

#include "practice/battle/duel.h"
#include "practice/battle/hand_game.h"
#include "practice/battle/refusals.h"
#include "practice/battle/round_battle.h"
#include "practice/realm.h"

namespace zizod::practice {
namespace {

// A hand game counts as long as it is there, a duel only while it runs, since a finished one can
// remain with the player.
bool isInDuel(Visit& player) { return HandGame::of(player) || (Duel::of(player) && Duel::of(player)->isRunning()); }

} // namespace

bool isFighting(Visit& player) { return isInDuel(player) || RoundBattle::of(player).isRunning(); }

void requireNoDuel(Visit& player) { require(!isInDuel(player), Errors::HAS_IN_BATTLE); }

bool isFought(const Realm& realm, BattleKind kind, const Value& subject) {
    return std::ranges::any_of(realm.accounts(), [&](const Visit* account) {
        const auto challenge = RoundBattle::challengeOf(*account);
        return challenge && challenge->is(kind) && challenge->subject == subject;
    });
}

Ref<AbstractBattleDto> beginBattle(Visit& player, const Ref<Challenge>& challenge) {
    requireNoDuel(player);
    // Only a finished duel can be left after the check above.
    Duel::of(player) = nullptr;
    // Changes the waves of the challenge itself, so the same challenge shouldn't pass through here
    // twice.
    for (const auto& wave : challenge->waves) weaken(player.realm, *wave);
    return RoundBattle::of(player).begin(challenge);
}

// Gives the battle again if the player has entered this very one and done nothing in it yet;
// otherwise empty.
Ref<PvpBattleDto> justEntered(Visit& player, BattleKind kind, const Value& subject) {
    const auto entered = RoundBattle::of(player).untouched();
    if (!entered || !entered->is(kind) || entered->subject != subject) return {};
    return as<PvpBattleDto>(RoundBattle::of(player).state());
}

void beginDuel(Realm& realm, const Ref<Challenge>& challenge) {
    Visit &first = realm.player(challenge->mine->member->id),
          &second = realm.player(challenge->waves.at(0)->member->id);
    // Open hand games of both players end before the duel begins, as isInDuel() would count them
    // too.
    for (Visit* player : {&first, &second}) callOffHandGame(*player);
    const auto notice = make<BattleStartNotify>();
    notice->firstPlayerId = first.id();
    notice->battleDto = Duel::begin(realm, challenge, MY)->state();
    for (Visit* player : {&first, &second}) player->push(notice);
}

void beginHandGame(Realm& realm, const Ref<Challenge>& challenge, std::function<void()> decided) {
    make<HandGame>(realm, challenge, std::move(decided));
}

void callOffHandGame(Visit& player) {
    // Holds its own reference, so the game outlives close() even if that makes the player let go
    // of it.
    if (const Ref<HandGame> game = HandGame::of(player)) game->close();
}

} // namespace zizod::practice
