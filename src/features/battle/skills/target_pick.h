#pragma once

#include "base/scope.h"
#include "connector/request.h"
#include "features/battle/scene/battle_pet_icon_panel.h"
#include "features/battle/scene/zizod_panel.h"

namespace zizod {

class BattleScene;
struct TouchEvent;

/// The cards that the player has chosen so far, in the order of his taps.
using Picked = std::vector<Ref<ZizodPanel>>;

/// What one kind of active skill lets the player pick, and how its request names that.
struct PickRule {
    /// The request's parameters, once the choice is whole.
    using Answer = std::optional<TextMap>;

    const char* prompt = "";
    /// The cards that can be picked, and what a tap on one does.
    std::vector<CardKind> rows = {};
    Answer (*onCard)(Picked&, const Ref<ZizodPanel>&) = nullptr;
    /// Or the heroes, of whom any but the caster can be picked, and the parameter that names him.
    std::vector<Who> heroes = {};
    const char* heroKey = nullptr;
};

/// Null for a skill that needs no target.
const PickRule* pickRuleOf(int logicId);

/// The player's use of an active skill, from the tap on its hero to the answer. While he picks, the stage is dark but
/// for what can be picked, and a tap on the dark calls the skill off.
class TargetPick {
public:
    explicit TargetPick(BattleScene& scene) : scene_(scene) {}

    /// Does nothing during another use.
    void begin(const BattleMemberUnitDto& hero);

private:
    void showChoice();
    void mark(HandleStyle style);
    void coverEnemyHand(bool covered);
    void touched(const TouchEvent& touch);
    void tapped(const Ref<DisplayObject>& target);
    void send(const TextMap& params);
    void finish();

    BattleScene& scene_;
    std::string casterId_;
    const PickRule* rule_ = nullptr;
    Picked picked_;
    Ref<Container> mask_;
    bool busy_ = false, pressed_ = false;
    Scope use_;
    Task touches_;
};

} // namespace zizod
