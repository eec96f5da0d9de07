#include "ui/builder/shared_layouts.h"

#include "shell/assets.h"
#include "ui/builder/common_uis.h"

namespace zizod {
namespace {

constexpr int standInFigure = 50001;

const std::vector<std::string> commonLayouts = {"100.ui",  "101.ui",  "1004.ui",  "10011.ui", "106.ui",
                                                "3001.ui", "3002.ui", "10060.ui", "10061.ui", "10062.ui"};

} // namespace

void loadSharedLayouts(Scope& owner, std::function<void()> done) {
    Assets::enqueueSkeletal(standInFigure, &Assets::common());
    Assets::enqueueIcon();
    Assets::enqueueSkillName();
    Assets::load(owner, [&owner, done = std::move(done)] {
        Assets::enqueueSubIcon();
        Assets::load(owner, [&owner, done] { CommonUIs::init(owner, commonLayouts, done); });
    });
}

} // namespace zizod
