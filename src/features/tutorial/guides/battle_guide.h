#pragma once

#include "features/battle/scene/battle_scene.h"
#include "features/tutorial/guide.h"

namespace zizod {

/// What the guides in a battle share. They add lessons to a battle that is played like any other: the server deals and
/// decides.
class BattleGuide : public Guide {
protected:
    explicit BattleGuide(std::vector<Step> steps) : Guide(std::move(steps)) { patience = 0; }

    /// The trigger: the player is in that stage's battle. One who has passed the stage needs no lesson.
    bool enter(int stage);
    /// From now on this is the battle.
    bool teach(const Ref<BattleScene>& battle);
    /// None once it has left the stage.
    Ref<BattleScene> battle() const;

    /// The cards are dealt and nothing is being played.
    bool idle() const;
    /// Nobody speaks either.
    bool quiet() const { return idle() && !battle()->isShowDialogue() && silent(); }
    /// It is over, or has come further than the round of a step, which then has nothing to do.
    bool past(int round) const;
    bool inRound(int round) const { return battle() && !battle()->decided() && battle()->round() == round; }
    bool cardsLaid(size_t count) const;

    /// A move of the player's that makes this hand. It begins with the card that he has laid, if he has.
    std::optional<PairLineData> moveMaking(int handType) const;
    /// In each frame: once the player has been still for a while, the hand draws a card of such a move to its cell.
    void helpToMake(int handType);
    /// Names the hand type that the player is to make; 0 takes the banner away.
    bool showBanner(int handType);
    /// Lets the second card make no other hand type.
    bool demand(int handType);
    /// The same. After a wrong one the first card flies back into the hand, too, a right move is marked, and she says
    /// these words.
    bool demand(int handType, const std::string& wrong);
    bool demandNothing();
    /// Takes the chains off these cells.
    static void openCells(BattleScene& battle, const std::vector<int>& cells);

private:
    /// It begins again with the next battle.
    bool deserted() const override { return teaches_ && !battle(); }

    bool teaches_ = false;
    Weak<BattleScene> battle_;
    std::optional<size_t> laidWhenStill_;
    Task help_;
    Ref<DisplayObject> banner_;
};

} // namespace zizod
