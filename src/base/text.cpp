/*
 * Converts between UTF-8 and code points, cuts and joins texts, and turns them into numbers and
 * back. Both directions of the UTF-8 code share one test for valid characters, so neither yields a
 * surrogate or a point above U+10FFFF. Lists of numbers pass through split, trimmed, toNumber and
 * toWhole in turn, and the last of these brings the value into range. Nothing is kept between
 * calls.
 */
#include "base/text.h"

#include <algorithm>
#include <charconv>
#include <cmath>
#include <limits>

namespace zizod {
namespace {

constexpr char32_t REPLACEMENT = 0xFFFD;

bool isCharacter(char32_t point) { return point <= 0x10FFFF && (point < 0xD800 || point > 0xDFFF); }

// Needs `at` below the size of the text. It moves on by at least one byte even for malformed
// input, which is what ends the loop in decodeUtf8.
char32_t takeCodePoint(std::string_view text, size_t& at) {
    const auto lead = static_cast<unsigned char>(text[at++]);
    if (lead < 0x80) return lead;
    if (lead < 0xC0 || lead > 0xF7) return REPLACEMENT;
    const int following = lead >= 0xF0 ? 3 : lead >= 0xE0 ? 2 : 1;
    // The mask keeps the payload of the lead byte: 0x1F, 0x0F or 0x07 for one, two or three
    // following bytes. E4 B8 AD starts as 4, becomes 0x138 and ends as 0x4E2D.
    char32_t point = lead & (0x3F >> following);
    for (int i = 0; i < following; ++i) {
        // The byte that breaks a sequence is not consumed, so E4 followed by "A" gives U+FFFD and
        // then "A".
        if (at == text.size() || (text[at] & 0xC0) != 0x80) return REPLACEMENT;
        point = point << 6 | (text[at++] & 0x3F);
    }
    // The smallest point that needs each length. A longer encoding than necessary, such as C0 80
    // for 0, is refused.
    constexpr char32_t least[] = {0, 0x80, 0x800, 0x10000};
    return point >= least[following] && isCharacter(point) ? point : REPLACEMENT;
}

} // namespace

std::u32string decodeUtf8(std::string_view text) {
    std::u32string points;
    for (size_t at = 0; at < text.size();) points += takeCodePoint(text, at);
    return points;
}

std::string encodeUtf8(std::u32string_view text) {
    constexpr int leads[] = {0, 0xC0, 0xE0, 0xF0};
    std::string bytes;
    for (char32_t point : text) {
        if (!isCharacter(point)) point = REPLACEMENT;
        // Each comparison passed adds one following byte. U+00E9 passes one, so it becomes C3 A9.
        int following = (point >= 0x80) + (point >= 0x800) + (point >= 0x10000);
        bytes += static_cast<char>(leads[following] | point >> 6 * following);
        while (following--) bytes += static_cast<char>(0x80 | (point >> 6 * following & 0x3F));
    }
    return bytes;
}

std::vector<std::string> split(std::string_view text, char separator) {
    std::vector<std::string> pieces;
    if (text.empty()) return pieces;
    // The `<=` lets a separator at the very end yield a last empty piece: "a," gives "a" and "".
    for (size_t start = 0; start <= text.size();) {
        const size_t end = std::min(text.find(separator, start), text.size());
        pieces.emplace_back(text.substr(start, end - start));
        start = end + 1;
    }
    return pieces;
}

std::string join(const std::vector<std::string>& pieces, std::string_view separator) {
    std::string text;
    for (const std::string& piece : pieces) {
        // Compares addresses, not contents, so empty or equal pieces still get their separator.
        if (&piece != pieces.data()) text += separator;
        text += piece;
    }
    return text;
}

// The result points into the argument and must not outlive its characters.
std::string_view trimmed(std::string_view text) {
    constexpr auto blanks = " \t\r\n\f";
    const size_t first = text.find_first_not_of(blanks);
    if (first == text.npos) return {};
    return text.substr(first, text.find_last_not_of(blanks) - first + 1);
}

std::string replaced(std::string text, std::string_view what, std::string_view with) {
    // An empty search text would match at the same place for ever.
    if (what.empty()) return text;
    std::string result;
    size_t done = 0;
    // Goes on behind each match in the original text, so what was put in is not searched: "aaa"
    // with "aa" replaced by "b" gives "ba".
    for (size_t at; (at = text.find(what, done)) != text.npos; done = at + what.size())
        result.append(text, done, at - done).append(with);
    result.append(text, done);
    return result;
}

std::string lowerCase(std::string text) {
    for (char& letter : text)
        if (letter >= 'A' && letter <= 'Z') letter += 'a' - 'A';
    return text;
}

double toNumber(std::string_view text, double fallback) {
    text = trimmed(text);
    // std::from_chars accepts neither a leading plus nor the "0x" prefix, so both are removed by
    // hand.
    if (text.starts_with('+')) text.remove_prefix(1);
    const bool hexadecimal = text.starts_with("0x") || text.starts_with("0X");
    if (hexadecimal) text.remove_prefix(2);
    double number = 0;
    const auto result = std::from_chars(text.data(), text.data() + text.size(), number,
                                        hexadecimal ? std::chars_format::hex : std::chars_format::general);
    // Text after the number is ignored, so "12px" gives 12. The parser also reads "inf" and "nan",
    // which fall back here.
    return result.ec == std::errc() && std::isfinite(number) ? number : fallback;
}

int32_t toWhole(double number) {
    using Limits = std::numeric_limits<int32_t>;
    // Converting NaN or a value out of range to an integer is undefined, and clamp does not remove
    // NaN, hence the separate test. 2.9 gives 2 and -2.9 gives -2.
    return std::isnan(number) ? 0 : static_cast<int32_t>(std::clamp<double>(number, Limits::min(), Limits::max()));
}

int32_t toWhole(std::string_view text, int32_t fallback) { return toWhole(toNumber(text, fallback)); }

std::vector<int> wholeNumbers(std::string_view text, char separator) {
    std::vector<int> numbers;
    // Pieces keep their places: "20,,80" gives 20, 0 and 80.
    for (const std::string& piece : split(text, separator)) numbers.push_back(toWhole(piece));
    return numbers;
}

std::string numberText(double number) {
    // The bound keeps the cast within int64_t, and infinity and NaN fail it. The rest is written
    // by to_chars, whose shortest form of a double fits the buffer.
    if (std::abs(number) < 1e18 && number == std::trunc(number)) return std::to_string(static_cast<int64_t>(number));
    char digits[32];
    return {digits, std::to_chars(digits, std::end(digits), number).ptr};
}

} // namespace zizod
