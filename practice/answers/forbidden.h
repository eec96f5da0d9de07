#pragma once

#include "base/text.h"
#include "practice/visit.h"
#include "rules/typed_text.h"

/// All that a player types for others to read passes here: names and notices are refused, lines of chat are masked.
namespace zizod::practice {

inline const ForbiddenWords& forbiddenWords() {
    static const ForbiddenWords words(files::read(World::folder() / "reg_keywords.txt").value());
    return words;
}

/// Refuses a text that breaks the rule, and returns what is to be stored.
inline std::string accepted(const std::string& typed, const TypedText& rule) {
    if (const char* fault = faultIn(typed, rule, forbiddenWords()))
        throw Refusal(Errors::PARAM_IS_NULL_OR_ERROR, fault);
    return std::string(storedOf(typed, rule));
}

} // namespace zizod::practice
