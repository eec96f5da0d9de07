#pragma once

#include "base/string_utils.h"
#include "practice/answers/shop/top_up.h"
#include "practice/find_or_refuse.h"

/// What many requests begin by asking. In a text, {0} stands for the level.
namespace zizod::practice {

inline void requireLevel(const Visit& visit, int level, const char* text = "等级不足",
                         int error = Errors::PLAYER_GRADE_NOT_ENOUGH) {
    if (visit.player().grade < level) throw Refusal(error, StringUtils::format(text, level));
}

inline void requireVip(const Visit& visit, int level, const char* text = "VIP等级不足") {
    if (vipRow(visit).lv < level) throw Refusal(Errors::VIP_LEVEL_LOW, StringUtils::format(text, level));
}

} // namespace zizod::practice
