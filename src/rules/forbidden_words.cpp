/*
 * Keeps a list of words and looks for them in texts by exact substring match.
 */
#include "rules/forbidden_words.h"

#include "base/text.h"

#include <algorithm>

namespace zizod {

ForbiddenWords::ForbiddenWords(std::string_view file) {
    // Every text contains the empty word.
    for (const auto& line : split(file, '\n'))
        if (const auto word = trimmed(line); !word.empty()) words_.emplace_back(word);
}

bool ForbiddenWords::foundIn(std::string_view text) const {
    return std::ranges::any_of(words_, [text](const auto& word) { return text.find(word) != text.npos; });
}

// Words apply in file order, each to the text already starred by earlier ones. Stars count decoded
// characters, not bytes.
std::string ForbiddenWords::masked(std::string text) const {
    for (const auto& word : words_)
        if (text.find(word) != text.npos) text = replaced(text, word, std::string(decodeUtf8(word).size(), '*'));
    return text;
}

} // namespace zizod
