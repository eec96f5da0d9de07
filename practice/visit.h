#pragma once

#include "connector/request.h"
#include "messages/error_codes.h"
#include "practice/account.h"
#include "practice/clock.h"
#include "practice/events.h"
#include "practice/world.h"

namespace zizod::practice {

class Realm;
class Visit;

using Errors = ZizodErrorCodes;

/// Ends a handler with an error reply. Whatever it has changed before stays changed, so checks come first.
struct Refusal : std::runtime_error {
    Refusal(int code, const std::string& text) : runtime_error(text), code(code) {}
    int code;
};

constexpr int GOLD = ZizodItemDto::VirtualItem_Money, DIAMONDS = ZizodItemDto::VirtualItem_Point,
              EXPERIENCE = ZizodItemDto::VirtualItem_Exp, STAMINA = ZizodItemDto::VirtualItem_Strength;

/// So much of a currency, an item or gear, by its catalogue id.
struct Cost {
    int staticId, count;
};
using Costs = std::vector<Cost>;
using Units = std::vector<Ref<PackUnitDto>>;
Costs costsOf(const Units& units);

/// The way to one client.
struct Line {
    std::function<void(Bytes messageBody)> send;
    Visit* player = nullptr; ///< Who is logged in on it.
};

/// One player as handlers meet him: an account, here or away, or one of the world's people. He lasts as long as the
/// realm, so rooms and timers may point at him. Changes of his currencies, experience, stamina, power and red dots are
/// pushed and everything is saved without a handler's doing.
class Visit : public StateKeeper<Visit> {
public:
    /// What `Answers::when` can wait for. None of it happens to people.
    enum Moment {
        created,
        logsIn,  ///< Also after a lost link. What is pushed follows the login's reply.
        leaves,  ///< His link has ended, or he has logged in anew.
        newDay,  ///< Also while he is away; once, however many days the gateway was off.
        newWeek, ///< Before that day's `newDay`.
        changed, ///< He is here, and a request or timer has run, his or another's: the time to read states.
    };

    Visit(Realm& realm, Ref<Account> account);
    /// Whoever is on this line before a login.
    Visit(Realm& realm, Line& line);

    /// Refuses the request while nobody is logged in, and so does all that needs an account. Who gets it from a
    /// `Visit&` may change it: it is then looked through and saved, which takes its time.
    Account& account();
    const Account& account() const;
    ZizodPlayerDto& player() { return *account().player; }
    const ZizodPlayerDto& player() const { return *account().player; }
    const std::string& id() const { return player().id; }
    const ZizodConfigDto& config() const { return *world.tables().configDto; }

    bool isPerson() const { return player().accountId.empty(); }
    bool isVeteran() const { return player().accountId == Account::VETERAN; }
    /// A client is logged in as him.
    bool online() const { return account_ && line_; }
    /// 1 on the account's first day.
    int dayNumber() const;
    bool hasFinishedGuide(int group) const;
    bool hasTaken(const std::string& what) const;
    /// A key that nothing else has, such as "10001-o7" for the letter "o".
    std::string newKey(const char* letter);

    /// How much he has of a currency, an item or gear.
    int owned(int staticId) const;
    /// Refuses unless he can pay all of it.
    void require(const Costs& costs) const;
    /// Takes all of it, or refuses and takes nothing. Returns the change of the backpack, in `bundle` if there is one.
    /// People pay nothing.
    Ref<PetOrItemDto> pay(const Costs& costs, Ref<PetOrItemDto> bundle = {});
    Ref<PetOrItemDto> pay(int staticId, int count, Ref<PetOrItemDto> bundle = {});
    /// Gives units of any kind: experience raises his level, a hero whom he has already turns into fragments, a look
    /// comes in his gender. What is returned lists what he has got. People keep nothing.
    Ref<PetOrItemDto> give(const Units& units, Ref<PetOrItemDto> bundle = {});
    Ref<PetOrItemDto> give(int staticId, int count, Ref<PetOrItemDto> bundle = {});
    /// Returns a currency that he has paid. Unlike what is given, it doesn't count as earned.
    void refund(Cost paid);
    /// Sends the letter of one of the world's `occasions`, with `words` for its {0}, {1} and with more attachments.
    /// While he is away it replaces the last one of that occasion.
    void mail(const std::string& occasion, const std::vector<std::string>& words = {}, const Units& attachments = {});

    /// Sends the record as it is now, behind the reply to the request at hand. Who is away misses it.
    void push(const Ref<Record>& message);
    /// Reports what he has done. Those who count it hear of it before the reply goes out.
    void happened(Event event, int number = 1);
    /// Has a request handled as if he had sent it: this is how people act. Empty when it is refused.
    template<class Reply> Ref<Reply> act(const Request<Reply>& request) { return as<Reply>(handle(request)); }

    /// On the gateway's clock, whether he is still here or not.
    Task after(Ms delay, std::function<void()> step);
    /// Ends when he leaves.
    Scope& stay() { return stay_; }

    /// The client on this line plays `player` from now on, and whoever did so before is thrown out.
    void logInAs(Visit& player);
    /// Ends the login of one who is here.
    void leave();

    Realm& realm;
    const World& world = World::get();

private:
    friend class Realm;
    friend class Calendar;
    friend class StateKeeper<Visit>;

    SavedStates& saved() { return account(); }
    const SavedStates& saved() const { return account(); }
    Ref<GeneralResponse> handle(const GeneralRequest& request);

    void enter(Line& line);
    void countDayHere();
    void growStamina();
    /// Queues the pushes for what has changed in the player's record. False if nothing has.
    bool pushChanges();
    void pushLabels();
    void flush();

    Ref<Account> account_;
    bool unsaved_ = true; ///< It may have changed since it was last saved.
    Line* line_ = nullptr;
    std::vector<Bytes> outbox_;
    ZizodPlayerDto told_; ///< The player as his client knows him.
    std::map<int, bool> labelsTold_;
    Scope stay_;
};

} // namespace zizod::practice
