/*
 * Runs benchmarks by group, each group in a child process, and sums up their verdicts in the exit
 * status. `Benchmark` objects enter their functions in one shared table while statics are
 * initialised; `main` then picks the group names and `passes` forks for each. In the child,
 * `atMost` prints a line per figure and counts those over the limit, and the child's exit status
 * carries that to the parent.
 */
#include "base/log.h"
#include "bench.h"

#include <malloc.h>
#include <sys/wait.h>
#include <unistd.h>

#include <algorithm>
#include <cmath>
#include <cstdio>
#include <cstdlib>
#include <map>
#include <set>
#include <stdexcept>

namespace zizod::bench {
namespace {

// A static inside the function exists as soon as the first `Benchmark` needs it, whichever source
// file is initialised first.
std::multimap<std::string, std::function<void()>>& benchmarks() {
    static std::multimap<std::string, std::function<void()>> all;
    return all;
}

// Grows only in a child: after `fork` the parent has its own copy, which stays 0.
int missed = 0;

double secondsOf(const std::function<void()>& work, Time time) {
    const clockid_t clock = time == Time::wall ? CLOCK_MONOTONIC : CLOCK_PROCESS_CPUTIME_ID;
    const double start = clockSeconds(clock);
    work();
    return clockSeconds(clock) - start;
}

/// In a process of its own, so that no group meets what another has left in memory.
bool passes(const std::string& group) {
    // Text still buffered would be copied into the child and printed twice.
    std::fflush(nullptr);
    const pid_t child = fork();
    if (child < 0) throw std::runtime_error("No process can be started.");
    if (child == 0) {
        for (auto [entry, end] = benchmarks().equal_range(group); entry != end; ++entry) entry->second();
        // A flag rather than the count, since a status keeps only eight bits: 256 misses would
        // look like 0.
        std::exit(missed > 0);
    }
    int result = 0;
    // A child that dies of a signal or an uncaught exception also gives a result other than 0.
    return waitpid(child, &result, 0) == child && result == 0;
}

} // namespace

double clockSeconds(clockid_t clock) {
    timespec now{};
    clock_gettime(clock, &now);
    return static_cast<double>(now.tv_sec) + static_cast<double>(now.tv_nsec) / 1e9;
}

double heapInUse() {
    const struct mallinfo2 heap = mallinfo2();
    return static_cast<double>(heap.uordblks + heap.hblkhd);
}

Benchmark::Benchmark(std::string group, std::function<void()> run) { benchmarks().emplace(group, std::move(run)); }

void atMost(const std::string& what, double figure, double limit) {
    // NaN fails this comparison, so a figure that can't be computed counts as missed.
    const bool met = figure <= limit;
    missed += !met;
    std::printf("%-6s %7.2f  (at most %g)  %s\n", met ? "ok" : "MISSED", figure, limit, what.c_str());
    std::fflush(stdout);
}

double ratio(const std::function<void()>& ours, const std::function<void()>& reference, Time time, int rounds) {
    // The least time of each side counts, as disturbances only add to it. Taking turns exposes
    // both to the same conditions.
    double bestOurs = INFINITY, bestReference = INFINITY;
    while (rounds--) {
        bestOurs = std::min(bestOurs, secondsOf(ours, time));
        bestReference = std::min(bestReference, secondsOf(reference, time));
    }
    return bestOurs / bestReference;
}

} // namespace zizod::bench

/// `bench` runs all benchmarks, `bench GROUP` those of one group.
int main(int count, char** arguments) {
    using namespace zizod::bench;
    if (count > 1 && !benchmarks().contains(arguments[1])) {
        std::fprintf(stderr, "There is no group of benchmarks called %s.\n", arguments[1]);
        return 2;
    }
    setenv("SDL_AUDIODRIVER", "dummy", 1);
    // The game's other lines would bury the figures.
    zizod::redirectLog([](std::string_view line) {
        if (line.starts_with("error")) std::fprintf(stderr, "%.*s\n", static_cast<int>(line.size()), line.data());
    });
    std::set<std::string> groups;
    for (const auto& [group, run] : benchmarks())
        if (count == 1 || group == arguments[1]) groups.insert(group);
    // `count_if` goes through every group, so a miss in one doesn't keep the next from running.
    return std::ranges::count_if(groups, std::not_fn(passes)) > 0;
}
