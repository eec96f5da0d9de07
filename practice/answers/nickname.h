#pragma once

#include "practice/answers/forbidden.h"
#include "practice/realm.h"

namespace zizod::practice {

/// The same for a nickname, which nobody else may have.
inline std::string acceptedNickname(const Visit& visit, const std::string& typed, const TypedText& rule = NICKNAME) {
    const std::string nickname = accepted(typed, rule);
    const bool veterans = nickname == visit.world["veteran"]["player"]["nickname"].text();
    if (veterans || visit.realm.withNickname(nickname)) throw Refusal(Errors::NICKNAME_EXIST, "昵称已存在");
    return nickname;
}

} // namespace zizod::practice
