/*
 * Draws from one shared random engine, and adds and splits whole numbers. After `seed` the order
 * of draws matters: an extra one shifts those that follow.
 */
#include "base/math_util.h"

#include <algorithm>
#include <numeric>
#include <random>

namespace zizod::MathUtil {
namespace {

std::mt19937& dice() {
    static std::mt19937 engine{std::random_device()()};
    return engine;
}

} // namespace

void seed(uint32_t value) { dice().seed(value); }

double intervalRandom(double min, double max) {
    if (min > max) std::swap(min, max);
    return min + std::uniform_real_distribution<>()(dice()) * (max - min);
}

int percentRandom(int count) {
    constexpr int whole = 100000;
    if (count < 1 || count > whole) return 1;
    const int drawn = std::uniform_int_distribution<>(0, whole - 1)(dice());
    const int slice = whole / count;
    // Rounds up: for a count of 3 the slice is 33333, so a drawn 33333 gives 1 and 33334 gives 2,
    // while 0 gives 0 and falls to 1 below.
    const int hit = (drawn + slice - 1) / slice;
    return hit >= 1 && hit <= count ? hit : 1;
}

std::vector<size_t> shuffledPlaces(size_t count) {
    std::vector<size_t> places(count);
    std::iota(places.begin(), places.end(), 0);
    std::ranges::shuffle(places, dice());
    return places;
}

int32_t sum(const std::vector<int32_t>& numbers) {
    // Adds unsigned, since signed overflow would be undefined.
    return static_cast<int32_t>(std::accumulate(numbers.begin(), numbers.end(), uint32_t{0}));
}

std::vector<int> dealSeveral(int amount, int several) {
    std::vector<int> totals;
    // `step` has 64 bits so that the product can't overflow.
    for (int64_t step = 1; amount > 0 && step <= several; ++step)
        totals.push_back(static_cast<int>(amount * step / several));
    return totals;
}

} // namespace zizod::MathUtil
