#pragma once

#include "base/text.h"

#include <type_traits>

/// Text functions that the screens share. Trimming, replacing and splitting are in base/text.h.
namespace zizod::StringUtils {

/// Puts `values[n]` in place of every "{n}", in one pass. A placeholder without a value stays as it is.
std::string formatStr(std::string_view text, const std::vector<std::string>& values);

/// A text as it is, a number in its shortest form.
template<class T> std::string textOf(const T& value) {
    if constexpr (std::is_arithmetic_v<T>)
        return numberText(static_cast<double>(value));
    else
        return std::string(value);
}

/// Fills placeholders without translating: `format("{0}/{1}", 3, 10)`.
template<class... Values> std::string format(std::string_view text, const Values&... values) {
    return formatStr(text, {textOf(values)...});
}

/// The length by which names are judged: Latin letters count once, Chinese characters twice, most emoji four times.
int getStrActualLen(std::string_view text);

/// Cuts a text that reaches the limit, measured as by `getStrActualLen`, and marks the cut with the suffix.
std::string limitStringLengthByByteCount(std::string_view text, int limit, std::string_view suffix = "...");

/// Puts zeros in front until the text has the length.
std::string renewZero(std::string text, size_t length);

/// At least two digits.
std::string fullZero(int number);

/// All digits of the text as one number: "btn12" gives 12, a text without any 0.
double getNumTypeFromStr(std::string_view text);
int getNumFromStr(std::string_view text);

/// Fills the first "yy" with days, "hh" with hours, "ss" with minutes and "mm" with seconds. The last two are the
/// wrong way round, and translated patterns rely on it.
std::string simpleDateFormat(int seconds, std::string pattern, bool leadingZeros = false);

/// One piece for each visible character, with the tags that follow it, for revealing a text letter by letter.
std::vector<std::string> splitHtml(std::string_view markup);

/// Quotes the colour of every `<font color=#rrggbb>`.
std::string htmlFontColorCheck(std::string markup);

std::string ignoreEmoji(std::string_view text, std::string_view replacement = "口");

} // namespace zizod::StringUtils
