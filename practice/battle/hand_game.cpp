/*
 * Decides who moves first in a duel, then begins it. Hands come in through show(), or the clock
 * runs out; both ways lead to compare(), which fills the gaps by chance. A draw starts another
 * round, and a decision closes the game before the duel begins. The accounts' slots hold the
 * references that keep the game alive.
 */
#include "practice/battle/hand_game.h"

#include "practice/battle/duel.h"
#include "practice/realm.h"

namespace zizod::practice {
namespace {

constexpr int32_t NONE = MoraResultNotify::MoraValue_None, HANDS = MoraResultNotify::MoraValue_Mora3;
/// A client takes three seconds to open the game, and five to choose.
constexpr Ms TIME_TO_CHOOSE = 15s;

struct RunningHandGame {
    Ref<HandGame> game;
};

} // namespace

Ref<HandGame>& HandGame::of(Visit& player) { return player.live<RunningHandGame>().game; }

HandGame::HandGame(Realm& realm, const Ref<Challenge>& challenge, std::function<void()> decided)
    : realm_(realm), challenge_(challenge),
      decided_(std::move(decided)), players_{&realm.player(challenge->mine->member->id),
                                             &realm.player(challenge->waves.at(0)->member->id)} {
    for (Visit* player : players_) {
        // People have no client, so they get no slot; compare() chooses for them.
        if (player->isPerson()) continue;
        callOffHandGame(*player);
        of(*player) = this;
    }
    awaitHands();
}

// Begins a round, the first as well as one after a draw. NONE marks a seat that hasn't chosen.
void HandGame::awaitHands() {
    hands_ = {NONE, NONE};
    waiting_.renew();
    realm_.clock.after(waiting_, TIME_TO_CHOOSE, [this] { compare(); });
}

void HandGame::show(Visit& player, int32_t hand) {
    const Seat seat = players_[MY] == &player ? MY : ANTI;
    // A client whose player has chosen nothing sends no hand.
    hands_[seat] = hand > NONE && hand <= HANDS ? hand : realm_.chance.between(1, HANDS);
    // A person's hand is still NONE here, so there is nobody to wait for.
    if (hands_[opposite(seat)] != NONE || players_[opposite(seat)]->isPerson()) compare();
}

void HandGame::compare() {
    // close() empties the slots and may drop the last other reference, while players_ and decided_
    // are still needed below.
    const Ref<HandGame> kept(this);
    for (int32_t& hand : hands_)
        if (hand == NONE) hand = realm_.chance.between(1, HANDS);
    const auto result = make<MoraResultNotify>();
    result->playerId1 = players_[MY]->id();
    result->mora1 = hands_[MY];
    result->playerId2 = players_[ANTI]->id();
    result->mora2 = hands_[ANTI];
    // The result has its hands already, since awaitHands() wipes them. In the test below hand
    // HANDS beats hand 1, as HANDS % HANDS + 1 is 1.
    if (hands_[MY] == hands_[ANTI]) {
        awaitHands();
    } else {
        // Each hand beats the next.
        const Seat first = hands_[MY] % HANDS + 1 == hands_[ANTI] ? MY : ANTI;
        close();
        result->firstPlayerId = players_[first]->id();
        result->battleDto = Duel::begin(realm_, challenge_, first)->state();
        if (decided_) decided_();
    }
    for (Visit* player : players_) player->push(result);
}

// The caller must hold a reference of his own, as compare() does.
void HandGame::close() {
    waiting_.end();
    for (Visit* player : players_) of(*player) = nullptr;
}

} // namespace zizod::practice
