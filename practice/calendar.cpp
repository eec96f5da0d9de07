/*
 * Tells the realm when hours, days, weeks and periods turn. start puts saved dates right, then
 * begins turnHour and turnPeriod, each of which sets its own next timer. turnHour also calls
 * turnDay, between the last hour of yesterday and the first of today. The saved day and hours
 * record what has been told, so that a restart goes on from there.
 */
#include "practice/calendar.h"

#include "practice/answers.h"

namespace zizod::practice {
namespace {

constexpr Ms OPEN = 55min, CLOSED = 5min;
/// A saved day that lies further ahead was told by a wrong clock. Others are waited for: a date that goes back a little
/// resets nothing.
constexpr int MOST_DAYS_AHEAD = 2;

bool inEarlierWeek(const SavedStates& states, int today) { return Clock::weekOf(states.day) < Clock::weekOf(today); }

/// Drops what has had its time. True if a week has begun too.
bool moveTo(SavedStates& states, int today) {
    const bool newWeek = inEarlierWeek(states, today);
    if (newWeek) states.ofWeek.clear();
    states.ofDay.clear();
    states.day = today;
    return newWeek;
}

/// The states of the day stay as they are, so that nobody gets anything twice.
bool correctDay(SavedStates& states, int today) {
    // With today at 100, a saved 102 is waited for and 103 becomes 100.
    const bool wrong = states.day > today + MOST_DAYS_AHEAD;
    if (wrong) states.day = today;
    return wrong;
}

} // namespace

void Calendar::start() {
    SavedRealm& saved = realm_.saved();
    const int today = realm_.clock.day();
    if (saved.day == 0) saved.day = today;
    if (correctDay(saved, today) || saved.hours == 0) saved.hours = realm_.clock.hours();
    for (Visit* visit : realm_.everybody()) {
        Account& account = visit->account();
        // Read now, since correctDay overwrites account.day. firstDay moves back by the same span:
        // from 105 to 95 if the day was 110 and today is 100.
        const int ahead = account.day - today;
        if (!correctDay(account, today)) continue;
        if (account.firstDay > today) account.firstDay -= ahead;
        account.lastDayHere = std::min(account.lastDayHere, today);
    }
    realm_.answers.tell(realm_, Realm::starts);
    // A period left open by the last run is ended first; turnPeriod then opens a new one.
    if (std::exchange(saved.periodOpen, false)) realm_.answers.tell(realm_, Realm::periodEnds);
    turnHour();
    turnPeriod();
}

void Calendar::turnHour() {
    const Clock& clock = realm_.clock;
    int32_t& told = realm_.saved().hours;
    const auto tellHoursUpTo = [&](int64_t last) {
        // told is the saved number itself, and at most 24 missed hours are made up for.
        for (told = std::max<int64_t>(told, clock.hours() - 24); told < last;)
            realm_.answers.tellHour(realm_, ++told % 24);
    };
    // If 22 was told last and it is now 1, this tells 23, then the day turns, then 0 and 1 follow.
    tellHoursUpTo(24 * clock.day() - 1);
    turnDay();
    tellHoursUpTo(clock.hours());
    realm_.after(clock.secondsUntil(clock.hour() + 1) * 1s - clock.exactly() % 1s, [this] { turnHour(); });
}

void Calendar::turnDay() {
    const Answers& answers = realm_.answers;
    SavedRealm& saved = realm_.saved();
    const int today = realm_.clock.day();
    const bool newDay = saved.day < today, newWeek = inEarlierWeek(saved, today);
    // The ends are told while the old states are still there; moveTo clears them afterwards.
    if (newDay) answers.tell(realm_, Realm::dayEnds);
    if (newWeek) answers.tell(realm_, Realm::weekEnds);

    if (newDay) moveTo(saved, today);
    // All accounts that are behind are moved before anyone hears of the new day, so no listener
    // meets yesterday's states in another account.
    std::vector<std::pair<Visit*, bool>> woken;
    for (Visit* visit : realm_.everybody())
        if (visit->account().day < today) woken.emplace_back(visit, moveTo(visit->account(), today));

    if (newWeek) answers.tell(realm_, Realm::newWeek);
    if (newDay) answers.tell(realm_, Realm::newDay);
    for (const auto& [visit, hisNewWeek] : woken)
        if (!visit->isPerson()) beginDay(*visit, hisNewWeek);
}

void Calendar::beginDay(Visit& visit, bool newWeek) {
    const auto time = make<ServerTimeNotify>();
    time->serverTime = realm_.clock.now();
    visit.push(time);
    if (newWeek) realm_.answers.tell(visit, Visit::newWeek);
    realm_.answers.tell(visit, Visit::newDay);
    visit.push(make<ZizodPlayerDto>(visit.player()));
    if (visit.online()) visit.countDayHere();
}

void Calendar::turnPeriod() {
    bool& open = realm_.saved().periodOpen;
    open = !open;
    // Set before the tell, so that period() is already right for whoever asks then.
    periodTurns_ = realm_.clock.exactly() + (open ? OPEN : CLOSED);
    realm_.after(open ? OPEN : CLOSED, [this] { turnPeriod(); });
    realm_.answers.tell(realm_, open ? Realm::periodBegins : Realm::periodEnds);
}

Period Calendar::period() const {
    // Rounded up: 0.2 s left counts as 1, and a late timer gives 0, not less.
    const auto left = std::chrono::ceil<std::chrono::seconds>(periodTurns_ - realm_.clock.exactly());
    return {realm_.saved().periodOpen, std::max<int>(left.count(), 0)};
}

} // namespace zizod::practice
