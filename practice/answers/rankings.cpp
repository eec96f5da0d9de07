/*
 * Ranks the realm's accounts together with the world's own people on three lists. standings merges
 * both sources, sorts them and is the common ground of the other functions: topOf cuts its result
 * to the places shown, and placeIn looks one account up in it. Because both read the same order, a
 * player's own rank agrees with the row he sees. Nothing is cached, so one answer to the
 * leaderboard request builds and sorts the standings six times.
 */
#include "practice/answers/rankings.h"

#include "connector/actions/player_action.h"
#include "practice/answers.h"
#include "practice/answers/cards.h"
#include "practice/answers/progress.h"

#include <algorithm>

namespace zizod::practice {
namespace {

// topOf and placeIn must share this limit: a player gets a rank other than 0 exactly when his row
// is on the list.
constexpr size_t PLACES_SHOWN = 50;
// Keys of the world's leaderboard reply, indexed by int(ranking), so their order has to follow
// that of the enumerators in Ranking.
constexpr const char* WRITTEN_LISTS[] = {"topCapability", "topRivalWin", "topPvpMatchWin"};

int amountOf(const Visit& account, Ranking ranking) {
    if (ranking == Ranking::power) return account.player().capability;
    return countOf(account, ranking == Ranking::rivalWins ? Event::rivalWin : Event::matchWin);
}

Many<Ref<LeaderPlayerDto>> topOf(Realm& realm, Ranking ranking) {
    Many<Ref<LeaderPlayerDto>> rows;
    for (const Standing& one : standings(realm, ranking)) {
        if (rows.size() == PLACES_SHOWN) break;
        const auto row = make<LeaderPlayerDto>();
        row->playerDto = publicRecordOf(*one.player);
        row->amount = one.amount;
        // Taken before the row is added, so the first gets 1. Equal amounts still get different
        // ranks.
        row->rank = int(rows.size()) + 1;
        rows.push_back(row);
    }
    return rows;
}

Ref<LeaderBoardDto> leaderBoard(Visit& visit) {
    const auto board = make<LeaderBoardDto>();
    board->topCapability = topOf(visit.realm, Ranking::power);
    board->topRivalWin = topOf(visit.realm, Ranking::rivalWins);
    board->topPvpMatchWin = topOf(visit.realm, Ranking::matchWins);
    board->myCapabilityRank = placeIn(visit, Ranking::power);
    board->myRivalWinRank = placeIn(visit, Ranking::rivalWins);
    board->myPvpMatchWinRank = placeIn(visit, Ranking::matchWins);
    return board;
}

const Feature rankingAnswers("rankings", [](Answers& answers) { answers.on(PlayerAction::leaderBoard, leaderBoard); });

} // namespace

std::vector<Standing> standings(Realm& realm, Ranking ranking) {
    std::vector<Standing> all;
    for (const Value& row : realm.world.ready("/player/leaderBoard")[WRITTEN_LISTS[int(ranking)]].items())
        all.push_back({realm.find(row["playerDto"]["id"].text()), row["amount"].whole()});
    // The accounts go in after the people, and the stable sort below keeps that order among equal
    // amounts.
    for (Visit* account : realm.accounts()) all.push_back({account, amountOf(*account, ranking)});
    // Must come before the result is handed out, since topOf dereferences player without asking.
    std::erase_if(all, [](const Standing& one) { return !one.player || one.amount <= 0; });
    std::ranges::stable_sort(all, std::greater(), &Standing::amount);
    return all;
}

int placeIn(Visit& visit, Ranking ranking) {
    const auto all = standings(visit.realm, ranking);
    // Compares addresses, not ids. An account that isn't listed yields all.size(), which fails the
    // test below and gives 0. With 80 standings, index 49 gives place 50 and index 50 gives 0.
    const size_t place = std::ranges::find(all, &visit, &Standing::player) - all.begin();
    return place < std::min(all.size(), PLACES_SHOWN) ? place + 1 : 0;
}

} // namespace zizod::practice
