#include "gallery.h"

#include "base/log.h"
#include "display/stage.h"
#include "display/tour.h"
#include "platform/files.h"
#include "platform/loop.h"
#include "platform/window.h"
#include "shell/assets.h"
#include "shell/layers.h"
#include "shell/params.h"
#include "ui/layout_bundle.h"
#include "ui/popups.h"
#include "ui/shared_layouts.h"

#include <iostream>

namespace zizod::gallery {
namespace {

constexpr auto usage = R"(Shows every control and effect.

  --headless      without a screen
  --tour FILE     driven by a tour (docs/tours.md)
)";

struct Options {
    bool headless = false;
    std::string tour;
};

std::optional<Options> readOptions(std::span<char*> words) {
    Options options;
    const std::map<std::string, std::string*> withValue = {{"--tour", &options.tour}};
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
    loadSharedLayouts(owner, [] { Loop::get().quit(); });
    Loop::get().run();
}

int run(const Options& options) {
    NativeWindow::get().open({.title = "星牌传说 · 展厅", .headless = options.headless});
    Stage::get().colour(0x170E2B);
    Layers::init();
    Popups::instance();
    Scope running;
    loadArt(running);

    Layers::sceneLayer()->add(make<Gallery>());
    if (!options.tour.empty()) startTour(options.tour);
    return Loop::get().run();
}

}
}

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
