/*
 * Parses comma-separated tables and loads them by location. `takeLine` cuts the text at CR LF,
 * `fieldsOf` cuts a line into fields, and the names in the header turn those into records. The
 * loader stores the records before it posts "complete", so listeners can read them at once.
 */
#include "shell/csv.h"

#include "base/log.h"
#include "base/math_util.h"
#include "base/text.h"
#include "platform/http.h"

namespace zizod {
namespace {

std::vector<std::string> fieldsOf(std::string_view line) {
    std::vector<std::string> fields(1);
    bool quoted = false;
    for (size_t at = 0; at < line.size(); ++at) {
        // A doubled quote gives one quote character and leaves the quoting as it is, so it is
        // tested before the single one: "1,5 ""x""" becomes 1,5 "x" in one field.
        if (line.substr(at, 2) == "\"\"")
            fields.back() += line[at++];
        else if (line[at] == '"')
            quoted = !quoted;
        else if (line[at] == ',' && !quoted)
            fields.emplace_back();
        else
            fields.back() += line[at];
    }
    return fields;
}

std::optional<std::string_view> takeLine(std::string_view& text) {
    const size_t end = text.find("\r\n");
    if (end == text.npos) return {};
    // `exchange` moves the text on past the line end and returns the old view, from which the line
    // is cut.
    return std::exchange(text, text.substr(end + 2)).substr(0, end);
}

} // namespace

std::vector<CsvRecord> CSVUtil::CSVDataHandle(std::string_view text) {
    constexpr std::string_view byteOrderMark = "\xEF\xBB\xBF";
    if (text.starts_with(byteOrderMark)) text.remove_prefix(byteOrderMark.size());
    const auto columns = split(takeLine(text).value_or(""), ',');
    std::vector<CsvRecord> records;
    while (const auto line = takeLine(text)) {
        auto fields = fieldsOf(*line);
        // A short line is filled up with empty fields and surplus ones are dropped, so the loop
        // below can index by column.
        fields.resize(columns.size());
        CsvRecord& record = records.emplace_back();
        for (size_t i = 0; i < columns.size(); ++i) record[columns[i]] = std::move(fields[i]);
    }
    return records;
}

void CsvLoader::loadURL(std::string location) {
    records_.clear();
    // A load still under way must not deliver its table after the new one has begun.
    loading_.cancel();
    const auto arrived = [this](Bytes text) {
        records_ = CSVUtil::CSVDataHandle(text);
        dispatchEventWith("complete");
    };
    loading_ = fetch(scope(), {location}, arrived, [this, location] {
        logLine("Can't load the table " + location);
        dispatchEventWith("ioError");
    });
}

void CsvLoader::destroy() {
    dispose();
    records_.clear();
}

std::vector<CsvRecord> CsvLoader::getRandomRecords(size_t count) const {
    std::vector<CsvRecord> chosen;
    for (const size_t place : MathUtil::shuffledPlaces(records_.size()))
        if (chosen.size() < count) chosen.push_back(records_[place]);
    return chosen;
}

} // namespace zizod
