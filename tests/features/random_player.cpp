/*
 * Registers a test for each account at run time. Each lets a random life loose on that account's
 * screens: open one, play among troubles, go home, check, until the steps are used up or something
 * fails.
 */
#include "features/random_player.h"

#include "connector/actions/contest_action.h"
#include "features/arena/data/title_match_data.h"
#include "features/offers.h"
#include "features/own_link.h"
#include "features/random_life.h"
#include "game/link/connector_client.h"

namespace zizod {
namespace {

constexpr int USUAL_STEPS = 300, LONGEST_ROUND = 100;

class RandomPlay : public PlayerFixture {
public:
    explicit RandomPlay(std::vector<Screen> screens) : PlayerFixture(screens.front().account), screens_(screens) {}
    // Runs before the fixture's own members go, so the link is closed while the server is still
    // there.
    ~RandomPlay() override { ConnectorClient::disconnect(); }

private:
    void TestBody() override {
        takeTheGamesOwnLink(*this);
        RandomLife life(server.gateway, {.name = entered, .isHome = RandomLife::inCity});
        life.goHome();
        while (!life.over(USUAL_STEPS)) {
            const Screen& screen = life.dice.anyOf(screens_);
            life.tell("open " + screen.name);
            // A call to his match would cover what the table's line taps, and so would midnight's requests. And
            // what it changes for all who are online is meant for him alone.
            life.companion.goAway();
            TitleMatchData::contestDto(server.replyTo(ContestAction::resign()));
            pass(2);
            comeToRest();
            screen.open(*this);
            // 1 to 100 steps, fewer once the screen is gone and the city is at rest.
            life.play(1 + life.dice.below(LONGEST_ROUND), [&] { return !screen.find() && RandomLife::inCity(); });
            life.goHome();
            if (!HasFailure()) expectAgreement();
            // HasFailure() is asked anew, so a failed first check skips this one.
            if (!HasFailure()) expectTrueTimes(server, entered);
        }
    }

    const std::vector<Screen> screens_;
};

} // namespace

// The tests run only after this has returned, so each takes a copy of its screens. No list is
// empty, as RandomPlay needs for front().
void RandomPlayer::letLoose(std::span<const Screen> screens, std::source_location place) {
    std::map<std::string, std::vector<Screen>> byAccount;
    for (const Screen& screen : screens) byAccount[screen.account].push_back(screen);
    for (const auto& entry : byAccount)
        testing::RegisterTest("RandomPlayer", entry.first.c_str(), nullptr, nullptr, place.file_name(),
                              int(place.line()), [own = entry.second] { return new RandomPlay(own); });
}

} // namespace zizod
