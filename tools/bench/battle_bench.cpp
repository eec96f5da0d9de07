#include "bench.h"
#include "player.h"

#include <algorithm>
#include <cmath>
#include <numeric>

namespace zizod::bench {
namespace {

/// The seeds take turns, so the second battle and the last are the same one.
constexpr int BATTLES = 20, SEEDS = 3, HALF_A_SECOND = 30;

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

    double busiest = 0;
    for (const auto& frames : best)
        for (auto from = frames.begin(); frames.end() - from >= HALF_A_SECOND; ++from)
            busiest = std::max(busiest, std::accumulate(from, from + HALF_A_SECOND, 0.0) / HALF_A_SECOND);
    atMost("draw calls in the busiest frame of five against five", game.mostDrawCalls, 40);
    atMost("a frame of its busiest half second / a frame of the city, without the driver", busiest / city, 3);
    atMost("files opened during the rounds " + join(game.filesOpened, " "), std::ssize(game.filesOpened), 0);
    atMost("memory of the 20th battle in a row / of the second", heap.back() / heap[1], 1.05);
}

const Benchmark battle("battle", measureBattle);

} // namespace
} // namespace zizod::bench
