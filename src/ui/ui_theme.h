#pragma once

namespace zizod {

class JsonUIParser;

/// Gives alerts, callouts and scroll bars the look of the templates in "100.ui", and buttons their sound.
struct UITheme {
    /// Fills `Theme`. Whatever the layout lacks keeps its plain look.
    static void initByUIParser(JsonUIParser& parser);
};

} // namespace zizod
