#include "display/countdown.h"

#include "display/frame_clock.h"

#include <algorithm>
#include <memory>

namespace zizod {

int Remaining::left() const {
    const int64_t gone = std::chrono::floor<std::chrono::seconds>(Loop::get().now() - since).count();
    return static_cast<int>(std::max<int64_t>(0, seconds - std::max<int64_t>(0, gone)));
}

void Countdown::start(Scope& owner, Remaining time, std::function<void(int)> show, std::function<void()> end) {
    stop();
    const int first = time.left();
    // The closure has a handle of its own, because `show` may start this countdown again or destroy it.
    const auto run = std::make_shared<Task>();
    ticking_ = *run = FrameClock::get().each(owner, [=, shown = first](double) mutable {
        const int left = time.left();
        if (left != std::exchange(shown, left) && show) show(left);
        if (left > 0 || !run->active()) return;
        run->finish();
        if (end) end();
    });
    if (run->active() && show) show(first);
}

} // namespace zizod
