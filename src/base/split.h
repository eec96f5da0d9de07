#pragma once

#include <map>
#include <string>
#include <string_view>
#include <vector>

/// Reads the compact texts in which layouts and the server write lists and maps, such as "101,3;102,0".
/// An empty text gives an empty result. A piece counts as its leading number, or as 0 when it has none.
/// A plain list of numbers is read by `wholeNumbers` (base/text.h).
namespace zizod::SplitUtils {

/// Entries keep their positions: an empty entry before the last filled one gives an empty list.
std::vector<std::vector<int>> split2IntArray2(std::string_view text, char betweenEntries, char betweenPieces);

/// The maps skip empty entries and whatever follows an entry's value; a later entry replaces one with the same key.
std::map<int, int> split2IntDictionary(std::string_view text, char betweenEntries, char beforeValue);
std::map<std::string, std::string> split2StringDictionary(std::string_view text, char betweenEntries, char beforeValue);
std::map<int, std::string> split2IntStringDictionary(std::string_view text, char betweenEntries, char beforeValue);

} // namespace zizod::SplitUtils
