#pragma once

#include <ctime>
#include <functional>
#include <string>

/// Speed is measured as ratios within one run, so that the numbers mean the same on every machine. A benchmark is a
/// function in a file of this folder, with a line `const Benchmark name("group", function);`.
namespace zizod::bench {

struct Benchmark {
    Benchmark(std::string group, std::function<void()> run);
};

/// Prints a figure beside its limit; above the limit the program ends with a failure.
void atMost(const std::string& what, double figure, double limit);

/// The game's shared layouts with their art, for a benchmark that builds screens.
void loadLayouts();

double clockSeconds(clockid_t clock);
/// The bytes that the program has allocated and not given back.
double heapInUse();

enum class Time { processor, wall };

/// What `ours` costs in units of `reference`. They take turns, and the best round of each counts.
double ratio(const std::function<void()>& ours, const std::function<void()>& reference, Time time = Time::processor,
             int rounds = 7);

} // namespace zizod::bench
