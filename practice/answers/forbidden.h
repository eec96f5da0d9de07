#pragma once

#include "base/string_utils.h"
#include "practice/visit.h"
#include "rules/forbidden_words.h"
#include "rules/typed_text.h"

#include <algorithm>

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

/// The same, and its length.
inline void checkText(const std::string& text, const TypedText& rule) {
    const auto refuse = [](const char* why) { throw Refusal(Errors::PARAM_IS_NULL_OR_ERROR, why); };
    const int length = StringUtils::getStrActualLen(text);
    if (text.empty()) refuse(rule.empty);
    if (length < rule.shortest) refuse(rule.tooShort);
    if (length > rule.longest) refuse(rule.tooLong);
    const bool hasControls = std::ranges::any_of(text, [](unsigned char letter) { return letter < ' '; });
    if (hasControls || forbiddenWords().foundIn(text)) refuse(rule.forbidden);
}

} // namespace zizod::practice
