#include "ui/builder/shared_layouts.h"

#include "shell/assets.h"
#include "ui/builder/common_uis.h"
#include "ui/builder/layout_bundle.h"

namespace zizod {
namespace {

constexpr int standInFigure = 50001;

const std::vector<std::string> everywhere = {"100.ui",   "101.ui",   "1004.ui", "106.ui",
                                             "10060.ui", "10061.ui", "10062.ui"};
/// Only a battle shows their pictures, a fifth of all. It loads them itself.
const std::vector<std::string> inBattle = {"10011.ui", "3001.ui", "3002.ui"};

} // namespace

void loadSharedLayouts(Scope& owner, std::function<void()> done) {
    std::vector<std::string> shared = everywhere;
    shared.insert(shared.end(), inBattle.begin(), inBattle.end());
    LayoutRegistry::get().share(shared);

    // They come with the first load of the layouts, so that all pictures are unpacked side by side.
    Assets::enqueueSkeletal(standInFigure, &Assets::common());
    Assets::enqueueIcon();
    CommonUIs::init(owner, everywhere, [&owner, done = std::move(done)] {
        Assets::enqueueSubIcon();
        Assets::load(owner, done);
    });
}

} // namespace zizod
