/*
 * Lets a key through when no wait is running for it, and then starts one, kept per session.
 */
#include "ui/throttle.h"

#include "display/frame_clock.h"
#include "shell/session.h"

#include <map>

namespace zizod {
namespace {

struct Throttles {
    std::map<std::string, Task> waits;
};

} // namespace

bool Throttle::passes(const std::string& key, double delay) {
    Task& wait = Session::get<Throttles>().waits[key];
    if (wait.active()) return false;
    // The task does nothing; being active is the mark. A refused call doesn't lengthen the wait.
    wait = after(Session::scope(), delay, [] {});
    return true;
}

} // namespace zizod
