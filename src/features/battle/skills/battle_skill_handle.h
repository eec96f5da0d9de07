#pragma once

#include "features/battle/scene/battle_sf.h"
#include "messages/round.h"

#include <memory>

namespace zizod {

class BattleScene;
class PlaySkillData;
class SkillUse;
struct SkillResultHandle;

/// All that a battle scene does about skills: it lets the player use an active one, and appends the playback of every
/// result to the time line. A missing result appends nothing.
class BattleSkillHandle {
public:
    /// Posted on the scene when `inUse` may have changed.
    static constexpr auto USE_CHANGED = "BattleSkillHandle.USE_CHANGED";
    /// Posted on the scene when a result has changed cards or locks, and with them the moves that can be made.
    static constexpr auto CARDS_CHANGED = "BattleSkillHandle.CARDS_CHANGED";

    explicit BattleSkillHandle(BattleScene& scene);
    ~BattleSkillHandle();

    /// The player uses this hero's active skill: he picks its targets, if it has any, and the request goes out.
    void activeSkillHandle(const Ref<BattleMemberUnitDto>& hero);
    /// He is at it: cards and heroes take no touches for moves until it has been answered or called off.
    bool inUse() const;

    /// One use of an active skill: the hero steps forward, its banner, the result, and it steps back. True when that
    /// decides the battle.
    bool activeSkillResult2Handle(const Ref<ActiveSkillResult2>& result, Who who);
    /// One result. True when it decides the battle; at the start of a turn the battle's end is then appended too.
    bool activeSkillResultHandle(const Ref<ActiveSkillResult>& result, Who who, bool turnStart = false);
    /// A hero's attack that carries a skill.
    void petAttackSkillResultHandle(const Ref<PetAttackResult>& attack, Who who);

    /// Whether the result names a loser. If so, the battle is decided from now on.
    bool judgeDieForSkillResult(const Ref<SkillResult>& result);

    /// Whatever the results that have begun to play still have to change, they change now.
    void clear();

private:
    using Done = std::function<void()>;

    void skillHandle(const Ref<ActiveSkillResult>& result, Who who, bool common = true, Done resultFun = {});
    void appendSkillOfAttack(const Ref<PetAttackResult>& attack, Who who);
    SkillResultHandle handleFor(const Ref<SkillResult>& record);
    void begin(const Ref<PlaySkillData>& play);
    void settleBefore(const PlaySkillData* newer);

    BattleScene& scene_;
    std::unique_ptr<SkillUse> use_;
    std::vector<Ref<PlaySkillData>> begun_; ///< Oldest first.
};

} // namespace zizod
