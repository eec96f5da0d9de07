/*
 * Keeps the ladder as one ordered list of ids in the realm's state, where a place is the id's
 * index plus one. Asking for a place also enrols an account that has reached the level, so
 * `ladderPlace` can change what it reads. Ids that the realm can't find are dropped when it starts
 * and before the list is handed out.
 */
#include "practice/answers/arena/ladder.h"

#include "practice/answers.h"
#include "practice/answers/progress.h"
#include "rules/gate_level.h"

namespace zizod::practice {
namespace {

struct Ladder : Record {
    Many<std::string> ids;
    RECORD(Ladder, Record, "practice.Ladder", ids)

    void begin(Realm& realm) {
        for (const Value& id : realm.world["arenas"]["ladder"].items()) ids.push_back(id.text());
    }
};
SAVED_RECORDS(Ladder)

Many<std::string>& idsOf(Realm& realm) { return realm.state<Ladder>().ids; }

void dropTheUnknown(Realm& realm) {
    std::erase_if(idsOf(realm), [&](const std::string& id) { return !realm.find(id); });
}

const Measure place("ladder", ladderPlace);

const Feature ladderAnswers("ladder", [](Answers& answers) {
    answers.when(Realm::starts, dropTheUnknown);
    answers.when(Visit::changed, ladderPlace);
});

} // namespace

int ladderPlace(Visit& player) {
    auto& ids = idsOf(player.realm);
    const auto found = std::ranges::find(ids, player.id());
    if (found != ids.end()) return found - ids.begin() + 1;
    if (player.player().grade < player.config().*GateLevel::ladder) return 0;
    ids.push_back(player.id());
    return ids.size();
}

std::vector<Visit*> ladderOf(Realm& realm) {
    dropTheUnknown(realm);
    std::vector<Visit*> all;
    // The unknown have just been dropped, so no pointer is null and index 0 is place 1.
    for (const std::string& id : idsOf(realm)) all.push_back(realm.find(id));
    return all;
}

void swapOnLadder(Visit& one, Visit& other) {
    // Both must have a place: for a 0 `at` throws.
    const int first = ladderPlace(one), second = ladderPlace(other);
    auto& ids = idsOf(one.realm);
    std::swap(ids.at(first - 1), ids.at(second - 1));
}

} // namespace zizod::practice
