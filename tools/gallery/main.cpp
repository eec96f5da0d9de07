/*
 * Starts the gallery from the command line. The words become Options, then run() opens the window,
 * sets up the layers and loads the art, which the pages and the viewer draw on. After that it
 * either saves pictures and ends, or puts the gallery or a single layout on the scene layer and
 * hands over to the loop.
 */
#include "gallery.h"
#include "layout_viewer.h"

#include "base/log.h"
#include "display/stage.h"
#include "display/tour.h"
#include "platform/files.h"
#include "platform/loop.h"
#include "platform/window.h"
#include "shell/assets.h"
#include "shell/layers.h"
#include "shell/params.h"
#include "ui/builder/layout_bundle.h"
#include "ui/builder/shared_layouts.h"
#include "ui/popups.h"

#include <iostream>

namespace zizod::gallery {
namespace {

constexpr auto usage = R"(Shows every control, effect and layout.

  --layout NAME       one layout or template alone: 114, 114/tip, common.GoodsTip
  --pictures FOLDER   saves a picture of each layout and template, or of those that begin with NAME, and ends
  --headless          without a screen
  --tour FILE         driven by a tour (docs/tours.md)
)";

// `layout` has two uses: the name of the one to show or, when `pictures` is set, the prefix of
// those to save.
struct Options {
    bool headless = false;
    std::string tour, layout, pictures;
};

std::optional<Options> readOptions(std::span<char*> words) {
    Options options;
    const std::map<std::string, std::string*> withValue = {
        {"--tour", &options.tour}, {"--layout", &options.layout}, {"--pictures", &options.pictures}};
    // An option with a value moves `i` on by one itself: "--layout 114" is read whole at i = 0 and
    // the loop goes on at 2. An unknown word, or an option at the end without its value, gives
    // nullopt and so the usage text.
    for (size_t i = 0; i < words.size(); ++i) {
        if (words[i] == std::string_view("--headless"))
            options.headless = true;
        else if (const auto option = withValue.find(words[i]); option != withValue.end() && ++i < words.size())
            *option->second = words[i];
        else
            return std::nullopt;
    }
    return options;
}

void loadArt(Scope& owner) {
    Params::setup({.xmlConfig = readXml(R"(<config os="pc_versions"><res base="res"/></config>)")});
    const std::string bundle = Assets::location("ui", "ui.bin");
    const auto bytes = files::read(files::locate(bundle));
    if (!bytes) throw std::runtime_error(bundle + " is missing: build the target 'resources'");
    useLayoutBundle(*bytes);
    // The loop runs here just for the loading, and this callback ends it, so run() can go on with
    // the shared layouts in place.
    loadSharedLayouts(owner, [] { Loop::get().quit(); });
    Loop::get().run();
}

int run(const Options& options) {
    NativeWindow::get().open({.title = "星牌传说 · 展厅", .headless = options.headless || !options.pictures.empty()});
    Stage::get().colour(0x170E2B);
    Layers::init();
    Popups::instance();
    Scope running;
    loadArt(running);

    if (!options.pictures.empty()) {
        files::makeFolder(options.pictures);
        const int saved = saveLayoutPictures(options.pictures, options.layout);
        std::cout << saved << " pictures saved in " << options.pictures << '\n';
        // A prefix that fits no name saves nothing, and a script can tell by the status 1.
        return saved > 0 ? 0 : 1;
    }
    Layers::sceneLayer()->add(options.layout.empty() ? make<Gallery>() : layoutViewer(options.layout));
    if (!options.tour.empty()) startTour(options.tour);
    return Loop::get().run();
}

} // namespace
} // namespace zizod::gallery

// Ends with 2 for words it can't read and 1 for an exception; otherwise the status is that of
// run().
int main(int count, char** words) try {
    using namespace zizod::gallery;
    const auto options = readOptions({words + 1, words + count});
    if (options) return run(*options);
    std::cerr << usage;
    return 2;
} catch (...) {
    zizod::logLine(zizod::errorText(std::current_exception()));
    return 1;
}
