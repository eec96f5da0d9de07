#pragma once

#include "messages/achievement.h"

#include <functional>
#include <vector>

namespace zizod {

/// The player's achievements, and those just finished that wait to be announced.
class ExperienceData {
public:
    static void requestExperience(std::function<void()> done = {});
    static const std::vector<Ref<ExperienceDto>>& getAllData();

    /// Announces finished achievements one after another, each by `PlayerInfo::EXPERIENCE_FINISH_NOTIFY` with its
    /// record. They wait while a battle is shown.
    static void finished(Ref<FinishExperienceNotify> push);
    /// The area that was passed last, which the campaign map announces itself.
    static Ref<ExperienceDto>& passedArea();
};

} // namespace zizod
