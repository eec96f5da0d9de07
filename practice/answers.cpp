/*
 * Collects what the features sign up for, and passes requests, moments, events and command lines
 * on to it. Feature constants put their functions into a shared table; the constructor of Answers
 * then calls them, so it has to run after those constants exist. A request ends in a reply even
 * when its handler throws, because answer turns exceptions into error replies. Steps that merely
 * listen have no reply to give, so each is run by itself under guarded.
 */
#include "practice/answers.h"

#include "platform/loop.h"

namespace zizod::practice {
namespace {

/// Texts end up in the account's file, which must stay small enough to be read again.
constexpr size_t LONGEST_TEXT = 64 << 10;

constexpr int LAST_GUIDE = 140;

std::multimap<std::string, void (*)(Answers&)>& features() {
    // Being local, the table is built at its first use. Feature constants of different source
    // files can therefore enter themselves in whatever order they are initialised.
    static std::multimap<std::string, void (*)(Answers&)> all;
    return all;
}

// The exception is made but not thrown, so the caller goes on to its error reply.
void reportFault(const std::string& text) { Loop::get().report(std::make_exception_ptr(std::runtime_error(text))); }

/// Runs the steps that are listed under a key.
template<class Steps, class Key, class Subject> void runAll(const Steps& steps, Key key, Subject& subject) {
    // The guard is around the single step, not the loop. Steps under one key run in the order in
    // which they were added.
    for (auto [step, end] = steps.equal_range(key); step != end; ++step) guarded([&] { step->second(subject); });
}

} // namespace

// The function is only stored here. It runs later, when an Answers is constructed.
Feature::Feature(const char* name, void (*signUp)(Answers&)) { features().emplace(name, signUp); }

Answers::Answers() {
    for (const auto& [name, signUp] : features()) signUp(*this);
}

void Answers::setHandler(const std::string& path, Handler handler) {
    // emplace keeps the first handler, so a second one for the same path would be lost without a
    // word. Throwing shows the clash as soon as the features sign up.
    if (!handlers_.emplace(path, std::move(handler)).second) throw std::logic_error("two handlers of " + path);
}

void Answers::unasked(Ms period, ForPlayer step) {
    when(Visit::logsIn, [period, step](Visit& visit) {
        if (!visit.realm.lively) return;
        // The timer holds the visit by reference, so it is tied to the visit's stay and must not
        // outlast it. The guide is checked at each tick, not at login: a player who finishes it
        // while he is here needs no new login.
        visit.realm.clock.every(visit.stay(), period, [&visit, step] {
            if (visit.hasFinishedGuide(LAST_GUIDE)) step(visit);
        });
    });
}

void Answers::command(const std::string& usage, std::function<void(Visit&, Words&)> step) {
    const auto forEach = [step](Realm&, const Words& words, const std::vector<Visit*>& players) {
        for (Visit* visit : players) {
            // Reading uses the words up. Without a copy, the second player's step would find no
            // arguments left.
            Words own = words;
            step(*visit, own);
        }
    };
    // The first word of the usage is the key. A later command with the same first word replaces
    // the earlier one.
    commands_[Words(usage).next()] = {usage, false, forEach};
}

void Answers::command(const std::string& usage, std::function<void(Realm&, Words&)> step) {
    commands_[Words(usage).next()] = {usage, true, [step](Realm& realm, Words& words, auto&) { step(realm, words); }};
}

Ref<GeneralResponse> Answers::answer(Visit& visit, const GeneralRequest& request) const {
    try {
        const auto handler = handlers_.find(request.action);
        if (handler == handlers_.end()) return readyReply(visit, request);
        const auto reply = handler->second(visit, Value::list(request.params));
        if (!reply) throw std::logic_error("its handler returned nothing");
        return reply;
    } catch (const Refusal& refusal) {
        // A Refusal is an ordinary outcome: the player gets its code and text, and nothing is
        // reported.
        return errorResponse(refusal.code, refusal.what());
    } catch (const std::exception& error) {
        // The details go into the report, while the player sees only a general message.
        reportFault(request.action + " failed: " + error.what());
        return errorResponse(Errors::PARAM_IS_NULL_OR_ERROR, "服务器异常");
    }
}

bool Answers::canAnswer(const std::string& path) const {
    return handlers_.contains(path) || !World::get().ready(path).isNone();
}

std::string Answers::textArgument(const Value& value) {
    // The size is in bytes, and a text of exactly 65536 still passes.
    if (value.text().size() > LONGEST_TEXT) throw Refusal(Errors::PARAM_IS_NULL_OR_ERROR, "参数错误");
    return value.text();
}

Ref<GeneralResponse> Answers::readyReply(Visit& visit, const GeneralRequest& request) const {
    const std::string& path = request.action;
    // Only the first argument can choose among ready replies; a request without any passes an
    // empty Value.
    if (const auto ready = visit.world.readyReply(path, request.params.empty() ? Value() : request.params[0]))
        return ready;
    reportFault("the practice gateway has no answer to " + path);
    return errorResponse(Errors::PARAM_IS_NULL_OR_ERROR, "暂未开放，敬请期待");
}

void Answers::finish(Visit& visit, GeneralResponse& reply) const {
    // Each amendment is offered every reply; the wrapper from forClass passes over those of
    // another class.
    for (const auto& step : amendments_) guarded([&] { step(visit, reply); });
}

void Answers::tell(Visit& visit, Visit::Moment moment) const { runAll(playerMoments_, moment, visit); }

void Answers::tell(Realm& realm, Realm::Moment moment) const { runAll(realmMoments_, moment, realm); }

void Answers::tellHour(Realm& realm, int hour) const { runAll(hours_, hour, realm); }

void Answers::tell(Visit& visit, Event event, int number) const {
    for (const auto& step : listeners_) guarded([&] { step(visit, event, number); });
}

void Answers::tellPerson(Visit& person, Record& push) const {
    for (const auto& step : reactions_) guarded([&] { step(person, push); });
}

std::map<int, bool> Answers::labels(Visit& visit) const {
    std::map<int, bool> lit;
    // Types without a reason get an entry too, so that the result also tells which dots are dark.
    for (int type = LabelDto::LabelEnum_Mail; type <= LabelDto::LabelEnum_Dovrel; ++type) lit[type] = false;
    // One lit reason is enough, and later ones for that type are then not asked. A reason that
    // throws leaves the dot as the earlier ones set it.
    for (const auto& reason : labels_) guarded([&] { lit[reason.first] = lit[reason.first] || reason.second(visit); });
    return lit;
}

void Answers::obey(Realm& realm, const std::string& line, const std::vector<Visit*>& players) const {
    Words words(line);
    // Takes the name off, so that the command finds its arguments next.
    const std::string name = words.next();
    const auto command = commands_.find(name);
    if (command == commands_.end()) throw std::runtime_error("no command '" + name + "'; try 'help'");
    command->second.run(realm, words, players);
}

void Answers::obeyPlayer(Visit& visit, const std::string& line) const {
    const auto command = commands_.find(Words(line).next());
    if (command == commands_.end()) throw Refusal(Errors::PARAM_IS_NULL_OR_ERROR, "没有这个指令");
    // Checked before obey, which itself asks for no permission.
    if (command->second.forAll && !visit.realm.openCommands)
        throw Refusal(Errors::PARAM_IS_NULL_OR_ERROR, "该指令影响所有玩家，未开放");
    obey(visit.realm, line, {&visit});
}

std::string Answers::help() const {
    std::vector<std::string> lines;
    for (const auto& [name, command] : commands_) lines.push_back(command.usage);
    return join(lines, "\n");
}

Ref<ErrorResponse> errorResponse(int code, std::string message) {
    const auto error = make<ErrorResponse>();
    error->errorCode = code;
    error->message = std::move(message);
    return error;
}

} // namespace zizod::practice
