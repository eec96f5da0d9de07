#pragma once

#include "features/player_fixture.h"
#include "ui/scenes.h"

#include <source_location>

namespace zizod {

/// A line in a feature's table of screens: how a test brings up one window or scene. Write it with the macros below.
struct Screen {
    /// A second state of the same class, such as another tab or an empty list, needs a name of its own.
    Screen named(const std::string& state) const;
    /// Signs in under this name instead of the veteran's; any other name is a new player.
    Screen playedBy(std::string name) const;
    /// There is nothing that Escape could do on it, so it asks whether to quit.
    Screen withoutWayOut() const;

    std::string name;
    std::function<void(PlayerFixture& game)> open;
    /// Empty while it isn't open.
    Ref<WindowBase> (*find)();
    std::string account = "veteran";
    bool hasWayOut = true;
};

template<class W> Ref<WindowBase> windowOrScene() {
    if (const auto window = openedWindow<W>()) return window;
    return as<W>(Scenes::currentScene());
}

/// A window or scene that these statements bring up. They may use `game`, the `PlayerFixture`, and needn't wait.
#define SCREEN(Class, ...)                                                                                             \
    Screen {                                                                                                           \
#Class, []([[maybe_unused]] PlayerFixture & game) { __VA_ARGS__; }, windowOrScene < Class>                     \
    }
/// A window that `openWindow` makes from these values.
#define WINDOW(Class, ...) SCREEN(Class, openWindow<Class>(__VA_ARGS__))

/// The table in a feature's screens_test.cpp. Each line becomes the test "Screens.NAME", which opens the screen on the
/// lowest and the highest stage, looks at it as `flawsOf` does, and sees that the keys lead out and that closing leaves
/// nothing behind. With $ZIZOD_PICTURES it saves both pictures. One more test fails for each window of the feature that
/// has no line.
struct ScreenTable {
    ScreenTable(std::initializer_list<Screen> screens, std::source_location place = std::source_location::current());

    std::vector<Screen> lines;
    /// Those of all tables in the program.
    static std::vector<Screen>& all();
};

} // namespace zizod
