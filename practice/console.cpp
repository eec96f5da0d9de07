/*
 * Reads a typed line word by word and turns it into a call on the gateway. The first word picks a
 * row of `COMMANDS`, whose function takes its arguments from the same `Words`, so it must read
 * them in the order in which they are typed. A line that fits no row goes whole to the features'
 * commands, inside a realm step. Input that makes no sense ends in an exception.
 */
#include "platform/json.h"
#include "platform/loop.h"
#include "practice/answers.h"
#include "practice/gateway.h"

namespace zizod::practice {
namespace {

/// A class name, and the fields as JSON in the world's form.
Ref<Record> record(Words& words) {
    // The name has to be read first: what remains after it is the JSON, and nothing at all stands
    // for an empty map.
    const std::string name = words.next();
    Value fields = readJson(words.rest().empty() ? "{}" : words.rest());
    if (!fields.isMap()) throw std::runtime_error("the fields belong in braces");
    fields.set("@record", name);
    return as<Record>(World::get().records(fields));
}

void refuse(Gateway& gateway, Words& words) {
    const std::string path = words.path();
    // Without a text the call leaves the message to the default of `Gateway::refuse`.
    words.rest().empty() ? gateway.refuse(path) : gateway.refuse(path, words.rest());
}

void delay(Gateway& gateway, Words& words) {
    // Seconds become whole milliseconds: 1.5 gives 1500.
    const Ms time(std::llround(1000 * words.number()));
    gateway.delay(time, words.path());
}

void reply(Gateway& gateway, Words& words) {
    const std::string path = words.next();
    // This stores an empty record for the path, which `Gateway::answer` takes for no fixed reply.
    if (words.rest().empty()) return gateway.reply(path, {});
    const auto answer = as<GeneralResponse>(record(words));
    if (!answer) throw std::runtime_error("this record can't answer a request");
    gateway.reply(path, answer);
}

/// Runs one of the features' commands for all who are logged in, or for the account of one name.
void runInRealm(Gateway& gateway, const std::string& line, const std::string& name = "") {
    gateway.run([&](Realm& realm) {
        if (name.empty()) return realm.answers.obey(realm, line, realm.online());
        Visit* visit = realm.signedInAs(name);
        // Thrown before `obey` is called, so an unknown name changes nothing.
        if (!visit) throw std::runtime_error("no account '" + name + "'");
        realm.answers.obey(realm, line, {visit});
    });
}

void forOne(Gateway& gateway, Words& words) {
    const std::string name = words.next();
    // The rest goes straight to the realm, so the gateway's own commands, such as "drop", aren't
    // looked up after "for".
    runInRealm(gateway, words.rest(), name);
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
    {"quit", "                   ends the gateway", [](Gateway&, Words&) { Loop::get().quit(); }},
    {"for", "NAME COMMAND        runs one of the following for this account, not for all who are logged in", forOne},
};

} // namespace

std::string Gateway::command(const std::string& line) {
    Words words(line);
    const std::string name = words.next();
    std::vector<std::string> help;
    // `help` fills while the search goes on. It is complete only when no row has matched, which is
    // so for the word "help".
    for (const Command& one : COMMANDS) {
        help.push_back(std::string(one.name) + " " + one.help);
        if (name != one.name) continue;
        one.run(*this, words);
        return "ok";
    }
    if (name == "help") return join(help, "\n") + "\n" + realm_->answers.help();
    // The whole `line`, as the first word is already gone from `words`.
    runInRealm(*this, line);
    return "ok";
}

} // namespace zizod::practice
