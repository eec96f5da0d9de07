#pragma once

#include <map>
#include <string>
#include <string_view>
#include <vector>

namespace zizod {

/// One line of a table, by column name. Every column of the header is there, at worst empty.
using CsvRecord = std::map<std::string, std::string>;

namespace CSVUtil {
/// The first line names the columns. Only CR LF ends a line, and what follows the last one isn't read.
std::vector<CsvRecord> CSVDataHandle(std::string_view text);
} // namespace CSVUtil

} // namespace zizod
