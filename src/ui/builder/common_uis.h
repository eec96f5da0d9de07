#pragma once

#include "ui/builder/ui_parser.h"

/// Keeps one parser for each layout that has been used, and builds any template by its name. Layouts are named as
/// their files are ("114.ui"). Parsers live as long as the process: they hold nothing of a player.
namespace zizod::CommonUIs {

using Done = std::function<void()>;

constexpr auto THEME_UI_NAME = "100.ui";

/// Prepares layouts whose art stays in memory for good, in their order, and then builds the theme, if its layout is
/// among them.
void init(Scope& owner, std::vector<std::string> layouts, Done done = {});

/// Prepares layouts, or loads again what was evicted of their art, which then stays while `owner` lives. `done` comes
/// once, inside the call when all is there. It also comes for a damaged layout, whose views then throw.
void load(Scope& owner, std::vector<std::string> layouts, Done done = {});

/// The layout has been prepared, so its view classes can be made.
bool isReady(const std::string& layout);

/// A new object of that template; none when no prepared layout has it.
Ref<DisplayObject> createUI(const std::string& linkName);

Ref<JsonUIParser> getUIParser(const std::string& layout);
void saveUIParser(const std::string& layout, Ref<JsonUIParser> parser);
void removeUIParser(const std::string& layout);

/// Forgets all parsers and the bundle, as at the start of the process.
void reset();

} // namespace zizod::CommonUIs
