#pragma once

#include "features/battle/playback/strike.h"
#include "messages/round.h"

namespace zizod {

/// The show of one side's attacks, and the layer that it is drawn on: the banners of the hands that it made, its heroes
/// stepping up to the table, and their strikes.
class AttackHandle : public Container {
public:
    AttackHandle(BattleScene& scene, Who attacker);

    /// Appends all attacks of a move, line by line. At their end the masks are gone and the cards lie on top again.
    void showPetAttack(const Ref<BattleResult>& result);
    /// Appends one attack. That of a hero who isn't there takes no time, and still runs the action's steps.
    void playAction(Action action);

    /// Shows the banner of the move's `index`th hand out of `count`, which stays until it slides out. They stand beside
    /// the leader, closer where many have to fit.
    void showModelEffect(int handType, int index, int count);
    void unShowModelEffect(int index);
    /// The stage has changed its size, and the banners go along.
    void followStage();
    /// Takes banners and effects away.
    void clear();

private:
    void appendAttack(const Ref<PetAttackResult>& attack);
    Point bannerPlace(int index) const;
    void putBannersAway();

    BattleScene& scene_;
    Who attacker_;
    std::map<int, Ref<DisplayObject>> banners_;
    int count_ = 0; // Of all that the move brings.
};

} // namespace zizod
