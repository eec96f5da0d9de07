/*
 * Holds the state that all players share and takes each request or timer through the same steps:
 * carry it out, let its consequences settle, save, then tell the clients. Accounts and people live
 * as visits in one map by id, and the lists of people and accounts point into it. Features put off
 * work with `later`, which `settle` runs until nothing changes any more or the limit is reached.
 * Whoever adds a way to change the realm should go through `run` or a timer, as otherwise nothing
 * is settled, saved or pushed at that point.
 */
#include "practice/realm.h"

#include "platform/loop.h"
#include "practice/answers.h"
#include "practice/archive.h"
#include "practice/calendar.h"

namespace zizod::practice {

SAVED_RECORDS(SavedRealm)

namespace {

constexpr auto REALM_FILE = "realm", ACCOUNT_ENDING = ".account";
constexpr int HIGHEST_NEW_ID = 9'999'999; // More than there will ever be, and less than a date.
constexpr int VETERANS_DAYS = 2;
/// A change can cause another, as a level does an achievement, whose points are a change again.
constexpr int LONGEST_CHAIN = 8;

/// 0 for a name from which no new id follows, such as that of a copy which tells its date.
int numberOf(const std::string& id) {
    const int number = toWhole(id);
    // Writing the number out again rejects other spellings: "10007" gives 10007, but "010007"
    // gives 0.
    return number <= HIGHEST_NEW_ID && std::to_string(number) == id ? number : 0;
}

Ref<SavedRealm> loadRealm(Archive& archive) {
    const auto isRealm = [](Record& record) { return bool(as<SavedRealm>(record)); };
    const auto saved = as<SavedRealm>(archive.read(REALM_FILE, isRealm));
    // Without a stored realm, as at the first start, an empty one is used.
    return saved ? saved : make<SavedRealm>();
}

} // namespace

void guarded(const std::function<void()>& step) {
    try {
        step();
    } catch (const Refusal&) {
    } catch (...) {
        Loop::get().report(std::current_exception());
    }
}

// The archive must come before the saved realm, which is read from it, and the saved realm before
// the clock, which resumes its lead. The calendar starts when everybody is admitted, so that what
// it makes up for can reach them all.
Realm::Realm(const Options& options)
    : archive_(std::make_unique<Archive>(options.accounts)), saved_(loadRealm(*archive_)),
      answers_(std::make_unique<Answers>()), answers(*answers_), lively(options.lively),
      openCommands(options.openCommands), clock(Ms(std::llround(saved_->clockAhead)), options.speed),
      chance(options.seed), calendar_(std::make_unique<Calendar>(*this)) {
    admitPeople();
    loadAccounts();
    calendar_->start();
    settle();
    save();
}

Realm::~Realm() {
    // Saved while everything still stands; after that the timers end, so that none can fire during
    // the teardown.
    save();
    scope_.end();
    // Rooms and battles may reach for their players as they end.
    for (auto& [id, visit] : byId_) visit.endLiveStates();
    endLiveStates();
}

void Realm::admitPeople() {
    // Saved people who are no longer in the world's tables are dropped, and the loop over its rows
    // below creates those that are new there.
    std::erase_if(saved_->people, [this](const auto& person) { return world.card(person->player->id).isNone(); });
    for (const auto& person : saved_->people) people_.push_back(&admit(person));
    for (const Value& row : world["people"]["players"].items())
        if (!find(row["id"].text())) people_.push_back(&admit(saved_->people.emplace_back(personAccount(row))));
}

void Realm::loadAccounts() {
    for (const std::string& file : archive_->names()) {
        const std::string id = file.substr(0, file.find('.'));
        // The id of an account that was set aside may still stand in a guild or on the ladder.
        lastId_ = std::max(lastId_, numberOf(id));
        if (file != id + ACCOUNT_ENDING) continue;
        const auto account = as<Account>(archive_->read(file, [&](Record& record) {
            const auto one = as<Account>(record);
            if (one) makeWhole(*one, id);
            return bool(one);
        }));
        // A copy bears the id of its original.
        if (account && account->player->id == id) accounts_.push_back(&admit(account));
    }
}

Visit& Realm::admit(const Ref<Account>& account) {
    // The map never moves its elements, so the pointers in `people_` and `accounts_` stay valid as
    // it grows. For an id that is already there, the existing visit is returned.
    return byId_.try_emplace(account->player->id, *this, account).first->second;
}

Visit* Realm::signedInAs(const std::string& name) {
    for (Visit* visit : accounts_)
        if (std::as_const(*visit).player().accountId == name) return visit;
    // The veteran's account is made at the first sign-in under that name, as if he had begun two
    // days ago.
    return name == Account::VETERAN ? &open(name, veteranAccount(std::to_string(++lastId_)), VETERANS_DAYS) : nullptr;
}

Visit& Realm::createAccount(const std::string& name, const std::string& nickname, int roleId) {
    const auto account = newAccount(std::to_string(++lastId_), nickname, roleId);
    // Taken before the account is admitted, and it counts the world's people as well.
    account->player->createIndex = byId_.size() + 1;
    // Nobody has written to him before he came.
    for (const auto& letter : account->mails) letter->dateTime = std::to_string(clock.exactly().count());
    return open(name, account, 0);
}

Visit& Realm::open(const std::string& name, const Ref<Account>& account, int daysAgo) {
    account->player->accountId = name;
    account->lastRecovery = account->player->serverTime = clock.now();
    account->day = clock.day();
    account->firstDay = clock.day() - daysAgo;
    Visit& visit = *accounts_.emplace_back(&admit(account));
    // Told last, when the visit can already be found by its id and its dates are set.
    answers.tell(visit, Visit::created);
    return visit;
}

Visit* Realm::find(const std::string& playerId) {
    const auto found = byId_.find(playerId);
    return found == byId_.end() ? nullptr : &found->second;
}

Visit* Realm::withNickname(const std::string& nickname) {
    for (auto& [id, visit] : byId_)
        if (std::as_const(visit).player().nickname == nickname) return &visit;
    return nullptr;
}

Visit& Realm::player(const std::string& playerId) {
    if (Visit* visit = find(playerId)) return *visit;
    throw Refusal(Errors::PLAYER_NOT_EXIST, "玩家不存在");
}

std::vector<Visit*> Realm::everybody() const {
    auto all = people_;
    all.insert(all.end(), accounts_.begin(), accounts_.end());
    return all;
}

std::vector<Visit*> Realm::online() const {
    auto here = accounts_;
    std::erase_if(here, [](const Visit* visit) { return !visit->online(); });
    return here;
}

std::vector<Visit*> Realm::peopleNear(int power, int level) const {
    auto near = people_;
    std::erase_if(near, [&](const Visit* person) { return person->player().grade < level; });
    // For a power of 1000, someone with 900 comes before someone with 1200. The stable sort keeps
    // equals in the order of the list.
    std::ranges::stable_sort(near, {}, [&](Visit* person) { return std::abs(person->player().capability - power); });
    return near;
}

bool Realm::hasCompany(const Visit& player, int level) const {
    const auto couldCome = [&](const Visit* other) { return other != &player && other->player().grade >= level; };
    return std::ranges::any_of(online(), couldCome);
}

Ms Realm::waitForAccounts(const Visit& waiting, int level) const { return hasCompany(waiting, level) ? 30s : 5s; }

Period Realm::period() const { return calendar_->period(); }

// The order matters: the reply goes out after the save, so a client never hears of success before
// saving was tried, and the pushes come after the reply.
void Realm::run(const std::function<void()>& step, const std::function<void()>& reply) {
    passTime();
    std::exception_ptr error;
    try {
        step();
    } catch (...) {
        // The error is kept until the end, because what the step did before it failed must still
        // be settled, saved and pushed. The caller then gets it in place of a reply.
        error = std::current_exception();
    }
    settle();
    save();
    if (reply && !error) reply();
    sendPushes();
    passTime(); // The step may have made the clock leap.
    if (error) std::rethrow_exception(error);
}

void Realm::passTime() {
    bool fired = false;
    clock.advance([&](const std::function<void()>& timer) {
        // Stamina grows up to the timer's moment before the timer acts on it.
        for (Visit* visit : online()) visit->growStamina();
        guarded(timer);
        settle();
        fired = true;
    });
    if (fired) save();
    // Pushes go out when a timer has fired or a new second has begun, not at every call. The
    // exchange stands first so that it also happens after a timer.
    if (std::exchange(lastSecond_, clock.now()) != clock.now() || fired) sendPushes();
}

void Realm::settle() {
    doChores();
    bool changed = true;
    // A round goes again if telling of the change left chores or if a visit found something new to
    // push. The limit stops features that keep setting each other off.
    for (int round = 0; changed && round < LONGEST_CHAIN; ++round) {
        for (Visit* visit : online()) answers.tell(*visit, Visit::changed);
        changed = !chores_.empty();
        doChores();
        // `|=` calls `pushChanges` for every visit, where `||` would stop calling it after the
        // first change.
        for (Visit* visit : online()) changed |= visit->pushChanges();
    }
}

void Realm::doChores() {
    while (!chores_.empty()) {
        // Taken out of the queue before it runs, since a chore may itself add others with `later`;
        // those run in the same loop.
        const auto chore = std::move(chores_.front());
        chores_.pop_front();
        guarded(chore);
    }
}

void Realm::sendPushes() {
    for (Visit* visit : online()) {
        // Asked once more, for changes that came after the last round of `settle`.
        visit->pushChanges();
        visit->pushLabels();
        visit->flush();
    }
}

void Realm::save() {
    saved_->clockAhead = clock.ahead().count();
    std::map<std::string, Ref<Record>> files{{REALM_FILE, saved_}};
    // The realm is written each time, an account only if it has changed since the last successful
    // save.
    for (const Visit* visit : accounts_)
        if (visit->unsaved_) files[visit->id() + ACCOUNT_ENDING] = visit->account_;
    // After a failed write the marks stay, so the next save tries the same accounts again.
    if (!archive_->write(files)) return;
    for (Visit* visit : accounts_) visit->unsaved_ = false;
}

} // namespace zizod::practice
