#pragma once

#include "practice/answers/forbidden.h"
#include "practice/realm.h"

namespace zizod::practice {

/// Refuses a nickname that is empty, far too long, forbidden or somebody's already.
inline void checkNickname(const Visit& visit, const std::string& nickname) {
    constexpr size_t LONGEST = 100; // bytes
    if (nickname.empty()) throw Refusal(Errors::NICKNAME_IS_NULL, "昵称不能为空");
    if (nickname.size() > LONGEST) throw Refusal(Errors::PARAM_IS_NULL_OR_ERROR, "昵称过长");
    checkWords(nickname, "昵称");
    const bool veterans = nickname == visit.world["veteran"]["player"]["nickname"].text();
    if (veterans || visit.realm.withNickname(nickname)) throw Refusal(Errors::NICKNAME_EXIST, "昵称已存在");
}

} // namespace zizod::practice
