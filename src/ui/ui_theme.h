#pragma once

namespace zizod {

class JsonUIParser;

/// Gives alerts, callouts and scroll bars the look of the templates in "100.ui", and buttons their sound.
struct UITheme {
    /// The sound alone, for the launcher, which comes before that layout.
    static void letButtonsSound();
    /// Fills `Theme`. Whatever the layout lacks keeps its plain look.
    static void initByUIParser(JsonUIParser& parser);
};

} // namespace zizod
