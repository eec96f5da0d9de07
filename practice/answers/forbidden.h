#pragma once

#include "practice/visit.h"
#include "rules/forbidden_words.h"

/// All that a player types for others to read passes here: names and notices are refused, lines of chat are masked.
namespace zizod::practice {

inline const ForbiddenWords& forbiddenWords() {
    static const ForbiddenWords words(files::read(World::folder() / "reg_keywords.txt").value());
    return words;
}

/// `what` names the text in the refusal, such as "公告".
inline void checkWords(const std::string& text, const std::string& what) {
    if (forbiddenWords().foundIn(text)) throw Refusal(Errors::PARAM_IS_NULL_OR_ERROR, what + "中包含敏感字！");
}

} // namespace zizod::practice
