#pragma once

#include "connector/request_callback.h"

/// The requests in flight. They outlive their connection: one that it never answered still times out and is cleared,
/// unless it is abandoned.
/// Once a second those that have waited too long expire.
namespace zizod::ActionCallbackManager {

/// Serials begin anew on every connection, so a request is known by both.
using Key = std::pair<int /*connection*/, int32_t /*serial*/>;

void put(Key key, Ref<RequestCallback> callback);
/// Empty when no such request is in flight.
Ref<RequestCallback> remove(Key key);
size_t count();
/// Ends all as failed, without a time-out.
void abandon();
/// Drops all without calling any.
void forget();

} // namespace zizod::ActionCallbackManager
