#pragma once

#include "base/scope.h"

namespace zizod {

/// The loading mask. It takes all touches at once, and shows its animation only when the wait grows long.
/// It counts the requests in flight and the screens being built, and goes when the last of them has ended.
class LoadingTip {
public:
    static constexpr int DELAY_TIMER = 1000;

    /// For a mask that the caller takes away again. A shorter delay, in milliseconds, replaces a longer one.
    static void show(int delay = DELAY_TIMER);
    /// At once, whatever the counts.
    static void hide();
    static bool showing();

    /// Every request calls both, once. A quiet one neither brings the mask nor takes it away, but a mask that is
    /// about to go waits for it.
    static void requestSent(bool quiet = false);
    static void requestEnded(bool quiet = false);
    /// Counts a build until the task is cancelled or the owner ends.
    static Task holdForBuild(Scope& owner);

    static int requestsInFlight();
    static int buildsInProgress();
};

} // namespace zizod
