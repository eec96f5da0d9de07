#pragma once

#include "base/event.h"

#include <map>

namespace zizod {

/// One line of a table, by column name. Every column of the header is there, at worst empty.
using CsvRecord = std::map<std::string, std::string>;

namespace CSVUtil {
/// The first line names the columns. Only CR LF ends a line, and what follows the last one isn't read.
std::vector<CsvRecord> CSVDataHandle(std::string_view text);
} // namespace CSVUtil

/// What a reader of tables may tell about a file. The loader below reads what it can instead.
struct CsvEvent : Event {
    static constexpr auto EOF_ERROR = "eof_error"; ///< The bytes can't be read as text.

    using Event::Event;
};

/// Loads a shipped table, such as the names for new roles. It posts "complete" or "ioError".
class CsvLoader : public EventDispatcher {
public:
    /// Starts over with no records.
    void loadURL(std::string location);
    const std::vector<CsvRecord>& records() const { return records_; }
    /// So many different records, or all that there are, in random order.
    std::vector<CsvRecord> getRandomRecords(size_t count) const;
    /// Forgets the records, and loads nothing any more.
    void destroy();

private:
    std::vector<CsvRecord> records_;
    Task loading_;
};

} // namespace zizod
