#include "base/text.h"
#include "connector/request_list.h"
#include "messages/catalogue.h"
#include "platform/files.h"
#include "wire/record_type.h"

#include <gtest/gtest.h>
#include <regex>

namespace zizod {
namespace {

/// The first group of an expression's first match in each of a folder's files that end so.
std::map<std::string, std::string> foundIn(const char* folder, const char* ending, const char* expression) {
    std::map<std::string, std::string> names;
    for (const auto& file : std::filesystem::directory_iterator(folder)) {
        const std::string text = files::read(file.path()).value();
        std::smatch match;
        if (file.path().extension() == ending && std::regex_search(text, match, std::regex(expression)))
            names[file.path()] = match[1];
    }
    EXPECT_FALSE(names.empty()) << folder;
    return names;
}

// What a list leaves out compiles all the same: the client then drops such a message, or never repeats such a request.
TEST(Families, AreAllInTheirLists) {
    for (const auto& [file, record] : foundIn("src/messages", ".cpp", R"(RECORD_FAMILY\(\w+,\s*(?:\w+::)?(\w+))"))
        EXPECT_TRUE(messageCatalogue().named(record)) << file << " is missing from src/messages/catalogue.cpp";
    for (const auto& [file, name] : foundIn("src/connector/actions", ".h", R"(REQUEST_FAMILY\((\w+))"))
        EXPECT_TRUE(std::ranges::count(requestKinds(), name, &RequestKind::className))
            << file << " is missing from src/connector/request_list.cpp";
}

// A field that its RECORD leaves out never travels. It leaves a gap, unless it is a small one beside a larger.
TEST(Families, RecordsNameAllTheirFields) {
    for (const RecordType* type : messageCatalogue().all()) {
        size_t end = type->base ? 0 : sizeof(Record);
        for (const Field& field : type->fields) {
            const size_t alignment = std::min<size_t>(field.type->size, alignof(double));
            if (end && size_t(field.offset) >= end + alignment)
                ADD_FAILURE() << type->name() << " has a field before " << field.name;
            end = field.offset + field.type->size;
        }
        if (type->size >= end + 8) ADD_FAILURE() << type->name() << " has a field at its end";
    }
}

} // namespace
} // namespace zizod
