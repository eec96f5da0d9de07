/*
 * Keeps a text field within the limits of a rule, both while the player types and before the text
 * is sent. Typing is corrected in place, whereas the check before sending changes nothing and
 * reports the first fault.
 */
#include "features/common/typing.h"

#include "base/string_utils.h"
#include "base/text.h"
#include "features/chat/data/sensitivity.h"
#include "ui/notice.h"

namespace zizod {
namespace {

bool isTooLong(const std::string& text, const TypedText& rule) {
    return StringUtils::getStrActualLen(text) > rule.longest;
}

std::string tidied(const std::string& typed, const TypedText& rule) {
    std::string text = StringUtils::ignoreEmoji(typed, "");
    if (isTooLong(text, rule)) {
        red(rule.tooLong);
        // The first cut counts code points, but the limit is measured by getStrActualLen, so
        // letters are dropped until that measure fits too.
        std::u32string letters = decodeUtf8(text).substr(0, rule.longest);
        while (isTooLong(text = encodeUtf8(letters), rule)) letters.pop_back();
    }
    // Checked after the cut, so a forbidden word in the lost tail doesn't empty the field.
    if (!getSensitivity().foundIn(text)) return text;
    red(rule.forbidden);
    return "";
}

} // namespace

void guardTyping(TextInput& input, const TypedText& rule) {
    input.addEventListener(input.scope(), "change", [&input, rule] {
        if (const std::string text = tidied(input.text(), rule); text != input.text()) input.text(text);
    });
}

bool isAcceptable(const std::string& text, const TypedText& rule) {
    const char* fault = faultIn(text, rule, getSensitivity());
    if (fault) red(fault);
    return !fault;
}

std::function<void()> unlessTypedSince(const TextInput& input, std::function<void()> step) {
    // The text is copied now, but the input is held by reference and must still exist when the
    // returned step runs.
    return [&input, sent = input.text(), step = std::move(step)] {
        if (input.text() == sent) step();
    };
}

} // namespace zizod
