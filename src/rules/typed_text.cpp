#include "rules/typed_text.h"

#include "base/string_utils.h"
#include "base/text.h"

#include <algorithm>

namespace zizod {

const char* faultIn(std::string_view text, const TypedText& rule, const ForbiddenWords& forbidden) {
    text = trimmed(text);
    const int length = StringUtils::getStrActualLen(text);
    if (length == 0) return rule.empty;
    if (length < rule.shortest) return rule.tooShort;
    if (length > rule.longest) return rule.tooLong;
    const bool hasControls = std::ranges::any_of(text, [](unsigned char letter) { return letter < ' '; });
    return hasControls || forbidden.foundIn(text) ? rule.forbidden : nullptr;
}

} // namespace zizod
