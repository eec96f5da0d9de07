#pragma once

#include "base/scope.h"
#include "messages/achievement.h"
#include "shell/notification.h"

#include <vector>

namespace zizod {

/// The player's achievements, and those just finished that wait to be announced.
class ExperienceData {
public:
    static constexpr Notification<Ref<ExperienceDto>> EXPERIENCE_FINISH_NOTIFY{"EXPERIENCE_FINISH_NOTIFY"};

    static void requestExperience(Callback<> done = {});
    /// The finished ones come first, the newest before all.
    static const std::vector<Ref<ExperienceDto>>& getAllData();
    /// Those of one group, in the same order.
    static std::vector<Ref<ExperienceDto>> getDataByGroup(int group);
    /// The points of all achievements together.
    static int totalExperience();
    /// The badges that a player wears: of each kind the finished achievement with the highest id.
    static std::vector<Ref<ExperienceDto>> getShowItems(const std::vector<Ref<ExperienceDto>>& achievements);

    /// Announces finished achievements one after another, each by `EXPERIENCE_FINISH_NOTIFY` with its
    /// record. Those of a battle wait until it has gone.
    static void finished(Ref<FinishExperienceNotify> push);
    /// Lets those that have waited so far be announced over the battle's result.
    static void showExperience();
    /// The area that was passed last, which the campaign map announces itself. It is handed out once.
    static Ref<ExperienceDto> takePassedArea();
};

} // namespace zizod
