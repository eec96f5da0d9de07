#pragma once

#include <cstdint>
#include <string>
#include <string_view>
#include <vector>

namespace zizod {

/// Bytes and UTF-8 text alike.
using Bytes = std::string;

/// The code points of a UTF-8 text; what is malformed becomes U+FFFD.
std::u32string decodeUtf8(std::string_view text);
std::string encodeUtf8(std::u32string_view text);

/// All pieces between separators, empty ones too; an empty text has none.
std::vector<std::string> split(std::string_view text, char separator);
std::string join(const std::vector<std::string>& pieces, std::string_view separator);
/// Without blanks, tabs and line ends on either side.
std::string_view trimmed(std::string_view text);
std::string replaced(std::string text, std::string_view what, std::string_view with);
/// Changes ASCII letters only.
std::string lowerCase(std::string text);

/// The number that a text begins with, decimal or after "0x"; the fallback when it begins with none.
double toNumber(std::string_view text, double fallback = 0);
/// Cuts the fraction and keeps within the range of the type; what is no number gives 0.
int32_t toWhole(double number);
int32_t toWhole(std::string_view text, int32_t fallback = 0);
/// "20,40,80" as numbers.
std::vector<int> wholeNumbers(std::string_view text, char separator);
/// The shortest text that reads back as the same number; whole numbers have no point.
std::string numberText(double number);

} // namespace zizod
