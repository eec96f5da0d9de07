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

/// Wraps at 32 bits.
int32_t sum(const std::vector<int32_t>& numbers);

} // namespace zizod::MathUtil
