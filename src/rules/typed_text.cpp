/*
 * Checks typed text against a rule. faultIn first reduces it to what would be stored, then tests
 * length, control characters and forbidden words, and returns the first fault's message.
 */
#include "rules/typed_text.h"

#include "base/string_utils.h"
#include "base/text.h"
#include "base/text_kinds.h"

#include <algorithm>

namespace zizod {

const char* lengthFaultIn(std::string_view text, const TypedText& rule) {
    const int length = StringUtils::getStrActualLen(text);
    if (rule.keepsBlanks ? length == 0 : StringUtils::showsNothing(text)) return rule.empty;
    if (length < rule.shortest) return rule.tooShort;
    return length > rule.longest ? rule.tooLong : nullptr;
}

std::string_view storedOf(std::string_view text, const TypedText& rule) {
    // A lone blank is trimmed even where blanks are kept, so faultIn reports it as empty.
    return rule.keepsBlanks && text != " " ? text : trimmed(text);
}

const char* faultIn(std::string_view text, const TypedText& rule, const ForbiddenWords& forbidden) {
    text = storedOf(text, rule);
    if (const char* fault = lengthFaultIn(text, rule)) return fault;
    // Unsigned, since as negative chars the bytes of Chinese letters would count as controls.
    const bool hasControls = std::ranges::any_of(text, [](unsigned char letter) { return letter < ' '; });
    return hasControls || forbidden.foundIn(text) ? rule.forbidden : nullptr;
}

} // namespace zizod
