#pragma once

#include "base/scope.h"
#include "features/battle/skills/pick_rules.h"

namespace zizod {

class BattleScene;
struct BattleMemberUnitDto;
struct TouchEvent;

/// The player's use of an active skill, from the tap on its hero to the answer. While he picks, the stage is dark but
/// for what can be picked, and a tap on the dark calls the skill off.
class SkillUse {
public:
    enum class Step {
        none,
        picking, ///< Its targets.
        asked,   ///< The server has still to answer.
    };

    explicit SkillUse(BattleScene& scene) : scene_(scene) {}

    Step step() const { return step_; }
    /// Does nothing during another use.
    void begin(const BattleMemberUnitDto& hero);

private:
    void enter(Step step);
    void showChoice();
    void mark(HandleStyle style);
    void coverEnemyHand(bool covered);
    void tapped(const Ref<DisplayObject>& target);
    void send(const TextMap& params);
    void finish();

    BattleScene& scene_;
    Step step_ = Step::none;
    std::string casterId_;
    const PickRule* rule_ = nullptr;
    Picked picked_;
    Ref<Container> mask_;
    Scope use_;
    Task touches_;
};

} // namespace zizod
