/*
 * Plays whole battles through the real scene and holds its data against the state kept by the
 * practice server. Two hooks on the gateway do the work while the scene plays: messages sent
 * strike result names off a list, and requests for a move trigger the comparison. The list, the
 * count of comparisons and the position among the heroes live as long as the fixture, so the
 * checks at the end cover all the battles together.
 */
#include "features/battle/handles/fight_fixture.h"

#include "messages/catalogue.h"
#include "practice/battle/duel.h"
#include "practice/battle/orders.h"
#include "practice/battle/round_battle.h"
#include "practice/blind_client.h"
#include "practice/realm.h"
#include "wire/message_body.h"

#include <gmock/gmock.h>

namespace zizod {
namespace {

/// The real scene on auto-play against the referee. Whenever it asks for a move, it must show what the referee has.
struct WholeBattles : FightFixture {
    WholeBattles() {
        server.gateway.onSend = [this](const Bytes& body) {
            noteResults(dump(unpackMessage(body, messageCatalogue())));
        };
        server.gateway.onRequest = [this](const GeneralRequest& request) {
            const std::string& path = request.action;
            if (path.ends_with("/errorLog") || path.ends_with("/refreshBattle")) ADD_FAILURE() << "it asks " << path;
            if (path.ends_with("/putZizod") || path.ends_with("/pass") || path.ends_with("/activeSkill")) compare();
            if (path == "/pvebattle/putZizod") orderMissing();
        };
    }
    // The hooks capture this object, while the server belongs to the base and outlives the members
    // here. They have to be gone before the members are destroyed.
    ~WholeBattles() override {
        server.gateway.onSend = nullptr;
        server.gateway.onRequest = nullptr;
    }

    void noteResults(const std::string& message) {
        // The closing quote is part of what is searched for, so that a name such as "22" isn't
        // struck off by "SkillResult_220".
        std::erase_if(missing,
                      [&](const auto& name) { return message.find("SkillResult_" + name + '"') != message.npos; });
    }

    void compare() {
        practice::Visit& player = *server.gateway.realm().find(me().id);
        const Ref<AbstractBattleDto> state = scene()->battleType() == BattleType::realTime
                                                 ? Ref<AbstractBattleDto>(practice::Duel::of(player)->state())
                                                 : practice::RoundBattle::of(player).state();
        EXPECT_EQ(BlindClient::viewOf(scene()->data()), BlindClient::viewOf(state, me().id));
        ++compared;
    }

    /// Has the enemy bring one of the results that chance hasn't brought so far.
    void orderMissing() {
        // An empty list has to leave here, since begin() + 1 would be out of range below.
        if (missing.empty() || !ordering) return;
        // Takes the names in turn: a, b, c becomes b, c, a, and a is ordered. If a doesn't come
        // about, it is ordered again after b and c.
        std::ranges::rotate(missing, missing.begin() + 1);
        server.gateway.command("skill " + missing.back() + " anti");
    }

    void playToTheEnd() {
        constexpr double frame = 0.25, patience = 3600;
        // A boss fight leaves the scene by itself.
        const auto shown = scene();
        shown->myAuto(true);
        // A decided battle may still be playing its last steps, so the loop also waits for the
        // timer line. Patience is counted in played seconds: 3600 of them are 14400 frames.
        for (double seconds = 0; !shown->decided() || shown->timerLine().running(); seconds += frame) {
            // A fatal assertion leaves just this method, so the caller has to ask for failures
            // itself.
            ASSERT_LT(seconds, patience);
            ASSERT_TRUE(shown->myAuto()) << "a move was refused";
            step(frame);
            if (HasFailure()) return;
        }
        shown->myAuto(false);
        comeToRest();
    }

    /// The next five heroes of the world, so that all of them get their turn.
    std::string nextTeam() {
        // The count goes on from battle to battle and wraps round: with 12 heroes the teams would
        // be 0 to 4, 5 to 9, then 10, 11, 0, 1 and 2.
        const auto heroes = practice::World::get()["heroes"].items();
        std::vector<std::string> ids;
        while (ids.size() < 5) ids.push_back(std::to_string(heroes[heroesUsed++ % heroes.size()]["staticId"].whole()));
        return join(ids, ",");
    }

    std::vector<std::string> missing = practice::resultNames();
    size_t heroesUsed = 0;
    int compared = 0;
    // Stays off until the first "stage" battle, and on from then, so that the earlier kinds show
    // what chance alone brings.
    bool ordering = false;
};

TEST_F(WholeBattles, OfEveryKindBringEveryResultAndTheSceneNeverDiffersFromTheReferee) {
    ASSERT_EQ(missing.size(), 58u);
    // The environment can choose another run. The first fight takes the seed itself and each kind
    // the next number: from 1, "match" gets 2 and "ranked" 3.
    int seed = toWhole(getenv("ZIZOD_SEED") ? getenv("ZIZOD_SEED") : "1");

    // Auto-play never exchanges cards.
    fight("worldboss energy=100 team=11025 seed=" + std::to_string(seed));
    for (const char* name : {"myHero0", "myCard0", "tableCard12", "antiCard3", "myCard1"}) tapOn(name);
    awaitTurn();
    // Result 220 has to come from the taps above, as auto-play can't bring it later.
    ASSERT_THAT(missing, testing::Not(testing::Contains("220")));
    compare();

    for (const std::string kind :
         {"match", "ranked", "invitation", "contest", "bet", "random", "stage", "elite", "equipment", "activity",
          "worldboss", "guildboss", "expedition", "team", "ladder", "tournament"}) {
        const std::string words = kind + " seed=" + std::to_string(++seed) + " team=" + nextTeam();
        // A failure then names the kind, seed and team with which the same battle can be set up
        // again.
        SCOPED_TRACE(words);
        ordering = ordering || kind == "stage";
        fight(words);
        playToTheEnd();
        if (HasFailure()) return;
    }
    EXPECT_THAT(missing, testing::IsEmpty());
    EXPECT_GT(compared, 50);
}

} // namespace
} // namespace zizod
