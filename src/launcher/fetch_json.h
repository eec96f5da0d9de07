#pragma once

#include "base/scope.h"
#include "base/value.h"

namespace zizod::launcher {

/// Like `fetch`, but a reply that is no JSON, has more than `largest` bytes or takes more than 30 s fails too.
void fetchJson(Scope& owner, const std::string& location, std::function<void(const Value&)> done,
               std::function<void()> failed = {}, size_t largest = 1 << 20);

} // namespace zizod::launcher
