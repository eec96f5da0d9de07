/*
 * Exports what the program knows about its messages, and converts AMF3 files to and from JSON.
 * main picks a command by its name and its number of file names, and each command then runs on its
 * own. Results go to standard output, except those of encode, which writes a file. A command
 * signals failure by throwing, and main turns that into a message and exit code 1.
 */
#include "base/text.h"
#include "connector/request_list.h"
#include "messages/catalogue.h"
#include "platform/files.h"
#include "platform/json.h"
#include "rules/hand_evaluator.h"
#include "views/listing.h"
#include "wire/amf.h"
#include "wire/plain_values.h"

#include <iostream>

using namespace zizod;

namespace {

constexpr auto USAGE = R"(catalogue records|requests|errors|views   prints one JSON object a line
catalogue decode IN.amf                   prints an AMF3 file as JSON
catalogue encode IN.json OUT.amf          writes one; a member "@class" holds a record's alias
catalogue hands                           reads five cards a line, each rank/suit ("8/3 9/3 10/3 11/3 13/4"),
                                          and prints the type of each hand
)";

void print(Value::Members members) { std::cout << writeJson(Value::map(std::move(members))) << "\n"; }

Value text(std::string_view view) { return std::string(view); }

void records() {
    for (const RecordType* type : messageCatalogue().all()) {
        Value fields = Value::list();
        for (const Field& field : type->ownFields()) fields.push(Value::list({text(field.name), field.type->name()}));
        // A record without a base still gets a "base" member, so each line has the same four keys.
        print({{"name", text(type->name())},
               {"alias", text(type->alias)},
               {"base", text(type->base ? type->base->name() : "")},
               {"fields", fields}});
    }
}

void requests() {
    for (const RequestKind& kind : requestKinds()) {
        Value parameters = Value::list();
        for (const auto& one : kind.parameters) parameters.push(Value::list({text(one.name), text(one.type)}));
        print(
            {{"class", text(kind.className)}, {"name", text(kind.name)}, {"path", kind.path}, {"params", parameters}});
    }
}

void errors() {
// Each ERROR_CODE line of the included list becomes one pair of the array, with #name turning the
// identifier into its text. ERROR_CODE(busy, 7) would give {"busy", 7} and a comma, so the list
// needs no separators of its own.
#define ERROR_CODE(name, value) {#name, value},
    constexpr std::pair<const char*, int> codes[] = {
#include "messages/error_codes.inc"
    };
    for (const auto& [name, value] : codes) print({{"name", name}, {"value", value}});
}

Bytes content(const std::string& file) {
    const auto bytes = files::read(file);
    if (!bytes) throw std::runtime_error("Can't read " + file);
    return *bytes;
}

void decode(const std::string& file) { std::cout << dump(readAmf(content(file), messageCatalogue())) << "\n"; }

// The JSON is parsed, built into records and encoded before the output is touched, so input that
// throws leaves an existing file as it was.
void encode(const std::string& from, const std::string& to) {
    const Bytes bytes = writeAmf(RecordBuilder(messageCatalogue()).build(readJson(content(from), from)));
    if (!files::write(std::filesystem::absolute(to), bytes)) throw std::runtime_error("Can't write " + to);
}

// Takes one rank/suit word: "8/3" gives rank 8 and suit 3. A word that doesn't yield exactly two
// numbers throws.
Ref<ZizodDto> readCard(const std::string& word) {
    const auto numbers = wholeNumbers(word, '/');
    if (numbers.size() != 2) throw std::runtime_error("Not a card: " + word);
    auto card = make<ZizodDto>();
    card->rank = numbers[0];
    card->suit = numbers[1];
    return card;
}

// Judges each line as it is read, so a bad line ends the run after the results of the lines before
// it are out. A blank line counts as zero cards and ends it too.
void hands() {
    for (std::string line; std::getline(std::cin, line);) {
        Cards cards;
        // Cards set apart by two spaces leave an empty word between them, which is passed over.
        for (const auto& word : split(trimmed(line), ' '))
            if (!word.empty()) cards.push_back(readCard(word));
        if (cards.size() != 5) throw std::runtime_error("Not five cards: " + line);
        std::cout << HandEvaluator::createHandEvaluator(cards)->getModelType() << "\n";
    }
}

} // namespace

int main(int count, char** words) try {
    // The count includes the program's name and the command, so "decode IN.amf" arrives as 3 with
    // one file. It is compared first, because words[1] may be read only when a command was given.
    const auto is = [&](std::string_view command, int files) { return count == 2 + files && words[1] == command; };
    if (is("records", 0)) return records(), 0;
    if (is("requests", 0)) return requests(), 0;
    if (is("errors", 0)) return errors(), 0;
    if (is("views", 0)) return std::cout << VIEW_LISTING, 0;
    if (is("hands", 0)) return hands(), 0;
    if (is("decode", 1)) return decode(words[2]), 0;
    if (is("encode", 2)) return encode(words[2], words[3]), 0;
    std::cerr << USAGE;
    return 2;
} catch (const std::exception& error) {
    std::cerr << "catalogue: " << error.what() << "\n";
    return 1;
}
