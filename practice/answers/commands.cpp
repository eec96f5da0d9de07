/*
 * Adds the typed commands that give items, set a field of the player and move the clock. A line
 * sent by a player goes to the realm's answers, and what fails there comes back to him as a
 * refusal.
 */
#include "connector/actions/player_action.h"
#include "messages/pet.h"
#include "platform/json.h"
#include "practice/answers.h"

namespace zizod::practice {
namespace {

constexpr int LONGEST_SKIP = 366 * 24 * 3600;
constexpr int MOST_HEROES = 100;

void give(Visit& visit, Words& words) {
    // The id is read first because it decides the bound of the count: at most 100 for a hero, any
    // positive int32_t size for other things.
    const int staticId = words.number();
    const bool hero = bool(as<PetDto>(visit.world.unit(staticId, 1)));
    visit.give(staticId, words.number(hero ? MOST_HEROES : INT32_MAX));
}

void set(Visit& visit, Words& words) {
    const Field* field = ZizodPlayerDto::staticType().field(words.next());
    // Lists, records and other kinds from value upwards are refused; only plain fields can be set
    // from one piece of JSON.
    if (!field || field->type->kind >= FieldType::Kind::value) throw std::runtime_error("no plain field of the player");
    if (field->name == "id" || field->name == "accountId") throw std::runtime_error("the account is found by this");
    field->set(visit.player(), readJson(words.rest()));
}

// Seconds become milliseconds: 90 moves the clock by 90000.
void skip(Realm& realm, Words& words) { realm.clock.skip(Ms(std::llround(1000 * words.number(LONGEST_SKIP)))); }

void obeyPlayer(Visit& visit, const std::string& line) {
    visit.account(); // Only for who is logged in.
    try {
        visit.realm.answers.obeyPlayer(visit, line);
    } catch (const Refusal&) {
        // Caught ahead of the general handler, so that a refusal keeps its own code and text.
        throw;
    } catch (const std::runtime_error& error) {
        throw Refusal(Errors::PARAM_IS_NULL_OR_ERROR, std::string("指令有误：") + error.what());
    }
}

const Feature commandAnswers("commands", [](Answers& answers) {
    answers.on(PlayerAction::gmCmd, obeyPlayer);
    answers.command(
        "give ID COUNT           gives 1 gold, 2 diamonds, 6 experience, 7 stamina; items show at the next login",
        give);
    answers.command("set FIELD JSON          sets a field of the player: set strength 10", set);
    answers.command("skip SECONDS            moves the gateway's clock ahead", skip);
});

} // namespace
} // namespace zizod::practice
