#pragma once

#include "ui/builder/json_ui_parser.h"

namespace zizod {

/// A parser that finds its layout by name: in the bundle, or, when the bundle is switched off (`useUIAMF`), in the
/// editor file of that name.
class UIParser : public JsonUIParser {
public:
    using JsonUIParser::JsonUIParser;

    /// Loads the layout, unless it has it, and the art. `done` always comes; a layout that is missing or damaged is
    /// reported to the loop and leaves the parser unprepared.
    void loadUIByName(Scope& owner, Done done);
    /// Queues the art of a layout of the bundle, so that the next load of any other brings it along.
    void enqueueAhead();
};

} // namespace zizod
