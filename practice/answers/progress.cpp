/*
 * Measures how far a player has come towards a goal. Events arrive through `count`, which enters
 * them in two tallies, a lasting one and one for the day; states such as grade or power are worked
 * out from the visit when asked for. `Goal` splits its text into `key`, `which` and `need`, and
 * `progress` looks for an event of that name first and for a state second. States that belong to
 * other features come from readers that `Measure` puts into a shared map.
 */
#include "practice/answers/progress.h"

#include "practice/answers.h"
#include "practice/hero_numbers.h"
#include "rules/place_links.h"

#include <algorithm>

namespace zizod::practice {
namespace {

// One type serves both tallies, kept once under the visit's state and once under its day. The keys
// are the names made by `counterOf`.
struct EventCounts : Record {
    Value byName;
    RECORD(EventCounts, Record, "practice.EventCounts", byName)
};
SAVED_RECORDS(EventCounts)

constexpr std::string_view KEYS_THAT_NAME_ONE[] = {"hand", "pass", "area", "ladder", "three"};

// Returns a reference into the record, so what `count` sets through it stays there.
Value& counts(Visit& visit, Since since) {
    return (since == Since::today ? visit.today<EventCounts>() : visit.state<EventCounts>()).byName;
}

// A hand type other than 0 gets its own counter: type 5 is "hand5", while plain "hand" counts
// hands of every type.
std::string counterOf(Event event, int handType = 0) {
    return std::string(nameOf(event)) + (handType ? std::to_string(handType) : "");
}

// For `hand` the number is a type, not an amount, so a hand of type 5 adds 1 to "hand" and 1 to
// "hand5". For `hit` and `lines` the best is kept: after 300, a 250 changes nothing. Other events
// add their number.
void count(Visit& visit, Event event, int number) {
    const bool isHand = event == Event::hand, keepsBest = event == Event::hit || event == Event::lines;
    for (const Since since : {Since::ever, Since::today}) {
        const auto add = [&all = counts(visit, since), keepsBest](const std::string& name, int more) {
            const int before = all[name].whole();
            // The sum is formed as a double, since adding two ints could overflow.
            all.set(name, keepsBest ? std::max(before, more) : toWhole(double(before) + more));
        };
        add(counterOf(event), isHand ? 1 : number);
        if (isHand && number) add(counterOf(event, number), 1);
    }
}

// The map is a local static because `Measure` constants in other source files fill it during
// static initialisation, whose order across files isn't fixed. It is thus built at its first use,
// whoever comes first.
std::map<std::string, int (*)(Visit&)>& featureStates() {
    static std::map<std::string, int (*)(Visit&)> states;
    return states;
}

int featureState(Visit& visit, const char* key) {
    const auto found = featureStates().find(key);
    return found == featureStates().end() ? 0 : found->second(visit);
}

// The greatest value that `number` finds among the heroes, and 0 for a player without any.
int bestHero(Visit& visit, int (*number)(const PetDto&)) {
    int best = 0;
    for (const auto& hero : visit.account().pets) best = std::max(best, number(*hero));
    return best;
}

int bestRune(const PetDto& hero) {
    int best = 0;
    for (const auto& piece : hero.equips) best = std::max(best, piece->grade);
    return best;
}

/// What players know as "+1" is the second quality.
int qualitySteps(const PetDto& hero) { return hero.quality->quality - 1; }

/// A quality step uses up the gear that was worn for it, which still counts.
int gearWorn(Visit& visit, int) {
    int pieces = 0;
    for (const auto& hero : visit.account().pets) {
        const auto& slots = hero->quality->needRune;
        // Each step behind the hero counts as many pieces as the present quality has slots. With
        // quality 3, six slots and four of them worn, that is 2 * 6 + 4 = 16.
        pieces += qualitySteps(*hero) * slots.size() + std::ranges::count_if(slots, isWorn);
    }
    return pieces;
}

int starsWon(Visit& visit, int) {
    int stars = 0;
    for (const char* map : {"main", "elite"})
        for (const Value& stage : visit.world["stages"][map].items())
            stars += visit.account().stages[stage["id"].toText()].whole();
    return stars;
}

// An entry for the stage is enough, whatever number of stars it holds.
int hasPassed(Visit& visit, int stage) { return visit.account().stages.has(std::to_string(stage)); }

int hasClearedArea(Visit& visit, int area) {
    // Stages of other areas pass the test at once, so one unpassed stage of this area decides. For
    // an area that no main stage names, the result is true.
    return std::ranges::all_of(visit.world["stages"]["main"].items(), [&](const Value& stage) {
        return stage["areaId"].whole() != area || hasPassed(visit, stage["id"].whole());
    });
}

int chestsOpened(Visit& visit, int) {
    return std::ranges::count_if(visit.account().taken, [](const auto& what) { return what.starts_with("chest "); });
}

// The result is 1 or 0, not the number of heroes, so such a goal needs 1. The level stands in
// `which`.
int hasThreeHeroesOf(Visit& visit, int level) {
    return std::ranges::count_if(visit.account().pets, [&](const auto& hero) { return hero->grade >= level; }) >= 3;
}

int hasReachedPlace(Visit& visit, int wanted) {
    const int place = featureState(visit, "ladder");
    // Place 0 means none and must not pass for better than first. With 70 wanted, place 12 gives
    // 1, while 71 and 0 give 0.
    return place > 0 && place <= wanted;
}

// Readers for keys that aren't events. Those for which `which` means nothing ignore it, and the
// last two pass on what a `Measure` has registered.
const std::map<std::string, int (*)(Visit&, int which)> STATES = {
    {"grade", [](Visit& visit, int) { return visit.player().grade; }},
    {"power", [](Visit& visit, int) { return visit.player().capability; }},
    {"heroes", [](Visit& visit, int) { return int(visit.account().pets.size()); }},
    {"heroGrade", [](Visit& visit, int) { return bestHero(visit, [](auto& hero) { return hero.grade; }); }},
    {"quality", [](Visit& visit, int) { return bestHero(visit, qualitySteps); }},
    {"star", [](Visit& visit, int) { return bestHero(visit, [](auto& hero) { return hero.star->star; }); }},
    {"rune", [](Visit& visit, int) { return bestHero(visit, bestRune); }},
    {"three", hasThreeHeroesOf},
    {"wear", gearWorn},
    {"stars", starsWon},
    {"chests", chestsOpened},
    {"pass", hasPassed},
    {"area", hasClearedArea},
    {"ladder", hasReachedPlace},
    {"division", [](Visit& visit, int) { return featureState(visit, "division"); }},
    {"mainQuests", [](Visit& visit, int) { return featureState(visit, "mainQuests"); }},
};

constexpr int ARENA_HUB = -1, BOSS_INSTANCE = 2000;

// A key without an entry has no link, and `Goal::way` then returns an empty string.
const std::map<std::string_view, PlaceLink> WAYS_TO_GOALS = {
    {"battle", {.place = Place::mainMap}},
    {"hand", {.place = Place::mainMap}},
    {"grade", {.place = Place::mainMap}},
    {"stars", {.place = Place::mainMap}},
    {"chests", {.place = Place::mainMap}},
    {"pass", {.place = Place::mainMap}},
    {"elite", {.place = Place::eliteMap}},
    {"party", {.place = Place::greatSage}},
    {"bossHit", {.place = Place::greatSage, .part = BOSS_INSTANCE}},
    {"expedition", {.place = Place::expedition}},
    {"rival", {.place = Place::ladder}},
    {"rivalWin", {.place = Place::ladder}},
    {"ladder", {.place = Place::ladder}},
    {"pvp", {.place = Place::arena, .part = ARENA_HUB}},
    {"draw", {.place = Place::heroDraws}},
    {"heroes", {.place = Place::heroDraws}},
    {"heroGrade", {.place = Place::heroes}},
    {"three", {.place = Place::heroes}},
    {"quality", {.place = Place::heroes}},
    {"star", {.place = Place::heroes}},
    {"skill", {.place = Place::heroes}},
    {"wear", {.place = Place::heroes}},
    {"power", {.place = Place::heroes}},
    {"rune", {.place = Place::equipment}},
    {"forge", {.place = Place::equipment}},
    {"enchant", {.place = Place::enchanting}},
    {"alchemy", {.place = Place::alchemy}},
    {"present", {.place = Place::friends}},
    {"bonfire", {.place = Place::bonfire}},
    {"drink", {.place = Place::guild}},
};

const Feature progressAnswers("progress", [](Answers& answers) { answers.onEvent(count); });

} // namespace

// "grade:30" puts 30 into `need` in place of `times`; "hand:5" with 10 puts 5 into `which` and
// leaves `need` at 10.
Goal::Goal(std::string_view text, int times) : key(text.substr(0, text.find(':'))), need(times) {
    // Without a colon the key is the whole text, `which` stays 0 and `need` is `times`.
    if (key.size() == text.size()) return;
    (std::ranges::count(KEYS_THAT_NAME_ONE, key) ? which : need) = toWhole(text.substr(key.size() + 1));
}

int Goal::progress(Visit& visit, Since since) const {
    // An event's name wins over a state's. `since` matters only here, because states have no daily
    // form.
    if (const auto event = eventNamed(key)) return counts(visit, since)[counterOf(*event, which)].whole();
    const auto state = STATES.find(key);
    // An unknown key is an error in the goal's text, not something a player did, hence a logic
    // error and no `Refusal`.
    if (state == STATES.end()) throw std::logic_error("nothing measures " + key);
    return state->second(visit, which);
}

std::string Goal::way() const {
    const auto way = WAYS_TO_GOALS.find(key);
    return way == WAYS_TO_GOALS.end() ? "" : way->second.toText();
}

int countOf(const Visit& visit, Event event, Since since) {
    const auto& counts = since == Since::today ? visit.today<EventCounts>() : visit.state<EventCounts>();
    // No hand type is passed on, so for `hand` this is the count over all types.
    return counts.byName[counterOf(event)].whole();
}

// A second reader for the same key replaces the first.
Measure::Measure(const char* key, int (*read)(Visit&)) { featureStates()[key] = read; }

} // namespace zizod::practice
