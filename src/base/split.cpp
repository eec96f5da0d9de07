/*
 * Cuts texts into lists or maps with `split`, then reads each piece as a number or keeps it as
 * text. The three map functions share `pairs`, which picks the reading by the key and value types.
 */
#include "base/split.h"

#include "base/text.h"

namespace zizod::SplitUtils {

std::vector<std::vector<int>> split2IntArray2(std::string_view text, char betweenEntries, char betweenPieces) {
    std::vector<std::vector<int>> lists;
    // Empty lists keep their place so that positions hold; only those at the end are dropped
    // below.
    for (const auto& entry : split(text, betweenEntries)) lists.push_back(wholeNumbers(entry, betweenPieces));
    while (!lists.empty() && lists.back().empty()) lists.pop_back();
    return lists;
}

namespace {

template<class Key, class Data>
std::map<Key, Data> pairs(std::string_view text, char betweenEntries, char beforeValue) {
    // The empty tag argument lets a call choose `T`.
    const auto read = []<class T>(const std::string& piece, std::type_identity<T>) {
        if constexpr (std::is_same_v<T, int>)
            return toWhole(piece);
        else
            return piece;
    };
    std::map<Key, Data> found;
    for (const auto& entry : split(text, betweenEntries)) {
        if (entry.empty()) continue;
        auto pieces = split(entry, beforeValue);
        // Makes it exactly two pieces: with ':' before the value, "7" gets an empty value and
        // "7:8:9" loses the 9.
        pieces.resize(2);
        found[read(pieces[0], std::type_identity<Key>())] = read(pieces[1], std::type_identity<Data>());
    }
    return found;
}

} // namespace

std::map<int, int> split2IntDictionary(std::string_view text, char betweenEntries, char beforeValue) {
    return pairs<int, int>(text, betweenEntries, beforeValue);
}

std::map<std::string, std::string> split2StringDictionary(std::string_view text, char betweenEntries,
                                                          char beforeValue) {
    return pairs<std::string, std::string>(text, betweenEntries, beforeValue);
}

std::map<int, std::string> split2IntStringDictionary(std::string_view text, char betweenEntries, char beforeValue) {
    return pairs<int, std::string>(text, betweenEntries, beforeValue);
}

} // namespace zizod::SplitUtils
