#pragma once

#include "display/container.h"

#include <regex>

namespace zizod {

/// The emoticons of the chat window (layout 119), or those of a battle (layout 3003).
enum class FaceSet { chat, battle };

/// An emoticon is written as its number in square brackets: "[270]".
namespace FaceUtil {

constexpr int CHAT_EMOTICON_START_COUNT = 265, CHAT_EMOTICON_END_COUNT = 315;
constexpr int COMMON_EMOTICON_START_COUNT = 500, COMMON_EMOTICON_END_COUNT = 519;
constexpr int VIP_EMOTICON_START_COUNT = 600, VIP_EMOTICON_END_COUNT = 616;

std::string codeOf(int number);
/// The source of a pattern that finds the codes from one number to another; "[]" alone where the first is the greater.
std::string getDigitalSectionSource(int first, int last);
/// The text is one code of that set, and nothing else.
bool isCode(std::string_view text, FaceSet set);
/// What finds the codes of that set.
const std::regex& patternOf(FaceSet set);

} // namespace FaceUtil

/// One emoticon at its full size. It is empty while its layout isn't loaded.
class Face : public Container {
public:
    explicit Face(std::string_view code);

    /// The name of its template: "f270".
    const std::string id;
};

} // namespace zizod
