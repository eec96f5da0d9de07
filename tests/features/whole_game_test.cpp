#include "features/whole_game.h"

#include "features/agreement.h"
#include "features/battle/scene/battle_scene.h"
#include "features/battle/tour_words.h"
#include "features/offers.h"
#include "features/random_life.h"
#include "features/tutorial/newbie_pointer.h"
#include "features/tutorial/newbie_tip.h"
#include "features/tutorial/tour_words.h"
#include "game/link/connector_client.h"
#include "game/main.h"
#include "platform/loop.h"
#include "shell/assets.h"
#include "ui/scenes.h"

#include <malloc.h>

namespace zizod {
namespace {

constexpr int STEPS_OF_A_GAME = 300, LONGEST_STRETCH = 300;
/// In the city with its chat open there are some 700.
constexpr int MOST_OBJECTS = 1500;
/// By then most of what the program keeps is there, but for the art of places that a newcomer reaches late.
constexpr int STEPS_TO_SETTLE = 5000;
/// He goes back and forth so quickly that he would spend most of the time unpacking the same pictures.
constexpr int64_t ROOM_FOR_ART = 400 << 20;

/// Who plays, on which system, whether he has the tutorial before him, and whether through a bad line.
struct Somebody {
    const char* name;
    const char* system;
    bool taught = false, badLine = false;
};

int objectsIn(const Container& holder) {
    int count = 0;
    for (const auto& child : holder.children()) {
        ++count;
        if (const auto inner = as<Container>(child)) count += objectsIn(*inner);
    }
    return count;
}

/// A random player who begins at the login and goes wherever the city leads. He lays cards in battles and follows the
/// tutorial, when he is in the mood.
struct RandomGame : WholeGame, testing::WithParamInterface<Somebody> {
    RandomGame() : WholeGame({.lively = true}) {
        os = GetParam().system;
        if (GetParam().badLine) takeBadLine();
        Assets::second().maxMemory(ROOM_FOR_ART);
    }
    ~RandomGame() override {
        ConnectorClient::disconnect();
        Assets::second().maxMemory(usualRoomForArt_);
    }

    /// What it changes may make no sense, and then ends the event that it reaches.
    void takeBadLine() {
        port = line.port();
        Loop::get().onError = [](std::exception_ptr error) { logLine("error: " + errorText(error)); };
    }

    bool isHome() const {
        if (restarts > 0 || !alerts().empty() || Main::launcherShown()) return false;
        return RandomLife::inCity() || (Scenes::sceneName() == Scenes::CITY && isLed() && WindowBase::opened().empty());
    }

    static bool isLed() { return NewbiePointer::leads() || NewbieTip::isShowing(); }

    bool actWell() {
        if (sayYes()) return true;
        const auto battle = as<BattleScene>(Scenes::currentScene());
        if (isLed()) return followTutorial(), true;
        if (!battle || !battle->shown() || battle->decided()) return false;
        lay(*battle);
        return true;
    }

    /// What he leaves behind must not pile up.
    void takeStock(RandomLife& life) {
        // Without the few huge blocks, in which a software driver keeps the graphics card's pages, former ones too.
        const size_t bytes = mallinfo2().uordblks;
        const int objects = objectsIn(stage());
        life.tell("at home: " + std::to_string(objects) + " objects on the stage, " + std::to_string(bytes >> 20) +
                  " MiB");
        EXPECT_LT(objects, MOST_OBJECTS);
        if (life.steps < STEPS_TO_SETTLE) return;
        const int64_t art = Assets::common().totalBytes() + Assets::second().totalBytes();
        if (settledBytes_ == 0) settledBytes_ = bytes, settledArt_ = art;
        const int64_t grown = std::max<int64_t>(0, art - settledArt_);
        EXPECT_LE(bytes, settledBytes_ * 5 / 4 + grown); // A sanitizer counts none.
    }

    BadLine line{gateway.port()};
    size_t settledBytes_ = 0;
    int64_t settledArt_ = 0;
    const int64_t usualRoomForArt_ = Assets::second().maxMemory();
};

TEST_P(RandomGame, EndsAtHome) {
    gateway.command(GetParam().taught ? "tutorial on" : "tutorial off");
    signIn(GetParam().name);
    RandomLife life(gateway, {.name = GetParam().name,
                              .isHome = [this] { return isHome(); },
                              .actWell = [this] { return actWell(); },
                              .line = GetParam().badLine ? &line : nullptr});
    life.goHome();
    while (!life.over(STEPS_OF_A_GAME)) {
        life.play(1 + life.dice.below(LONGEST_STRETCH));
        life.goHome();
        if (HasFailure()) return;
        expectAgreement(server, account);
        if (!HasFailure()) expectTrueTimes(server, account);
        takeStock(life);
    }
}

INSTANTIATE_TEST_SUITE_P(RandomPlayer, RandomGame,
                         testing::Values(Somebody{"veteran", "pc_versions"}, Somebody{"newcomer", "and_versions"},
                                         Somebody{"pupil", "ios_versions", true}),
                         [](const auto& test) { return std::string(test.param.name); });
INSTANTIATE_TEST_SUITE_P(BadLine, RandomGame,
                         testing::Values(Somebody{"veteran", "pc_versions", false, true},
                                         Somebody{"newcomer", "and_versions", false, true}),
                         [](const auto& test) { return std::string(test.param.name); });

} // namespace
} // namespace zizod
