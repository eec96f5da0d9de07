/*
 * Converts between emoticon numbers, their bracketed codes and the patterns that recognise them,
 * and builds the picture for a code. The patterns are derived from the number ranges in the
 * header, so a changed range needs no other edit here.
 */
#include "features/common/face.h"

#include "base/text.h"
#include "ui/builder/common_uis.h"

namespace zizod {

std::string FaceUtil::codeOf(int number) { return "[" + std::to_string(number) + "]"; }

// From 265 to 267 this gives `\[(?:265|266|267)\]`.
std::string FaceUtil::getDigitalSectionSource(int first, int last) {
    std::string numbers;
    for (int number = first; number <= last; ++number) numbers += (number > first ? "|" : "") + std::to_string(number);
    return "\\[(?:" + numbers + ")\\]";
}

// Each pattern is compiled once, on the first call, and shared from then on.
const std::regex& FaceUtil::patternOf(FaceSet set) {
    static const std::regex chat(getDigitalSectionSource(CHAT_EMOTICON_START_COUNT, CHAT_EMOTICON_END_COUNT));
    static const std::regex battle(getDigitalSectionSource(COMMON_EMOTICON_START_COUNT, COMMON_EMOTICON_END_COUNT) +
                                   "|" + getDigitalSectionSource(VIP_EMOTICON_START_COUNT, VIP_EMOTICON_END_COUNT));
    return set == FaceSet::chat ? chat : battle;
}

bool FaceUtil::isCode(std::string_view text, FaceSet set) {
    return std::regex_match(text.begin(), text.end(), patternOf(set));
}

Face::Face(std::string_view code) : id("f" + replaced(replaced(std::string(code), "[", ""), "]", "")) {
    add(CommonUIs::createUI(id));
}

} // namespace zizod
