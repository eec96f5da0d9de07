#pragma once

#include "features/battle/scene/battle_sf.h"
#include "features/battle/scene/card_row.h"
#include "messages/battle.h"

namespace zizod {

class BattleSide;

/// One skill result while it is played. Most of what it changes waits for an animation's end, which may come late or
/// never; so each such step is first noted as owed, and `settle` runs all that are left.
class PlaySkillData : public Counted {
public:
    using Done = std::function<void()>;

    /// For a skill that nobody in the battle has, no effect is found.
    PlaySkillData(BattleScene& scene, Ref<ActiveSkillResult> result, Who activePart);

    BattleScene& scene;
    const Ref<ActiveSkillResult> activeSkillResult;
    const Who activePart;
    /// Where projectiles fly and the hit is seen.
    std::optional<Point> point;
    /// Takes the result's buffs and power over.
    Done refreshResult;

    template<class Kind> const Kind& record() const { return *as<Kind>(activeSkillResult->skillResult); }
    int resId() const { return resId_; }
    BattleSide& own() const;
    BattleSide& other() const;

    /// The step runs once: when what is returned is called, or in `settle`. It must not hold this record.
    Done owe(Done step);
    /// Runs the owed steps in their order, and no further effect is started.
    void settle();

    /// Plays the skill's template of that family once; `end` is owed. Returns the effect; without one, `end` has run.
    Ref<DisplayObject> playSkill(const char* family, Point at, Done end = {});
    /// The same for its buff effect, which sounds once however often it is shown.
    Ref<DisplayObject> playBuff(Point at, Done end = {});
    /// Plays the buff effect at each of these places. `end` follows the first, or comes at once.
    void playBuffs(const std::vector<Point>& places, Done end);

private:
    void pay(size_t index);

    int resId_ = 0;
    std::vector<Done> owed_;
    bool settled_ = false, sounded_ = false;
};

} // namespace zizod
