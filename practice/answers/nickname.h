#pragma once

#include "practice/visit.h"

namespace zizod::practice {

/// Refuses a nickname that is empty or somebody's already.
inline void checkNickname(const Visit& visit, const std::string& nickname) {
    if (nickname.empty()) throw Refusal(Errors::NICKNAME_IS_NULL, "昵称不能为空");
    if (visit.accounts.hasNickname(nickname)) throw Refusal(Errors::NICKNAME_EXIST, "昵称已存在");
}

} // namespace zizod::practice
