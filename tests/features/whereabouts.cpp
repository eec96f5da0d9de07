/*
 * Finds where the client's scenes and data contradict what the gateway's realm holds about one
 * player. `disagreementsAtHome` is a snapshot: it compares battle, room, hand game, contest and
 * team once and returns the differences as text. `pass` is fed with time instead, and keeps in
 * `lasted_` how long each entry of `WATCHES` has held, so that a short lag between the two sides
 * is no failure.
 */
#include "features/whereabouts.h"

#include "base/string_utils.h"
#include "base/text.h"
#include "connector/action_callback_manager.h"
#include "connector/connector_manager.h"
#include "features/arena/data/title_match_data.h"
#include "features/battle/scene/battle_scene.h"
#include "features/campaign/data/team_battle_datas.h"
#include "platform/app.h"
#include "practice/answers/arena/contest_room.h"
#include "practice/answers/arena/room.h"
#include "practice/answers/team_rooms.h"
#include "practice/battle/duel.h"
#include "practice/battle/hand_game.h"
#include "practice/battle/round_battle.h"
#include "practice/realm.h"
#include "ui/scenes.h"

#include <gtest/gtest.h>

namespace zizod {
namespace {

using practice::Visit;

/// Empty while he is in none.
std::string runningBattle(Visit& player) {
    // A duel that has ended falls through to the round battle, so the id is empty only when
    // neither runs.
    if (const auto duel = practice::Duel::of(player); duel && duel->isRunning()) return duel->state()->id;
    practice::RoundBattle& rounds = practice::RoundBattle::of(player);
    return rounds.isRunning() ? rounds.state()->id : "";
}

bool fightsWithoutHim(Visit& player) {
    return !Scenes::inBattle() && Scenes::sceneName() != Scenes::BATTLE && !runningBattle(player).empty();
}

/// The result of one may be shown for as long as he likes.
bool isInFormerBattle(Visit& player, bool live) {
    // An undecided scene is a former one when its id differs from the running battle's; with no
    // battle running that id is empty and differs as well. `live` must match the scene's type, so
    // a scene falls under one of the two watches and gets that one's patience.
    const auto scene = as<BattleScene>(Scenes::currentScene());
    return scene && !scene->decided() && live == (scene->battleType() == BattleType::realTime) &&
           scene->data()->id != runningBattle(player);
}

// `fault` is the failure's text and also the key in `lasted_`, so two entries with the same words
// would share one count.
constexpr struct {
    const char* fault;
    double patience;
    bool (*holds)(Visit& player);
} WATCHES[] = {
    {"A battle goes on at the gateway without him.", 15, fightsWithoutHim},
    {"His battle is over at the gateway.", 15, [](Visit& player) { return isInFormerBattle(player, false); }},
    // Its end may overtake the scene, which asks when it has heard nothing for long.
    {"His duel is over at the gateway.", 60, [](Visit& player) { return isInFormerBattle(player, true); }},
};

// Writes a team as one text, to be compared and shown alike. Room "r" with hero h, locked after 2
// wins, and an empty seat gives "r, h with 2 wins for good, nobody".
std::string seatsOf(const HaveTeamDto& room) {
    std::string seats = room.roomId;
    for (const auto& seat : room.members)
        seats += seat && seat->member ? StringUtils::format(", {0} with {1} wins{2}", seat->member->id, seat->winCount,
                                                            seat->locked ? " for good" : "")
                                      : ", nobody";
    return seats;
}

} // namespace

std::string Whereabouts::disagreementsAtHome() const {
    // Dereferenced unchecked: the account must be signed in at the gateway.
    Visit& player = *gateway_.realm().signedInAs(account_);
    std::vector<std::string> found;
    if (!runningBattle(player).empty()) found.push_back("He has been led out of a battle that goes on.");
    if (const auto room = practice::Room::of(player))
        found.push_back("He waits in room " + std::to_string(room->id) + ", and doesn't see it.");
    if (practice::HandGame::of(player)) found.push_back("He plays the hand game, and doesn't see it.");

    const auto contest = TitleMatchData::contestDto();
    // Without contest data the client claims nothing, so there is nothing to compare.
    if (const bool entered = bool(practice::ContestRoom::of(player)); contest && contest->enter != entered)
        found.push_back(entered ? "He has entered the contest, and doesn't know it." : "He isn't in the contest.");
    if (TitleMatchData::openedPk()) found.push_back("He counts as on his way to the contest, so it can't call him.");

    // Until he looks he needn't know of his team.
    if (const auto believed = TeamBattleDatas::haveTeamDto()) {
        const auto team = practice::TeamRoom::of(player);
        const std::string truth = team ? seatsOf(*team->asSeen(player.realm)) : "none";
        if (seatsOf(*believed) != truth)
            found.push_back("His team: the client has " + seatsOf(*believed) + ", the gateway " + truth);
    }
    return join(found, "\n");
}

void Whereabouts::pass(double seconds) {
    Visit* const player = gateway_.realm().signedInAs(account_);
    // While he is cut off or the app rests he can't learn of anything, so the counts begin anew
    // afterwards.
    if (!player || !player->online() || !ConnectorManager::isConnected() || !App::get().isActive())
        return lasted_.clear();
    // The counts stand still here; they aren't cleared.
    if (ActionCallbackManager::count() > 0) return; // The answer may bring him there.
    for (const auto& watch : WATCHES) {
        double& lasted = lasted_[watch.fault];
        lasted = watch.holds(*player) ? lasted + seconds : 0;
        if (lasted <= watch.patience) continue;
        // Starting over reports a lasting fault once per stretch of patience, not at every call.
        lasted = 0;
        ADD_FAILURE() << watch.fault;
    }
}

} // namespace zizod
