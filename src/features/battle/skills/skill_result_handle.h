#pragma once

#include "features/battle/skills/play_skill_data.h"

namespace zizod {

/// How the results of one class are played. As it stands: the hero casts at the other leader, the buff effect shows
/// there, and the result is complete.
struct SkillResultHandle {
    using Step = void (*)(PlaySkillData&);

    enum class Form {
        standard,
        attack,  ///< The hero strikes as in a plain attack.
        second,  ///< The hero stands still, and only the hit is seen.
        nothing, ///< Nothing is seen, and it takes no time.
    };

    /// Null aims at nothing.
    Point (*aim)(const PlaySkillData&) = otherLeader;
    Form form = Form::standard;

    /// The steps in their order: when the cast shows on what it changes; at the hit; after the hit. The last one sees
    /// to it that `refreshResult` follows.
    Step actionedShow = nullptr;
    Step showSkillResult = nullptr;
    Step playBuff = buffAtPoint;
    /// Seconds that the time line waits beyond the action.
    double rest = 0;

    static Point otherLeader(const PlaySkillData& play);
    static void buffAtPoint(PlaySkillData& play);
};

/// Null for a class that has no way of its own. A combined attack has none, since it is played as its two parts.
const SkillResultHandle* skillResultHandleOf(const SkillResult& result);

} // namespace zizod
