#pragma once

#include "messages/envelope.h"

namespace zizod {

/// What isn't known after a time-out: the server may have done all the same what it was asked for, and taken its price.
///
/// The server is asked at once what the player has, without the loading mask, and again for as long as it doesn't tell.
/// Until then no such request goes out a second time, unless it is `REPEATABLE`.
struct Doubts {
    /// The request has timed out, or its answer was of no use.
    static void raise(const GeneralRequest& request);
    /// Whether the request must wait until it is known what a former one of its kind did.
    static bool concern(const GeneralRequest& request);
    /// The link has gone, and the next login tells.
    static void forget();

    /// Asks without an occasion, for when a change may have happened unseen.
    static void askServer();
};

} // namespace zizod
