#pragma once

#include "base/scope.h"
#include "base/value.h"

namespace zizod::launcher {

/// Like `fetch`, but a reply that is no JSON fails too, and so does one of more than 1 MiB or that takes more than 30
/// s.
void fetchJson(Scope& owner, const std::string& location, std::function<void(const Value&)> done,
               std::function<void()> failed = {});

} // namespace zizod::launcher
