#pragma once

#include "connector/request_callback.h"

/// The requests in flight. They outlive their connection: one that it never answered still times out and is cleared,
/// unless it is abandoned.
/// Once a second those that have waited too long expire, or the link ends, when nothing at all has come meanwhile. An
/// expired request stays known, since its answer may still come.
namespace zizod::ActionCallbackManager {

/// Serials begin anew on every connection, so a request is known by both.
using Key = std::pair<int /*connection*/, int32_t /*serial*/>;

void put(Key key, Ref<RequestCallback> callback);
/// Empty when no such request is known.
Ref<RequestCallback> remove(Key key);
/// Of those that have not expired.
size_t count();
/// Whether one with this path is among those.
bool isAwaited(const std::string& path);
/// Ends all as failed, without a time-out.
void abandon();
/// Drops all without calling any.
void forget();

} // namespace zizod::ActionCallbackManager
