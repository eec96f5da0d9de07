/*
 * Refuses one question for the first 150 seconds and notes at which seconds the client repeats it,
 * then checks that the late answer is kept.
 */
#include "connector/actions/rival_action.h"
#include "features/player_fixture.h"
#include "game/data/fetched.h"

#include <gmock/gmock.h>

namespace zizod {
namespace {

using Upkeeps = PlayerFixture;

/// A number that is never true for long.
struct Quota {
    int value = 0;
    Upkeep<LastRivalQuotaDto> upkeep{{.request = RivalAction::lastQuota(),
                                      .keep = [this](const auto& reply) { value = reply->quota; },
                                      .isOver = [] { return true; }}};
};

TEST_F(Upkeeps, AreAskedForLessAndLessOftenUntilAnAnswerComes) {
    const GeneralRequest question = RivalAction::lastQuota();
    std::vector<int> askedAt;
    int second = 0;
    server.gateway.onRequest = [&](const GeneralRequest& request) {
        if (request.action != question.action) return;
        askedAt.push_back(second);
        if (second < 150) server.gateway.refuse(question.action);
    };
    Session::get<Quota>();
    for (; second < 207; ++second) pass(1);
    // The handler refers to locals of this test, which end before the fixture does.
    server.gateway.onRequest = nullptr;
    // While refused, the wait doubles from 5 to 40 and then stays at 60. The answer at 195 sets it
    // back to 5, and as `isOver` is true the question returns at 200 and 205.
    EXPECT_THAT(askedAt, testing::ElementsAre(0, 5, 15, 35, 75, 135, 195, 200, 205));
    EXPECT_EQ(Session::get<Quota>().value, server.replyTo(RivalAction::lastQuota())->quota);
}

} // namespace
} // namespace zizod
