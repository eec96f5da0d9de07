/*
 * Turns plain text or simple markup into characters with a colour for each. Whatever is added
 * passes through `append`, which keeps the two lists equally long. `readMarkup` takes a tag, a
 * reference or a stretch of text off the front until nothing is left, and a stack of colours tells
 * which one holds at that point.
 */
#include "display/text/markup.h"

#include "base/text.h"

#include <algorithm>
#include <charconv>

namespace zizod {
namespace {

using Colour = std::optional<uint32_t>;

// Of "\r\n" the first half is dropped, and a lone "\r" becomes a newline, so "a\r\nb" gives three
// characters. The resize gives the colour to the new characters alone.
void append(StyledText& text, std::u32string_view characters, Colour colour) {
    for (size_t i = 0; i < characters.size(); ++i) {
        if (characters.substr(i).starts_with(U"\r\n")) continue;
        text.characters += characters[i] == U'\r' ? U'\n' : characters[i] == U'\t' ? U' ' : characters[i];
    }
    text.colours.resize(text.characters.size(), colour);
}

std::optional<uint32_t> numberIn(std::string_view text, int base) {
    uint32_t number = 0;
    // Reading stops at the first character that is no digit, so the closing quote in "ed5000'"
    // does no harm. A number beyond 32 bits gives nothing.
    if (std::from_chars(text.data(), text.data() + text.size(), number, base).ec != std::errc()) return {};
    return number;
}

/// Servers write `color='#ed5000'`, `color = "#FFCC00"` and `color=16711680` alike.
Colour colourOf(std::string_view tag) {
    const size_t name = tag.find("color");
    const size_t start = name == tag.npos ? name : tag.find_first_not_of(" ='\"", name + 5);
    if (start == tag.npos) return {};
    const std::string_view value = tag.substr(start);
    if (value.starts_with('#')) return numberIn(value.substr(1), 16);
    return value.starts_with("0x") ? numberIn(value.substr(2), 16) : numberIn(value, 10);
}

/// The inside of the tag that the text begins with; empty when it begins with none.
std::string_view leadingTag(std::string_view text) {
    if (!text.starts_with('<')) return {};
    // A second "<" before any ">" means that the first one is text. So is the one in "a < b >",
    // since a letter must follow it, with at most a slash between.
    const size_t end = text.find_first_of("<>", 1);
    if (end == text.npos || text[end] != '>') return {};
    const char first = text[text[1] == '/' ? 2 : 1] | 0x20;
    return first >= 'a' && first <= 'z' ? text.substr(1, end - 1) : "";
}

/// The character of the reference that the text begins with, such as "&lt;" or "&#10;".
std::optional<char32_t> leadingReference(std::string_view text) {
    constexpr std::pair<std::string_view, char32_t> named[] = {{"&lt;", U'<'},   {"&gt;", U'>'},    {"&amp;", U'&'},
                                                               {"&quot;", U'"'}, {"&apos;", U'\''}, {"&nbsp;", 0xA0}};
    for (const auto& [name, character] : named)
        if (text.starts_with(name)) return character;
    // Ten characters just hold "&#x10FFFF;". A semicolon among them also proves that `text[2]`
    // exists.
    if (!text.starts_with("&#") || text.substr(0, 10).find(';') == text.npos) return {};
    const auto number = text[2] == 'x' ? numberIn(text.substr(3), 16) : numberIn(text.substr(2), 10);
    if (!number || *number > 0x10FFFF) return {};
    return *number;
}

} // namespace

void StyledText::addPlain(std::string_view text) { append(*this, decodeUtf8(text), {}); }

void StyledText::addGap(Point size) {
    // The key is the index that the placeholder is about to get, so it must be taken before
    // `append`.
    gaps[characters.size()] = size;
    append(*this, U"\uFFFC", {});
}

void StyledText::cut(size_t most) {
    if (characters.size() <= most) return;
    characters.resize(most);
    colours.resize(most);
    gaps.erase(gaps.lower_bound(most), gaps.end());
}

StyledText readPlainText(std::string_view text) {
    StyledText styled;
    styled.addPlain(text);
    return styled;
}

// The ampersands go first; otherwise "<" would become "&lt;" and then "&amp;lt;".
std::string escapeMarkup(std::string text) { return replaced(replaced(std::move(text), "&", "&amp;"), "<", "&lt;"); }

StyledText readMarkup(std::string_view text) {
    StyledText styled;
    std::vector<Colour> colours(1);
    while (!text.empty()) {
        size_t taken = 0;
        if (const std::string tag = lowerCase(std::string(leadingTag(text))); !tag.empty()) {
            // The search starts at 1 to keep the slash of "/font", while "br/" is cut to "br".
            const std::string name = tag.substr(0, tag.find_first_of(" /", 1));
            // A font tag without a readable colour repeats the one around it, so that its closing
            // tag has an entry of its own to pop. The bottom entry, no colour, stays.
            if (name == "font") colours.push_back(colourOf(tag) ? colourOf(tag) : colours.back());
            if (name == "/font" && colours.size() > 1) colours.pop_back();
            if (name == "br") append(styled, U"\n", colours.back());
            taken = tag.size() + 2;
        } else if (const auto character = leadingReference(text)) {
            append(styled, {&*character, 1}, colours.back());
            taken = text.find(';') + 1;
        } else {
            // Searching from 1 takes a "<" or "&" that begins neither tag nor reference as text,
            // and makes sure that the loop moves on.
            taken = std::min(text.find_first_of("<&", 1), text.size());
            append(styled, decodeUtf8(text.substr(0, taken)), colours.back());
        }
        text.remove_prefix(taken);
    }
    return styled;
}

} // namespace zizod
