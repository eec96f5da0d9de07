#include "practice/answers/rankings.h"

#include "practice/answers/progress.h"
#include "practice/realm.h"

#include <algorithm>

namespace zizod::practice {
namespace {

constexpr const char* WRITTEN_LISTS[] = {"topCapability", "topRivalWin", "topPvpMatchWin"};

int amountOf(Visit& account, Ranking ranking) {
    if (ranking == Ranking::power) return account.player().capability;
    return countOf(account, ranking == Ranking::rivalWins ? Event::rivalWin : Event::matchWin);
}

} // namespace

std::vector<Standing> standings(Realm& realm, Ranking ranking) {
    std::vector<Standing> all;
    for (const Value& row : realm.world.ready("/player/leaderBoard")[WRITTEN_LISTS[int(ranking)]].items())
        all.push_back({realm.find(row["playerDto"]["id"].text()), row["amount"].whole()});
    for (Visit* account : realm.accounts()) all.push_back({account, amountOf(*account, ranking)});
    std::erase_if(all, [](const Standing& one) { return !one.player || one.amount <= 0; });
    std::ranges::stable_sort(all, std::greater(), &Standing::amount);
    return all;
}

int placeIn(Visit& visit, Ranking ranking) {
    const auto all = standings(visit.realm, ranking);
    const auto found = std::ranges::find(all, &visit, &Standing::player);
    return found == all.end() ? 0 : found - all.begin() + 1;
}

} // namespace zizod::practice
