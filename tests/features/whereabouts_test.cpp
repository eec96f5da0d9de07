/*
 * Brings about, one after another, the things that the gateway knows and the client doesn't, and
 * checks that each is told only once it has happened. The secrets pile up, as nothing is undone
 * between them, which is why the words are looked for in the whole text.
 */
#include "features/whereabouts.h"

#include "connector/actions/contest_action.h"
#include "connector/actions/pvp_qualifying_action.h"
#include "connector/actions/team_battle_action.h"
#include "features/arena/data/title_match_data.h"
#include "features/campaign/data/team_battle_datas.h"
#include "features/player_fixture.h"

#include <gtest/gtest-spi.h>

using testing::HasSubstr;
using testing::Not;

namespace zizod {
namespace {

constexpr int ANY_MONSTER = 7001;

struct WhereaboutsTest : PlayerFixture {
    /// As if he had asked for it, and the answer had never reached him.
    template<class Reply> void actUnseen(const Request<Reply>& request) {
        // A failed assertion leaves just this lambda; the test itself goes on.
        server.gateway.change([&](practice::Visit& player) { ASSERT_TRUE(player.act(request)); });
    }

    Whereabouts whereabouts{server.gateway, "veteran"};
};

TEST_F(WhereaboutsTest, WhatTheCityDoesntShowIsTold) {
    TitleMatchData::requestContest();
    server.settle();
    EXPECT_EQ(whereabouts.disagreementsAtHome(), "");
    const std::pair<const char*, std::function<void()>> secrets[] = {
        {"on his way", [] { TitleMatchData::openedPk(true); }},
        {"entered the contest", [this] { actUnseen(ContestAction::joinContest(0, "11011,11021,11031,,")); }},
        {"waits in room", [this] { actUnseen(PvpQualifyingAction::joinQueue()); }},
        {"the hand game", [this] { console("skip 6"); }},
        {"a battle that goes on", [this] { console("skip 20"); }},
        {"His team",
         [this] {
             // The client is given the team before he leaves it unseen, so it believes in one that
             // the gateway no longer has.
             TeamBattleDatas::haveTeamDto(server.replyTo(TeamBattleAction::createTeamRoom(ANY_MONSTER)));
             actUnseen(TeamBattleAction::leaveTeamRoom(ANY_MONSTER));
         }},
    };
    for (const auto& [words, happens] : secrets) {
        EXPECT_THAT(whereabouts.disagreementsAtHome(), Not(HasSubstr(words)));
        happens();
        EXPECT_THAT(whereabouts.disagreementsAtHome(), HasSubstr(words));
    }
    // The battle begun above still runs. Its patience is 15 seconds: the first 10 stay below it,
    // the second make 20 and must give exactly one failure.
    whereabouts.pass(10);
    EXPECT_NONFATAL_FAILURE(whereabouts.pass(10), "without him");
}

} // namespace
} // namespace zizod
