#pragma once

#include <chrono>

namespace zizod {

/// Loop time: what timers, expiry and the age of records are counted in.
using Ms = std::chrono::milliseconds;

} // namespace zizod
