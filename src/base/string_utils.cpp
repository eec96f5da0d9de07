/*
 * Measures, cuts, fills and splits display text; the functions keep no state between calls. Code
 * that must see whole characters decodes the UTF-8 to code points, works on those and encodes the
 * result again. The placeholder, digit and font-tag code works on bytes instead, which is enough
 * because its marks are ASCII and no byte of a longer UTF-8 sequence is.
 */
#include "base/string_utils.h"

#include <algorithm>
#include <charconv>
#include <utility>

namespace zizod::StringUtils {
namespace {

constexpr std::string_view digits = "0123456789";

/// The server counts UTF-16 units, and every unit above U+00FF twice.
int widthOf(char32_t letter) { return letter > 0xFFFF ? 4 : letter > 0xFF ? 2 : 1; }

bool isEmoji(char32_t letter) {
    return (letter >= 0x1F300 && letter <= 0x1F64F) || (letter >= 0x1F680 && letter <= 0x1F6FF) ||
           (letter >= 0x2600 && letter <= 0x27BF);
}

// The unsigned parameter matters: a negative char passed to std::isalnum would be undefined
// behaviour.
bool isWordLetter(unsigned char letter) { return std::isalnum(letter) || letter == '_'; }

} // namespace

std::string formatStr(std::string_view text, const std::vector<std::string>& values) {
    std::string filled;
    const char* const end = text.data() + text.size();
    for (const char* at = text.data(); at != end; ++at) {
        if (*at == '{') {
            size_t index = 0;
            // Parsing into size_t rejects a minus sign, and an index too large for the type comes
            // back as a fault, so such braces are copied as plain text.
            const auto [close, fault] = std::from_chars(at + 1, end, index);
            if (fault == std::errc() && close != end && *close == '}' && index < values.size()) {
                filled += values[index];
                // The loop's own step then moves past the brace. Filled values are not scanned
                // again, so a value that contains "{0}" stays literal.
                at = close;
                continue;
            }
        }
        filled += *at;
    }
    return filled;
}

int getStrActualLen(std::string_view text) {
    int length = 0;
    for (const char32_t letter : decodeUtf8(text)) length += widthOf(letter);
    return length;
}

std::string limitStringLengthByByteCount(std::string_view text, int limit, std::string_view suffix) {
    const std::u32string letters = decodeUtf8(text);
    int length = 0;
    for (size_t i = 0; i < letters.size(); ++i) {
        length += widthOf(letters[i]);
        // The suffix comes on top of the limit. With limit 3, "abcd" reaches 3 at "c" and gives
        // "abc..."; "中文" goes from 2 to 4, so the second character is left out and "中..." remains.
        if (length >= limit) return encodeUtf8(letters.substr(0, length == limit ? i + 1 : i)).append(suffix);
    }
    return std::string(text);
}

std::string renewZero(std::string text, size_t length) {
    // Without the test the unsigned subtraction would wrap round for a text that is already
    // longer.
    if (text.size() < length) text.insert(0, length - text.size(), '0');
    return text;
}

std::string fullZero(int number) { return renewZero(std::to_string(number), 2); }

// Signs, points and letters are skipped, not treated as ends, so "3-12" gives 312. A double lets
// long runs of digits grow without integer overflow.
double getNumTypeFromStr(std::string_view text) {
    double number = 0;
    for (const char letter : text)
        if (digits.find(letter) != digits.npos) number = number * 10 + (letter - '0');
    return number;
}

// toWhole clamps the sum, so too many digits give the largest int.
int getNumFromStr(std::string_view text) { return toWhole(getNumTypeFromStr(text)); }

std::string simpleDateFormat(int seconds, std::string pattern, bool leadingZeros) {
    seconds = std::max(seconds, 0);
    // 3725 seconds give 1 for "hh", 2 for "ss" and 5 for "mm". Hours wrap at 24, so a pattern
    // without "yy" does not show the days. The numbers put in hold no letters and cannot form a
    // later mark.
    const std::pair<std::string_view, int> fields[] = {
        {"yy", seconds / 86400}, {"hh", seconds / 3600 % 24}, {"ss", seconds / 60 % 60}, {"mm", seconds % 60}};
    for (const auto& [mark, number] : fields)
        if (const size_t at = pattern.find(mark); at != pattern.npos)
            pattern.replace(at, mark.size(), leadingZeros ? fullZero(number) : std::to_string(number));
    return pattern;
}

std::vector<std::string> splitHtml(std::string_view markup) {
    const std::u32string letters = decodeUtf8(markup);
    std::vector<std::string> pieces;
    // Tags before the first visible character have no piece to join yet, so they wait here:
    // "<b>Hi</b>" gives "<b>H" and "i</b>". A text of tags alone gives no pieces.
    std::string leadingTags;
    for (size_t at = 0; at < letters.size(); ++at) {
        // A "<" that no ">" follows counts as a visible character.
        const size_t tagEnd = letters[at] == '<' ? letters.find('>', at) : letters.npos;
        if (tagEnd == letters.npos) {
            pieces.push_back(std::exchange(leadingTags, {}) + encodeUtf8(letters.substr(at, 1)));
            continue;
        }
        (pieces.empty() ? leadingTags : pieces.back()) += encodeUtf8(letters.substr(at, tagEnd - at + 1));
        at = tagEnd;
    }
    return pieces;
}

std::string htmlFontColorCheck(std::string markup) {
    constexpr std::string_view opening = "<font color=#";
    for (size_t at = markup.find(opening); at != markup.npos; at = markup.find(opening, at + 1)) {
        const size_t start = at + opening.size();
        size_t end = start;
        while (end < markup.size() && isWordLetter(markup[end])) ++end;
        // Reading at the end of the string is allowed and gives a null character, so an unfinished
        // tag is passed over.
        if (end == start || markup[end] != '>') continue;
        // The closing quote goes in first, because inserting at the front would shift `end`. A
        // quoted colour no longer matches `opening`, so a second run changes nothing.
        markup.insert(end, "'");
        markup.insert(start - 1, "'");
    }
    return markup;
}

std::string ignoreEmoji(std::string_view text, std::string_view replacement) {
    std::string kept;
    for (const char32_t letter : decodeUtf8(text))
        kept += isEmoji(letter) ? std::string(replacement) : encodeUtf8({&letter, 1});
    return kept;
}

} // namespace zizod::StringUtils
