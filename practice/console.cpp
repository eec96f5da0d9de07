#include "platform/json.h"
#include "platform/loop.h"
#include "practice/gateway.h"
#include "practice/visit.h"
#include "practice/words.h"

namespace zizod::practice {
namespace {

double number(Words& words) {
    const std::string word = words.next();
    const double found = toNumber(word, NAN);
    if (!(found >= 0 && found <= INT32_MAX)) throw std::runtime_error("expected a number, not '" + word + "'");
    return found;
}

/// A class name, and the fields as JSON in the world's form.
Ref<Record> record(Words& words) {
    const std::string name = words.next();
    Value fields = readJson(words.rest().empty() ? "{}" : words.rest());
    if (!fields.isMap()) throw std::runtime_error("the fields belong in braces");
    fields.set("@record", name);
    return as<Record>(World::get().records(fields));
}

void refuse(Gateway& gateway, Words& words) {
    const std::string path = words.path();
    words.rest().empty() ? gateway.refuse(path) : gateway.refuse(path, words.rest());
}

void delay(Gateway& gateway, Words& words) {
    const Ms time(std::llround(1000 * number(words)));
    gateway.delay(time, words.path());
}

void reply(Gateway& gateway, Words& words) {
    const std::string path = words.next();
    if (words.rest().empty()) return gateway.reply(path, {});
    const auto answer = as<GeneralResponse>(record(words));
    if (!answer) throw std::runtime_error("this record can't answer a request");
    gateway.reply(path, answer);
}

void give(Gateway& gateway, Words& words) {
    const int staticId = number(words), count = number(words);
    const auto unit = World::get().unit(staticId, count);
    if (!unit) throw std::runtime_error("the world has nothing with that id");
    gateway.change([&](Visit& visit) { visit.give({unit}); });
}

void set(Gateway& gateway, Words& words) {
    const Field* field = ZizodPlayerDto::staticType().field(words.next());
    if (!field || field->type->kind >= FieldType::Kind::value) throw std::runtime_error("no plain field of the player");
    const Value value = readJson(words.rest());
    gateway.change([&](Visit& visit) { field->set(visit.player(), value); });
}

struct Command {
    const char *name, *help;
    void (*run)(Gateway&, Words&);
};

constexpr Command COMMANDS[] = {
    {"push", "CLASS [JSON]       pushes a record: push LabelDto {\"labelType\": 3, \"hasChange\": true}",
     [](Gateway& gateway, Words& words) { gateway.push(record(words)); }},
    {"drop", "                   closes every link", [](Gateway& gateway, Words&) { gateway.drop(); }},
    {"refuse", "[PATH] [TEXT]    answers the next request with an error", refuse},
    {"delay", "SECONDS [PATH]    answers the next request late", delay},
    {"ignore", "[PATH]           doesn't answer the next request",
     [](Gateway& gateway, Words& words) { gateway.ignore(words.path()); }},
    {"reply", "PATH CLASS [JSON] answers a path so from now on; the path alone ends that", reply},
    {"give", "ID COUNT           gives 1 gold, 2 diamonds, 6 experience, 7 stamina; items show at the next login",
     give},
    {"set", "FIELD JSON          sets a field of the player: set strength 10", set},
    {"skip", "SECONDS            moves the gateway's date ahead",
     [](Gateway&, Words& words) { Loop::get().date(Loop::get().date() + number(words)); }},
    {"quit", "                   ends the gateway", [](Gateway&, Words&) { Loop::get().quit(); }},
};

} // namespace

std::string Gateway::command(const std::string& line) {
    Words words(line);
    const std::string name = words.next();
    std::vector<std::string> help;
    for (const Command& one : COMMANDS) {
        help.push_back(std::string(one.name) + " " + one.help);
        if (name != one.name) continue;
        one.run(*this, words);
        return "ok";
    }
    if (name == "help") return join(help, "\n");
    throw std::runtime_error("no command '" + name + "'; try 'help'");
}

} // namespace zizod::practice
