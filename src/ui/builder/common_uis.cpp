/*
 * Holds one parser per layout name in a map and prepares layouts one after another. `init` puts
 * parsers with the common asset manager into the map before it loads, so `parserFor` finds those
 * instead of making its own. `createUI` asks the registry which layout has a template, and builds
 * from it once that layout is prepared.
 */
#include "ui/builder/common_uis.h"

#include "shell/assets.h"
#include "ui/builder/layout_bundle.h"
#include "ui/ui_theme.h"

namespace zizod::CommonUIs {
namespace {

std::map<std::string, Ref<JsonUIParser>> parsers;

Ref<JsonUIParser> parserFor(const std::string& layout) {
    Ref<JsonUIParser>& parser = parsers[layout];
    if (!parser) parser = make<UIParser>(layout);
    return parser;
}

void loadOne(Scope& owner, const std::string& layout, Done done) {
    const Ref<JsonUIParser> parser = parserFor(layout);
    // A parser that came in through `saveUIParser` may be of another kind; it is refreshed
    // instead.
    if (const auto byName = as<UIParser>(parser)) return byName->loadUIByName(owner, std::move(done));
    parser->refresh(owner, std::move(done));
}

void loadInOrder(Scope& owner, std::vector<std::string> layouts, Done done) {
    if (layouts.empty()) return done();
    const std::string first = layouts.front();
    layouts.erase(layouts.begin());
    // The next layout starts only in the callback of this one. `owner` is captured by reference,
    // so it must outlive the whole chain.
    loadOne(owner, first, [&owner, layouts, done] { loadInOrder(owner, layouts, done); });
}

} // namespace

void init(Scope& owner, std::vector<std::string> layouts, Done done) {
    for (const std::string& layout : layouts) {
        const auto parser = make<UIParser>(layout);
        saveUIParser(layout, parser);
        parser->assetManager = &Assets::common();
        // This runs for all the layouts before the first of them is prepared below.
        parser->enqueueAhead();
    }
    loadInOrder(owner, layouts, [done] {
        if (isReady(THEME_UI_NAME)) UITheme::initByUIParser(*getUIParser(THEME_UI_NAME));
        if (done) done();
    });
}

void load(Scope& owner, std::vector<std::string> layouts, Done done) {
    // `loadInOrder` calls `done` without a check, and calling an empty `std::function` throws, so
    // an empty one is replaced by a function that does nothing.
    loadInOrder(
        owner, std::move(layouts), done ? done : [] {});
}

bool isReady(const std::string& layout) {
    const Ref<JsonUIParser> parser = getUIParser(layout);
    return parser && parser->isPrepared();
}

Ref<DisplayObject> createUI(const std::string& linkName) {
    const Ref<JsonUIParser> parser = getUIParser(LayoutRegistry::get().layoutOf(linkName));
    return parser && parser->isPrepared() ? parser->createDisplayObjectByLink(linkName) : nullptr;
}

Ref<JsonUIParser> getUIParser(const std::string& layout) {
    // Unlike `[]`, `find` adds no entry for an unknown name.
    const auto found = parsers.find(layout);
    return found == parsers.end() ? nullptr : found->second;
}

void saveUIParser(const std::string& layout, Ref<JsonUIParser> parser) { parsers[layout] = std::move(parser); }

void removeUIParser(const std::string& layout) { parsers.erase(layout); }

void reset() {
    parsers.clear();
    LayoutRegistry::get() = {};
}

} // namespace zizod::CommonUIs
