/*
 * Runs simulated players through the practice world one after another and prints one common
 * report. The arguments choose between the full journey and the bare one; each player is a
 * Traveller that adds its results to the shared report. The start date is set before the first of
 * them logs in.
 */
#include "base/text.h"
#include "platform/loop.h"
#include "practice/arguments.h"
#include "traveller.h"

#include <iostream>

using namespace zizod;

namespace {

constexpr auto USAGE =
    R"(Sends new players down the whole road of the practice world, and tells how they fared: how often they tried each
stage, how they grew, how much each hand hurt, where gold came from and went, and what piled up. It takes two or three
seconds a player.
  --players N   how many (8)
  --seed N      of the first; the others count on from it (1)
  --level N     where the road ends (45)
  --bare        instead they collect and raise nothing, as far as the second boss)";

constexpr int LAST_DAY = 60, LAST_DAY_OF_BARE = 5, SECOND_BOSS = 11070;
constexpr int EARLY_ON_A_WEDNESDAY = 1781074800;

void run(practice::Arguments arguments) {
    Loop::get().date(EARLY_ON_A_WEDNESDAY);
    const int players = toWhole(arguments["--players"]), seed = toWhole(arguments["--seed"]);
    road::Report report;
    for (int number = 0; number < players; ++number) {
        // With --players 3 and --seed 5 the seeds are 5, 6 and 7, so one player can be repeated
        // alone by his seed.
        road::Traveller traveller(uint32_t(seed + number), report);
        if (arguments["--bare"] == "yes")
            traveller.travelBare(SECOND_BOSS, LAST_DAY_OF_BARE);
        else
            traveller.travel(toWhole(arguments["--level"]), LAST_DAY);
    }
    report.print(players);
}

} // namespace

// The handler covers the whole body, including the reading of the arguments; without an exception
// main returns 0.
int main(int count, char** words) try {
    const practice::Arguments defaults{{"--players", "8"}, {"--seed", "1"}, {"--level", "45"}, {"--bare", "no"}};
    run(practice::readArguments(count, words, defaults, USAGE));
} catch (const std::exception& error) {
    std::cerr << error.what() << "\n";
    return 1;
}
