#pragma once

#include "base/text.h"
#include "messages/campaign.h"

#include <algorithm>
#include <optional>

namespace zizod {

/// Whether all stages of a `preInstanceId` are passed; `isPassed` says it of one id.
bool allPassed(std::string_view stageIds, auto isPassed) {
    return std::ranges::all_of(wholeNumbers(stageIds, ','), isPassed);
}

/// How often a stage may be swept in one go. `attemptsLeft` is empty where attempts aren't counted.
inline int longestSeries(const InstanceDto& stage, std::optional<int> attemptsLeft) {
    constexpr int LONGEST = 10;
    // Those of an elite stage are dear, so all of them can be used at once.
    const bool elite = stage.type == InstanceDto::InstanceType_Boss;
    return elite ? attemptsLeft.value_or(0) : std::min(LONGEST, attemptsLeft.value_or(LONGEST));
}

} // namespace zizod
