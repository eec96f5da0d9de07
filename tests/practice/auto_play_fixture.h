#pragma once

#include "connector/actions/pve_battle_action.h"
#include "practice/blind_client.h"
#include "practice/realm_fixture.h"

namespace zizod::practice {

template<class Action> auto requestFor(const Move& move) {
    if (move.kind == Move::lay) return Action::putZizod(move.pos[0], move.pos[1], move.pos[2], move.pos[3]);
    return move.kind == Move::pass ? Action::pass() : Action::idle();
}

/// Plays battles by rounds with the moves that auto-play chooses.
struct AutoPlayFixture : RealmFixture {
    using RealmFixture::RealmFixture;

    /// One cast or one round, as auto-play would.
    void step(BlindClient& client) {
        if (const auto cast = client.chooseCast())
            return client.play(*replyTo(PveBattleAction::activeSkill(cast->heroId, cast->params)));
        client.play(*replyTo(requestFor<PveBattleAction>(client.chooseMove())));
    }

    /// All waves. Returns the client of the last.
    BlindClient fight(const Ref<AbstractBattleDto>& battle) {
        BlindClient client(battle);
        while (!client.ended) step(client);
        const auto stage = as<PveRewardResult>(client.reward);
        return stage && stage->nextBattle ? fight(stage->nextBattle) : client;
    }
};

} // namespace zizod::practice
