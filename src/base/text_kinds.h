#pragma once

#include <string>
#include <string_view>
#include <vector>

/// What kind of text something is, and conversions between kinds. "Wide" is every character above U+00FF.
namespace zizod::StringUtils {

bool equalsIgnoreCase(std::string_view one, std::string_view other);
/// True for exactly one blank, tab, line end or form feed.
bool isWhitespace(std::string_view text);
std::string_view ltrim(std::string_view text);
std::string_view rtrim(std::string_view text);

/// These tests ignore white space round the text.
bool isEmail(std::string_view text);        ///< Holds an address anywhere.
bool isNumber(std::string_view text);       ///< Begins with a whole number.
bool isInteger(std::string_view text);      ///< Is a whole number.
bool isDouble(std::string_view text);       ///< Is a number, with or without a fraction.
bool isEnglish(std::string_view text);      ///< Has ASCII letters only.
bool isChinese(std::string_view text);      ///< Has characters from U+0391 to U+FFE5 only.
bool isDoubleChar(std::string_view text);   ///< Has wide characters only.
bool hasChineseChar(std::string_view text); ///< Has a wide character.
bool isURL(std::string_view text);          ///< Is a plain HTTP address.

/// Consists of blanks of whatever width, and of characters that have none. So does an empty text.
bool showsNothing(std::string_view text);

/// One text for each character.
std::vector<std::string> getCharsArray(std::string_view text, bool keepBlanks);
/// Lists the wide characters, each in single quotes and followed by a blank.
std::string judge(std::string_view text);
/// Full-width forms to their ASCII counterparts, and back.
std::string changeToBj(std::string_view text);
std::string changeToQj(std::string_view text);
/// 0 to 99 in Chinese numerals; empty from 100 up.
std::string uintToChineseNumber(unsigned number);

/// Encodes every UTF-16 unit by itself, 0 as two bytes; and back, skipping bytes that begin no unit.
std::string utf16to8(std::u16string_view units);
std::u16string utf8to16(std::string_view bytes);

} // namespace zizod::StringUtils
