#pragma once

#include "features/battle/battle_fixture.h"
#include "features/battle/handles/battle_controller.h"

namespace zizod {

/// Drags a card of the player's hand onto a cell, and lets it drop.
void dragCard(const Ref<BattleScene>& scene, int slot, int cell);

/// The veteran in a battle that the practice gateway referees, over the game's own link.
struct FightFixture : PlayerFixture {
    ~FightFixture() override;

    /// Takes the words of the console's `battle`, and waits for the player's first turn.
    void fight(const std::string& kind);
    static Ref<BattleScene> scene();

    /// Steps until it holds; fails the test when ten minutes of the game pass first.
    void until(const std::function<bool()>& holds);
    /// Until the player may lay a card, or the battle's result is shown.
    void awaitTurn();
    /// Drags the best move, or passes. A request with the path is played by the gateway, and its answer is lost.
    void move(const std::string& unanswered = "");
    /// Answers the alert about a lost link, and waits for the login.
    void logInAgain();

    /// The gateway's record of the battle, asked behind the scene's back.
    Ref<AbstractBattleDto> serversState();
    /// Fails the test where the scene shows another round, life, power or card.
    void expectInStep();
};

} // namespace zizod
