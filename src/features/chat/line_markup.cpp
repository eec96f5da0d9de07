/*
 * Joins the parts of a line into one string, either bare words or markup for a text field.
 */
#include "features/chat/line_markup.h"

#include "base/text.h"
#include "display/text/markup.h"

namespace zizod {
namespace {

std::string stressed(const std::string& words) {
    std::string markup = escapeMarkup(words);
    // Everything is escaped first, then only the exact escaped forms of these two tags are turned
    // back, so other tags in the words stay visible text.
    for (const auto tag : {"<font color='#ed5000'>", "</font>"}) markup = replaced(markup, escapeMarkup(tag), tag);
    return markup;
}

} // namespace

std::string plainText(const MassageData& line) {
    std::string text;
    for (const auto& part : line.content) text += part.content;
    return text;
}

std::string linkMarkup(const MassageData& line) {
    std::string markup;
    for (const auto& part : line.content) {
        if (part.event.empty())
            markup += stressed(part.content);
        else
            markup += "<font color='" + std::to_string(part.color) + "'>[" + escapeMarkup(part.content) + "]</font>";
    }
    return markup;
}

} // namespace zizod
