#pragma once

#include "features/player_fixture.h"
#include "ui/notice.h"

namespace zizod {

/// The veteran in the city, with the chat open.
struct ChatFixture : PlayerFixture {
    ChatFixture() {
        showCity();
        touch("chatEntry");
    }

    /// Taps, and waits for replies and movements.
    void touch(const char* path) {
        tapOn(path);
        comeToRest();
        pass(0.6);
    }
    static bool shows(const char* path) { return bool(search::first(path)); }
};

} // namespace zizod
