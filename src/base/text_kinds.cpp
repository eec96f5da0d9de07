/*
 * Tests what a text consists of and converts it between forms. Most of the tests for numbers and
 * addresses work like a small parser: the `take` helpers shorten a view from the front and report
 * success, so the order in an `&&` chain is the order of the parts in the text. Tests on whole
 * characters decode the text first and apply a predicate to the code points. The views are passed
 * by value into the public functions, so the caller's own view is not shortened.
 */
#include "base/text_kinds.h"

#include "base/text.h"

#include <algorithm>

namespace zizod::StringUtils {
namespace {

constexpr std::string_view whiteSpace = " \t\r\n\f";
// Full-width forms lie at a fixed distance from ASCII: U+FF21 less 0xFEE0 is 0x41, "A". The
// full-width blank does not follow this shift and is handled apart.
constexpr char32_t fullWidthShift = 0xFEE0, fullWidthBlank = 0x3000;

/// Blanks, joiners, marks of direction, fillers and selectors.
constexpr struct {
    char32_t first, last;
} unseen[] = {{0, ' '},         {0x7F, 0xA0},     {0xAD, 0xAD},     {0x34F, 0x34F},   {0x61C, 0x61C},
              {0x115F, 0x1160}, {0x1680, 0x1680}, {0x17B4, 0x17B5}, {0x180B, 0x180F}, {0x2000, 0x200F},
              {0x2028, 0x202F}, {0x205F, 0x206F}, {0x2800, 0x2800}, {0x3000, 0x3000}, {0x3164, 0x3164},
              {0xFE00, 0xFE0F}, {0xFEFF, 0xFEFF}, {0xFFA0, 0xFFA0}, {0xFFF9, 0xFFFB}, {0xE0000, 0xE0FFF}};

bool isDigit(char32_t letter) { return letter >= '0' && letter <= '9'; }
// Setting bit 0x20 turns a capital into its small letter, so one range covers both cases.
bool isLatin(char32_t letter) { return (letter | 0x20) >= 'a' && (letter | 0x20) <= 'z'; }
bool isLatinOrDigit(char32_t letter) { return isLatin(letter) || isDigit(letter); }
bool isIdentifierLetter(char32_t letter) { return isLatinOrDigit(letter) || letter == '_'; }
bool isNameLetter(char32_t letter) { return isIdentifierLetter(letter) || letter == '-'; }
bool isWide(char32_t letter) { return letter > 0xFF; }

/// Takes the letters of a kind off the front, and tells how many there were.
size_t take(std::string_view& text, bool (*ofKind)(char32_t)) {
    // Counts bytes. That suits the ASCII kinds passed here, as bytes of longer UTF-8 sequences
    // match none of them. Callers also use the count as a truth value, where 0 means no match.
    const size_t count = std::ranges::find_if_not(text, ofKind) - text.begin();
    text.remove_prefix(count);
    return count;
}

// Leaves the text untouched when it does not match, so another start can be tried next.
bool take(std::string_view& text, std::string_view start) {
    if (!text.starts_with(start)) return false;
    text.remove_prefix(start.size());
    return true;
}

// Accepts one sign at most, so "+-5" fails. What follows the digits stays in `text` for the caller
// to judge.
bool takeInteger(std::string_view& text) {
    text = trimmed(text);
    if (!take(text, "-")) take(text, "+");
    return take(text, isDigit);
}

bool consistsOf(std::string_view text, bool (*ofKind)(char32_t)) {
    const std::u32string letters = decodeUtf8(trimmed(text));
    // The test for emptiness is needed because all_of is true for an empty range.
    return !letters.empty() && std::ranges::all_of(letters, ofKind);
}

// Looks for a label and a dot followed by at least two identifier letters. The ending is tried on
// a copy, so a failed try consumes nothing: in "a.b.com" the "b" after the first dot is too short,
// the loop then takes "b." and "com" succeeds.
bool beginsWithDomain(std::string_view text) {
    while (take(text, isNameLetter) && take(text, "."))
        if (std::string_view ending = text; take(ending, isIdentifierLetter) >= 2) return true;
    return false;
}

// Maps one code point to one, so the count of characters stays the same; malformed bytes come out
// as U+FFFD.
std::string changed(std::string_view text, char32_t (*change)(char32_t)) {
    std::u32string letters = decodeUtf8(text);
    std::ranges::transform(letters, letters.begin(), change);
    return encodeUtf8(letters);
}

} // namespace

bool equalsIgnoreCase(std::string_view one, std::string_view other) {
    return lowerCase(std::string(one)) == lowerCase(std::string(other));
}

// The size is tested first because ltrim leaves nothing of an empty text either.
bool isWhitespace(std::string_view text) { return text.size() == 1 && ltrim(text).empty(); }

std::string_view ltrim(std::string_view text) {
    // A text of white space alone gives npos, which min turns into the full size, and so an empty
    // view.
    return text.substr(std::min(text.find_first_not_of(whiteSpace), text.size()));
}

// For white space alone npos + 1 wraps to 0, which gives an empty view without a separate test.
std::string_view rtrim(std::string_view text) { return text.substr(0, text.find_last_not_of(whiteSpace) + 1); }

bool isEmail(std::string_view text) {
    // The search starts at 1 because a character must stand before the "@", which also makes
    // text[at - 1] valid. Later "@" signs are tried when an earlier one fails.
    for (size_t at = text.find('@', 1); at != text.npos; at = text.find('@', at + 1))
        if ((isNameLetter(text[at - 1]) || text[at - 1] == '.') && beginsWithDomain(text.substr(at + 1))) return true;
    return false;
}

bool isNumber(std::string_view text) { return takeInteger(text); }

// takeInteger must run first, since it shortens the text that is then tested: "12px" leaves "px"
// and fails here but passes isNumber.
bool isInteger(std::string_view text) { return takeInteger(text) && text.empty(); }

bool isDouble(std::string_view text) {
    // A point needs digits on both sides, so "1." and ".5" fail, and an exponent is left over and
    // fails too.
    return takeInteger(text) && (!take(text, ".") || take(text, isDigit)) && text.empty();
}

bool isEnglish(std::string_view text) { return consistsOf(text, isLatin); }

bool isChinese(std::string_view text) {
    // The range is broad and also takes in Greek capitals and kana.
    return consistsOf(text, [](char32_t letter) { return letter >= 0x0391 && letter <= 0xFFE5; });
}

bool isDoubleChar(std::string_view text) { return consistsOf(text, isWide); }

bool hasChineseChar(std::string_view text) { return std::ranges::any_of(decodeUtf8(text), isWide); }

bool isURL(std::string_view text) {
    // `rest` is a view into this string, so it must live until the last test. Lower case lets the
    // scheme match in any spelling.
    const std::string address = lowerCase(std::string(ltrim(text)));
    std::string_view rest = address;
    return take(rest, "http://") && take(rest, isLatinOrDigit) && take(rest, ".") && take(rest, isLatinOrDigit) &&
           rest.find_first_of("<>\"") == rest.npos;
}

bool showsNothing(std::string_view text) {
    return std::ranges::all_of(decodeUtf8(text), [](char32_t letter) {
        return std::ranges::any_of(unseen, [=](auto range) { return letter >= range.first && letter <= range.last; });
    });
}

std::vector<std::string> getCharsArray(std::string_view text, bool keepBlanks) {
    std::vector<std::string> letters;
    for (const char32_t letter : decodeUtf8(keepBlanks ? text : trimmed(text)))
        letters.push_back(encodeUtf8({&letter, 1}));
    return letters;
}

std::string judge(std::string_view text) {
    std::u32string list;
    for (const char32_t letter : decodeUtf8(text))
        if (isWide(letter)) list += {'\'', letter, '\'', ' '};
    return encodeUtf8(list);
}

std::string changeToBj(std::string_view text) {
    return changed(text, [](char32_t letter) -> char32_t {
        if (letter == fullWidthBlank) return ' ';
        // The bounds cover U+FF01 to U+FF5E, which become "!" to "~"; other characters pass
        // unchanged.
        return letter > fullWidthShift + ' ' && letter <= fullWidthShift + '~' ? letter - fullWidthShift : letter;
    });
}

std::string changeToQj(std::string_view text) {
    return changed(text, [](char32_t letter) -> char32_t {
        if (letter == ' ') return fullWidthBlank;
        return letter > ' ' && letter <= '~' ? letter + fullWidthShift : letter;
    });
}

std::string uintToChineseNumber(unsigned number) {
    constexpr std::u32string_view numerals = U"零一二三四五六七八九十";
    if (number >= 100) return "";
    std::u32string text;
    // The tens digit is written from 20 up only: 15 gives 十五 and 35 gives 三十五. The units are left
    // out when they are 0, as in 二十, except for the number 0 itself, which gives 零.
    if (number >= 20) text += numerals[number / 10];
    if (number >= 10) text += numerals[10];
    if (number % 10 || !number) text += numerals[number % 10];
    return encodeUtf8(text);
}

std::string utf16to8(std::u16string_view units) {
    std::string bytes;
    for (const char16_t unit : units) {
        // Halves of a surrogate pair get three bytes each, so a pair takes six; encodeUtf8 would
        // replace them. A zero unit becomes C0 80, which keeps null bytes out of the result.
        const int following = unit >= 0x800 ? 2 : unit >= 0x80 || !unit ? 1 : 0;
        constexpr int leads[] = {0, 0xC0, 0xE0};
        bytes += static_cast<char>(leads[following] | unit >> 6 * following);
        for (int i = following - 1; i >= 0; --i) bytes += static_cast<char>(0x80 | (unit >> 6 * i & 0x3F));
    }
    return bytes;
}

std::u16string utf8to16(std::string_view bytes) {
    std::u16string units;
    for (size_t at = 0; at < bytes.size();) {
        const unsigned char lead = bytes[at++];
        // A lead byte of a four-byte sequence is skipped here, and its following bytes are then
        // skipped one by one, so such a character leaves no unit.
        if ((lead >= 0x80 && lead < 0xC0) || lead >= 0xF0) continue;
        int following = lead >= 0xE0 ? 2 : lead >= 0xC0 ? 1 : 0;
        int unit = following ? lead & 0x3F >> following : lead;
        for (; following && at < bytes.size(); --following) unit = unit << 6 | (bytes[at++] & 0x3F);
        // A sequence cut short by the end of the input still has bytes outstanding and is dropped.
        if (!following) units += static_cast<char16_t>(unit);
    }
    return units;
}

} // namespace zizod::StringUtils
