#pragma once

#include "practice/chance.h"
#include "practice/options.h"
#include "practice/visit.h"

#include <deque>

namespace zizod::practice {

class Answers;
class Archive;
class Calendar;

/// What is saved beside the accounts.
struct SavedRealm : SavedStates {
    Many<Ref<Account>> people;
    double clockAhead = 0;   // in milliseconds
    int32_t hours = 0;       // the clock's, as far as they were announced
    bool periodOpen = false; // its end is still to be announced
    RECORD(SavedRealm, SavedStates, "practice.SavedRealm", people, clockAhead, hours, periodOpen)
};

/// Tournament, contest and world boss are open for 55 minutes of each hour, counted from the gateway's start.
struct Period {
    bool open;
    int secondsLeft; ///< Until it closes or opens.
};

/// All that players share: each other, the world's people, the clock, chance, and the features' common states.
class Realm : public StateKeeper<Realm> {
    std::unique_ptr<Archive> archive_;
    Ref<SavedRealm> saved_;
    std::unique_ptr<Answers> answers_;

public:
    /// What `Answers::when` can wait for. What was missed while the gateway was off is made up for once, at its start.
    enum Moment {
        starts,
        dayEnds,  ///< The states of the day are still there, also the players'.
        weekEnds, ///< The same of the week; after `dayEnds`.
        newWeek,
        newDay, ///< Before the players hear of it.
        periodBegins,
        periodEnds, ///< Of one that was cut short: at the next start.
    };

    explicit Realm(const Options& options);
    ~Realm();

    /// An account or one of the people. Null for an unknown id or nickname.
    Visit* find(const std::string& playerId);
    Visit* withNickname(const std::string& nickname);
    /// The same, but it refuses the request.
    Visit& player(const std::string& playerId);

    // Each in the order of their ids.
    const std::vector<Visit*>& people() const { return people_; }
    std::vector<Visit*> accounts() const { return accounts_; }
    std::vector<Visit*> everybody() const;
    std::vector<Visit*> online() const;

    /// The people of at least this level, the nearest in power first.
    std::vector<Visit*> peopleNear(int power, int level) const;
    /// Whether another account of at least this level is online.
    bool hasCompany(const Visit& player, int level) const;
    /// How long a free place beside this player is kept for another account of the level, before a person takes it.
    Ms waitForAccounts(const Visit& waiting, int level) const;

    Period period() const;
    /// Timers that last as long as the realm. `clock` has those that end with a scope.
    Task after(Ms delay, std::function<void()> step) { return clock.after(scope_, delay, std::move(step)); }
    Task every(Ms period, std::function<void()> step) { return clock.every(scope_, period, std::move(step)); }
    /// Runs once the request or timer at hand is through, before its reply goes out.
    void later(std::function<void()> step) { chores_.push_back(std::move(step)); }

    /// The account of a sign-in name; null while it has no role.
    Visit* signedInAs(const std::string& name);
    Visit& createAccount(const std::string& name, const std::string& nickname, int roleId);

    const World& world = World::get();
    const Answers& answers;
    const bool lively, openCommands;
    Clock clock;
    Chance chance;

private:
    friend class Gateway;
    friend class Calendar;
    friend class StateKeeper<Realm>;

    SavedRealm& saved() const { return *saved_; }
    void admitPeople();
    void loadAccounts();
    Visit& admit(const Ref<Account>& account);
    Visit& open(const std::string& name, const Ref<Account>& account, int daysAgo);

    /// Runs a request or a command at the present moment, and then all that it causes. Once that is on the disk `reply`
    /// tells the client of it, and the pushes follow.
    void run(const std::function<void()>& step, const std::function<void()>& reply = {});
    void passTime();
    void settle();
    void doChores();
    void sendPushes();
    void save();

    std::map<std::string, Visit> byId_;
    std::vector<Visit*> people_, accounts_;
    int lastId_ = 10000;
    std::deque<std::function<void()>> chores_;
    int64_t lastSecond_ = 0;
    std::unique_ptr<Calendar> calendar_;
    Scope scope_;
};

/// Runs a step that answers no request. A `Refusal` just ends it; any other error is reported as a fault.
void guarded(const std::function<void()>& step);

} // namespace zizod::practice
