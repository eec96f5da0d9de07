#include "bench.h"
#include "frame_meter.h"

#include "channel/corvane_coop_sdk.h"
#include "connector/actions/pve_battle_action.h"
#include "connector/ask.h"
#include "display/stage.h"
#include "features/battle/open_battle.h"
#include "features/battle/results/battle_result_win.h"
#include "features/battle/scene/battle_scene.h"
#include "features/features.h"
#include "game/main.h"
#include "platform/window.h"
#include "practice/gateway.h"
#include "shell/servers.h"
#include "shell/session.h"
#include "ui/builder/launcher_layout.h"
#include "ui/popups.h"
#include "ui/scenes.h"

#include <algorithm>
#include <cmath>
#include <numeric>

namespace zizod::bench {
namespace {

/// The seeds take turns, so the second battle and the last are the same one.
constexpr int BATTLES = 20, SEEDS = 3;
constexpr int CITY_FRAMES = 120, PATIENCE = 100000;

/// The veteran in the whole game, with a gateway in this process.
class Player {
public:
    Player() {
        setenv("SDL_AUDIODRIVER", "dummy", 1);
        Stage::reset();
        Session::renew();
        NativeWindow::get().open({.headless = true});
        Stage::get().drawUnseen(true);
        installFeatures();
        bool loaded = false;
        loadLauncherLayout(Stage::get().scope(), [&] { loaded = true; });
        until([&] { return loaded; });

        kit_->accountId = "veteran";
        Servers::selectedServer = ServerVO{.id = "1", .host = "127.0.0.1", .port = gateway_.port(), .serviceId = "1"};
        Main::main(launcher_, {.xmlConfig = readXml(R"(<config os="pc_versions"><res base="res"/>)"
                                                    R"(<connector key="practicepracticeprac"/></config>)")});
        gateway_.onRequest = [this](const auto&) { served_ = true; };
        until([] { return bool(Scenes::currentScene()); });
    }
    ~Player() {
        Session::renew();
        Stage::reset();
    }

    /// The usual frame of the city with nothing over it.
    double cityFrame() {
        Scenes::showCity();
        std::vector<double> seconds;
        while (seconds.size() < CITY_FRAMES) {
            Popups::instance().clear();
            Stage::redraw();
            seconds.push_back(meter_.frame());
        }
        std::ranges::sort(seconds);
        return seconds[CITY_FRAMES / 2];
    }

    /// Plays a battle of five against five on auto-play, and gives the seconds of each frame from the first move to
    /// the loser's death. Those in which the gateway has worked count as nothing.
    std::vector<double> fight(int seed) {
        gateway_.command("battle ladder energy=100 seed=" + std::to_string(seed));
        ask(PveBattleAction::refreshBattle(), "").apply([](auto& battle) { openBattle(&battle); });
        until([] { return scene() && scene()->ui().passBtn->touchable(); });
        if (scene()->my().heroes().icons().size() + scene()->anti().heroes().icons().size() != 10)
            throw std::runtime_error("The battle isn't one of five against five.");

        const FileWatch files;
        std::vector<double> seconds;
        scene()->myAuto(true);
        for (double frame = 0; !openedWindow<BattleResultWin>(); frame = meter_.frame()) {
            if (seconds.size() > PATIENCE) throw std::runtime_error("The battle doesn't end.");
            seconds.push_back(std::exchange(served_, false) ? 0 : frame);
            mostDrawCalls = std::max(mostDrawCalls, Stage::get().drawCalls());
        }
        for (const auto& name : files.opened()) filesOpened.push_back(name);
        scene()->myAuto(false);
        return seconds;
    }

    int mostDrawCalls = 0;
    std::vector<std::string> filesOpened;

private:
    static Ref<BattleScene> scene() { return as<BattleScene>(Scenes::currentScene()); }

    void until(const std::function<bool()>& holds) {
        for (int frames = 0; !holds(); meter_.frame())
            if (++frames > PATIENCE) throw std::runtime_error("The game doesn't get on.");
    }

    FrameMeter meter_;
    practice::Gateway gateway_;
    const Ref<CorvaneCoopSdk> kit_ = make<CorvaneCoopSdk>();
    const Ref<Container> launcher_ = make<Container>();
    bool served_ = false;
};

void measureBattle() {
    Player game;
    double city = INFINITY;
    // A seed brings the same frames again, and of each frame the best time counts.
    std::array<std::vector<double>, SEEDS> best;
    std::vector<double> heap;
    for (int battle = 0; battle < BATTLES; ++battle) {
        city = std::min(city, game.cityFrame());
        const auto frames = game.fight(battle % SEEDS + 1);
        heap.push_back(heapInUse());
        auto& known = best[battle % SEEDS];
        if (known.empty()) known = frames;
        if (known.size() != frames.size()) throw std::runtime_error("A seed has brought another battle.");
        std::ranges::transform(known, frames, known.begin(), std::ranges::min);
    }

    const auto busiest = [&](int inARow) {
        double most = 0;
        for (const auto& frames : best)
            for (auto from = frames.begin(); frames.end() - from >= inARow; ++from)
                most = std::max(most, std::accumulate(from, from + inARow, 0.0) / inARow);
        return most;
    };
    atMost("draw calls in the busiest frame of five against five", game.mostDrawCalls, 40);
    atMost("a frame of its busiest half second / a frame of the city, without the driver", busiest(30) / city, 3);
    // It builds several effects at once, of which the city has nothing.
    atMost("its one costliest frame / a frame of the city, without the driver", busiest(1) / city, 15);
    atMost("files opened during the rounds " + join(game.filesOpened, " "), std::ssize(game.filesOpened), 0);
    atMost("memory of the 20th battle in a row / of the second", heap.back() / heap[1], 1.05);
}

const Benchmark battle("battle", measureBattle);

} // namespace
} // namespace zizod::bench
