#pragma once

#include <cstddef>
#include <cstdint>
#include <vector>

/// Shares and chance. The chance is for looks and suggestions, never for secrets.
namespace zizod::MathUtil {

/// Makes all that follows the same in every run, for tests and tours.
void seed(uint32_t value);

/// From the smaller bound up to, but not including, the larger.
double intervalRandom(double min, double max);

/// From 1 to `count`, by slices of 100000; what is left over goes to 1.
int percentRandom(int count);

/// The numbers below `count` in random order.
std::vector<size_t> shuffledPlaces(size_t count);

/// Wraps at 32 bits.
int32_t sum(const std::vector<int32_t>& numbers);

/// An amount dealt in several steps, as running totals: 10 in 3 gives 3, 6, 10.
std::vector<int> dealSeveral(int amount, int several);

} // namespace zizod::MathUtil
