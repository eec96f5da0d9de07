#pragma once

#include "practice/realm.h"
#include "practice/words.h"

namespace zizod::practice {

/// All that the features have signed up for. A request goes to its handler; without one it gets the world's ready
/// reply; without that it is refused, and reported as a fault.
class Answers {
public:
    using ForPlayer = std::function<void(Visit&)>;
    using ForRealm = std::function<void(Realm&)>;

    /// Asks every `Feature`.
    Answers();

    /// Sets the handler of a builder's request. It takes the `Visit` and the builder's arguments (a map as a `Value`)
    /// and returns the builder's reply, or nothing where a `SuccessResponse` will do.
    template<class Reply, class... Arguments, class Function>
    void on(Request<Reply> (*builder)(Arguments...), Function handler) {
        setHandler(builder(Arguments()...).action, [handler](Visit& visit, const Value& arguments) {
            return call<Reply, Arguments...>(handler, visit, arguments, std::index_sequence_for<Arguments...>());
        });
    }
    /// Adds this feature's share to every reply of a class that another feature's handler makes.
    template<class Reply> void amend(std::function<void(Visit&, Reply&)> step) {
        amendments_.push_back(forClass(step));
    }

    void when(Visit::Moment moment, ForPlayer step) { playerMoments_.emplace(moment, std::move(step)); }
    void when(Realm::Moment moment, ForRealm step) { realmMoments_.emplace(moment, std::move(step)); }
    /// Each day at so many o'clock; if the gateway was off then, once at its start.
    void atHour(int hour, ForRealm step) { hours_.emplace(hour, std::move(step)); }
    /// Hears all that `Visit::happened` reports.
    void onEvent(std::function<void(Visit&, Event, int number)> step) { listeners_.push_back(std::move(step)); }

    /// How one of the people takes a push of this class.
    template<class Push> void whenPersonGets(std::function<void(Visit& person, Push&)> step) {
        reactions_.push_back(forClass(step));
    }
    /// What people do of their own accord to each player who is here: in a lively realm, once he has learnt the game.
    void unasked(Ms period, ForPlayer step);

    /// One reason for a red dot (`LabelDto::LabelEnum_…`). It is asked every second, and each change is pushed.
    void label(int type, std::function<bool(Visit&)> isLit) { labels_.emplace(type, std::move(isLit)); }

    /// A command of the console, where it runs for each player who is here, and of the city's command panel, where it
    /// runs for the sender. `usage` begins with its name. What it throws is the answer.
    void command(const std::string& usage, std::function<void(Visit&, Words&)> step);
    /// The same for one that runs once, for all. Players may give it only in a realm of `openCommands`.
    void command(const std::string& usage, std::function<void(Realm&, Words&)> step);

    // The rest is for the frame. A fault in one feature's step is reported, and stops no other.

    /// Never empty: a `Refusal` becomes an `ErrorResponse`.
    Ref<GeneralResponse> answer(Visit& visit, const GeneralRequest& request) const;
    bool canAnswer(const std::string& path) const;
    void finish(Visit& visit, GeneralResponse& reply) const;
    void tell(Visit& visit, Visit::Moment moment) const;
    void tell(Realm& realm, Realm::Moment moment) const;
    void tell(Visit& visit, Event event, int number) const;
    void tellHour(Realm& realm, int hour) const;
    void tellPerson(Visit& person, Record& push) const;
    /// Every red dot by its type.
    std::map<int, bool> labels(Visit& visit) const;
    /// These throw when the line makes no sense. The first is for the gateway's own console.
    void obey(Realm& realm, const std::string& line, const std::vector<Visit*>& players) const;
    void obeyPlayer(Visit& visit, const std::string& line) const;
    std::string help() const;

private:
    using Handler = std::function<Ref<GeneralResponse>(Visit&, const Value& arguments)>;
    using ForRecord = std::function<void(Visit&, Record&)>;
    struct Command {
        std::string usage;
        bool forAll;
        std::function<void(Realm&, Words&, const std::vector<Visit*>&)> run;
    };

    template<class T> static ForRecord forClass(std::function<void(Visit&, T&)> step) {
        return [step](Visit& visit, Record& record) {
            if (const auto fitting = as<T>(record)) step(visit, *fitting);
        };
    }

    static std::string textArgument(const Value& value);

    template<class T> static auto argument(const Value& value) {
        if constexpr (std::is_same_v<T, int32_t>)
            return value.whole();
        else if constexpr (std::is_same_v<T, bool>)
            return value.flag();
        else if constexpr (std::is_same_v<T, std::string>)
            return textArgument(value);
        else
            return value;
    }

    template<class Reply, class... Arguments, class Function, size_t... index>
    static Ref<GeneralResponse> call(const Function& handler, Visit& visit, [[maybe_unused]] const Value& arguments,
                                     std::index_sequence<index...>) {
        constexpr bool takesThem = std::is_invocable_v<const Function&, Visit&, decltype(argument<Arguments>({}))...>;
        static_assert(takesThem, "A handler takes the Visit and its builder's arguments, a map as a Value.");
        if constexpr (takesThem) {
            const auto run = [&] { return handler(visit, argument<Arguments>(arguments[index])...); };
            constexpr bool replies = std::is_constructible_v<Ref<Reply>, decltype(run())>;
            static_assert(replies || (std::is_void_v<decltype(run())> && std::is_base_of_v<Reply, SuccessResponse>),
                          "A handler returns its builder's reply, or nothing where a SuccessResponse will do.");
            if constexpr (replies) return Ref<Reply>(run());
            run();
        }
        return make<SuccessResponse>();
    }

    void setHandler(const std::string& path, Handler handler);
    Ref<GeneralResponse> readyReply(Visit& visit, const GeneralRequest& request) const;

    std::map<std::string, Handler> handlers_;
    std::vector<ForRecord> amendments_, reactions_;
    std::multimap<Visit::Moment, ForPlayer> playerMoments_;
    std::multimap<Realm::Moment, ForRealm> realmMoments_;
    std::multimap<int, ForRealm> hours_;
    std::vector<std::function<void(Visit&, Event, int)>> listeners_;
    std::multimap<int, std::function<bool(Visit&)>> labels_;
    std::map<std::string, Command> commands_;
};

/// A constant of this class in any source file of the gateway is all it takes to join it. Features are asked in the
/// order of their names.
///
///     const Feature mail("mail", [](Answers& answers) { answers.on(MailAction::listMails, listMails); });
struct Feature {
    Feature(const char* name, void (*signUp)(Answers&));
};

/// An error reply.
Ref<ErrorResponse> errorResponse(int code, std::string message);

} // namespace zizod::practice
