#include "features/common/face.h"

#include "base/text.h"
#include "ui/builder/common_uis.h"

#include <charconv>

namespace zizod {

std::string FaceUtil::codeOf(int number) { return "[" + std::to_string(number) + "]"; }

bool FaceUtil::isCode(std::string_view text, FaceSet set) {
    if (text.size() != CODE_LENGTH || text.front() != '[' || text.back() != ']') return false;
    int number = 0;
    if (std::from_chars(&text[1], &text.back(), number).ptr != &text.back()) return false;
    const auto within = [number](int first, int last) { return number >= first && number <= last; };
    if (set == FaceSet::chat) return within(CHAT_EMOTICON_START_COUNT, CHAT_EMOTICON_END_COUNT);
    return within(COMMON_EMOTICON_START_COUNT, COMMON_EMOTICON_END_COUNT) ||
           within(VIP_EMOTICON_START_COUNT, VIP_EMOTICON_END_COUNT);
}

size_t FaceUtil::findCode(std::string_view text, FaceSet set) {
    size_t at = text.find('[');
    while (at != text.npos && !isCode(text.substr(at, CODE_LENGTH), set)) at = text.find('[', at + 1);
    return at;
}

Face::Face(std::string_view code) : id("f" + replaced(replaced(std::string(code), "[", ""), "]", "")) {
    add(CommonUIs::createUI(id));
}

} // namespace zizod
