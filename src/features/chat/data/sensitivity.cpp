/*
 * Fetches the forbidden words once a session and holds them for the checks.
 */
#include "features/chat/data/sensitivity.h"

#include "platform/http.h"
#include "shell/assets.h"
#include "shell/session.h"

namespace zizod {
namespace {

struct Sensitivity {
    ForbiddenWords words;
    bool asked = false;
};

Sensitivity& held() { return Session::get<Sensitivity>(); }

} // namespace

void loadSensitivity() {
    // Set before the fetch starts, so a second call meanwhile doesn't start another. A failure
    // clears it, and the next call tries again.
    if (std::exchange(held().asked, true)) return;
    fetch(
        Session::scope(), {Assets::getSensitivity("reg_keywords")},
        [](const Bytes& file) { held().words = ForbiddenWords(file); }, [] { held().asked = false; });
}

const ForbiddenWords& getSensitivity() { return held().words; }

} // namespace zizod
