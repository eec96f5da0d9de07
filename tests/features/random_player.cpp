#include "features/random_player.h"

#include "connector/action_callback_manager.h"
#include "features/own_link.h"
#include "features/random_finger.h"
#include "game/link/connector_client.h"
#include "platform/app.h"
#include "platform/run_until.h"
#include "shell/layers.h"
#include "ui/loading_tip.h"

#include <sanitizer/common_interface_defs.h>

#include <iostream>

namespace zizod {
namespace {

constexpr int USUAL_STEPS = 300, LONGEST_ROUND = 100, STEPS_TOLD = 40;
/// Enough to sit out a whole battle.
constexpr int LONGEST_WAY_HOME = 2000;
/// Mostly he is quick, sometimes quicker than a frame, and sometimes he looks on.
constexpr double PAUSES[] = {0, 0.02, 0.1, 0.1, 0.2, 0.2, 0.3, 0.5, 1, 3};
/// What may happen at any moment, in the words of the gateway's console.
constexpr const char* NEWS[] = {"give 6 150", "give 2 100", "skip 600", "skip 30000",
                                R"(push GeneralBroadcastNotify {"message": "恭喜霜语获得晨曦女王！"})"};

int numberInEnvironment(const char* name, int otherwise) {
    const char* text = std::getenv(name);
    return text && *text ? toWhole(std::string(text)) : otherwise;
}

class RandomPlay : public PlayerFixture {
public:
    explicit RandomPlay(std::vector<Screen> screens) : PlayerFixture(screens.front().account), screens_(screens) {
        running = this;
        App::get().browser = [](const std::string&) {};
#ifdef __SANITIZE_ADDRESS__
        __sanitizer_set_death_callback([] { std::cerr << (running ? running->story() : ""); });
#endif
    }
    ~RandomPlay() override {
        running = nullptr;
        App::get().browser = browserBefore_;
        server.gateway.onRequest = nullptr;
        ConnectorClient::disconnect();
    }

private:
    void TestBody() override {
        takeTheGamesOwnLink(*this);
        goHome();
        server.gateway.onRequest = [this](const GeneralRequest& request) { perhapsTrouble(request.action); };
        for (const int wanted = numberInEnvironment("ZIZOD_STEPS", USUAL_STEPS); steps_ < wanted && !HasFailure();)
            playRound();
        if (const char* folder = std::getenv("ZIZOD_PICTURES"))
            files::write(Path(folder) / ("random-" + entered + ".txt"), join(told_, "\n"));
        if (!HasFailure()) return;
        std::cout << story() << "On the screen: " << replaced(search::words(), "\n", " | ") << std::endl;
        savePicture("random-" + entered);
    }

    void playRound() {
        const Screen& screen = dice_.anyOf(screens_);
        tell("open " + screen.name);
        screen.open(*this);
        troubled_ = true;
        for (size_t left = 1 + dice_.below(LONGEST_ROUND); left > 0 && !HasFailure(); --left) {
            ++steps_;
            if (dice_.oneIn(200)) resizeWindow();
            if (dice_.oneIn(300)) dropLink();
            if (dice_.oneIn(60)) bringNews();
            finger_.doAnything();
            wait(dice_.anyOf(PAUSES));
            if (!screen.find() && isHome()) break;
        }
        troubled_ = false;
        goHome();
        if (!HasFailure()) expectAgreement();
    }

    void goHome() {
        tell("go home");
        for (int tries = 0; !HasFailure(); ++tries) {
            wait(0.5);
            if (isHome()) return;
            ASSERT_LT(tries, LONGEST_WAY_HOME) << "This screen can't be left.";
            if (LoadingTip::showing()) continue;
            if (dice_.oneIn(4) || !finger_.tapWayOut()) finger_.doAnything();
        }
    }

    static bool isHome() {
        const auto city = Scenes::mainCityScene();
        const auto touched = objectAt({360, 500});
        return city && touched && touched->isInside(*city) && Scenes::sceneName() == Scenes::CITY &&
               WindowBase::opened().empty() && ConnectorManager::isConnected() && ActionCallbackManager::count() == 0;
    }

    void wait(double seconds) {
        // How long the system takes to open a socket must not change the game.
        runUntil([] { return !ConnectorClient::isReconnection; }, 0);
        for (double left = seconds; left > 0.001; left -= 0.1) step(std::min(left, 0.1));
    }

    /// The login is spared: the bad days' tests bring every trouble upon it.
    void perhapsTrouble(const std::string& path) {
        if (path.starts_with("/login/login")) troubled_ = false;
        if (!troubled_ || !dice_.oneIn(6)) return;
        const size_t trouble = dice_.below(10);
        if (trouble < 4) {
            tell("  the gateway refuses " + path);
            server.gateway.refuse(path);
        } else if (trouble < 8) {
            tell("  the gateway delays " + path);
            server.gateway.delay(Ms(dice_.below(4000)), path);
        } else if (trouble < 9) {
            tell("  the gateway ignores " + path);
            server.gateway.ignore(path);
        } else {
            Loop::get().after(scope, Ms(0), [this] { dropLink(); });
        }
    }

    void dropLink() {
        tell("  the gateway drops the link");
        server.gateway.drop();
    }

    void bringNews() {
        if (!ConnectorManager::isConnected() || !troubled_) return;
        const std::string line = dice_.anyOf(NEWS);
        tell("  the gateway's console: " + line);
        server.gateway.command(line);
    }

    void resizeWindow() {
        const int height = int(dice_.between(lowestStage, highestStage));
        tell("size 720 " + std::to_string(height));
        resizeStage(height);
    }

    void tell(const std::string& what) { told_.push_back(std::to_string(steps_) + ": " + what); }

    std::string story() const {
        const auto first = told_.end() - std::min<ptrdiff_t>(std::ssize(told_), STEPS_TOLD);
        return "The random player's last steps with ZIZOD_SEED=" + std::to_string(seed_) + ":\n" +
               join({first, told_.end()}, "\n") + "\n";
    }

    /// For a sanitizer's last words, which come without an argument.
    static inline const RandomPlay* running = nullptr;

    const std::vector<Screen> screens_;
    const std::function<void(const std::string&)> browserBefore_ = App::get().browser;
    const int seed_ = numberInEnvironment("ZIZOD_SEED", 1);
    Dice dice_{static_cast<uint32_t>(seed_)};
    RandomFinger finger_{dice_, [this](const std::string& what) { tell(what); }};
    std::vector<std::string> told_;
    int steps_ = 0;
    bool troubled_ = false;
};

} // namespace

void RandomPlayer::letLoose(std::span<const Screen> screens, std::source_location place) {
    std::map<std::string, std::vector<Screen>> byAccount;
    for (const Screen& screen : screens) byAccount[screen.account].push_back(screen);
    for (const auto& entry : byAccount)
        testing::RegisterTest("RandomPlayer", entry.first.c_str(), nullptr, nullptr, place.file_name(),
                              int(place.line()), [own = entry.second] { return new RandomPlay(own); });
}

} // namespace zizod
