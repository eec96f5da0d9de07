#pragma once

#include "ui/builder/json_ui_parser.h"

namespace zizod {

struct Xml;

/// A parser that finds its layout by name: in the bundle, or, when the bundle is switched off (`useUIAMF`), in the
/// editor file of that name.
class UIParser : public JsonUIParser {
public:
    using JsonUIParser::JsonUIParser;

    /// Loads the layout, unless it has it, and the art. `done` always comes; a layout that is missing or damaged is
    /// reported to the loop and leaves the parser unprepared.
    void loadUIByName(Scope& owner, Done done);
    /// Takes a layout in the form of an editor file. These two throw `BadDocument` for one that can't be read.
    void loadUIByXML(Scope& owner, const Xml& file, Done done);
    /// The same for art that is there already, as `loadUIByJsonAndAsset` has it. The layout has no name then, and so
    /// no view classes.
    void loadUIByXMLAndAsset(const Xml& file, Ref<ZizodAssetManager> manager, const Done& done);
    /// Queues the art of a layout of the bundle, so that the next load of any other brings it along.
    void enqueueAhead();
};

} // namespace zizod
