/*
 * Moves a simulated player through the tutorial in small slices of game time. goOn() does what the
 * hand or the words ask and lets 0.4 seconds pass, learn() repeats this until a group or step is
 * reached, and loseLink() has to come before connectAgain(), which taps the alert that it waits
 * for.
 */
#include "features/tutorial/learner.h"

#include "features/own_link.h"
#include "features/tutorial/data/newbies.h"
#include "features/tutorial/newbie_engine.h"
#include "features/tutorial/tour_words.h"
#include "game/link/connector_client.h"
#include "platform/run_until.h"
#include "practice/visit.h"

namespace zizod {
namespace {

constexpr double moment = 0.4, frame = 1.0 / 30;
constexpr int mostMoments = 2000;

void run(double seconds) {
    // How long the system takes to open a socket must not change the game.
    runUntil([] { return !ConnectorClient::isConnecting(); }, 0);
    // 0.4 seconds are 12 frames of 1/30. The margin of 0.001 keeps a rounding rest from adding a
    // thirteenth.
    for (double left = seconds; left > 0.001; left -= frame) StageFixture::step(frame);
}

} // namespace

Learner::Learner(const std::string& finished) : PlayerFixture("xingchen") {
    // Written before comeBack(), so that the login already finds these groups finished.
    server.gateway.change([&](practice::Visit& visit) { visit.player().newbieStep = finished; });
    comeBack();
}

Learner::~Learner() { ConnectorClient::disconnect(); }

void Learner::comeBack() {
    takeTheGamesOwnLink(*this);
    run(1);
}

void Learner::goOn() {
    followTutorial();
    run(moment);
}

void Learner::learn(int group, int step) {
    const auto there = [=] {
        // With step 0 only the finished group counts. A step that was skipped over counts as
        // reached.
        return Newbies::hasFinishGroup(group) || (step > 0 && NewbieEngine::instance().stepOf(group) >= step);
    };
    for (int moments = 0; !there() && !HasFailure(); ++moments) {
        // 2000 moments are 800 seconds of game time.
        ASSERT_LT(moments, mostMoments) << "He is stuck before step " << step << " of group " << group << ", now in "
                                        << Newbies::group() << " at "
                                        << NewbieEngine::instance().stepOf(Newbies::group())
                                        << ". On the screen: " << replaced(search::words(), "\n", " | ");
        goOn();
    }
}

void Learner::loseLink() {
    server.gateway.drop();
    const auto offered = [] {
        const auto yes = search::first("~确定");
        return yes && search::spotOn(yes);
    };
    // Tries for up to 50 * 0.2 = 10 seconds, until the button is not only there but can be
    // touched.
    for (int tries = 0; tries < 50 && !offered(); ++tries) run(0.2);
    ASSERT_TRUE(offered()) << "No alert offers to connect again.";
}

void Learner::connectAgain() {
    tapOn("~确定");
    run(1);
}

} // namespace zizod
