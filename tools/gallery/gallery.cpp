/*
 * Assembles the gallery window: a row of tabs, a panel, and the one page that is open. The
 * constructor lays out the fixed parts, makes a tab for each entry of the pages table and shows
 * the first page. After that, a change of tab builds another page, and a resize of the stage
 * scales and centres the whole again.
 */
#include "gallery.h"

#include "icon_page.h"
#include "layout_viewer.h"
#include "parts.h"

#include "display/stage.h"
#include "shell/assets.h"
#include "shell/layers.h"

namespace zizod::gallery {

namespace {

// The position in this table links a tab to its page: the constructor makes the tabs in this
// order, and showPage looks up the selected index. A new page needs just a new entry. A lambda
// fits as make only if it captures nothing.
constexpr struct {
    const char *name, *label;
    Ref<DisplayObject> (*make)();
} pages[] = {
    {"buttons", "按钮", buttonPage},
    {"values", "数值", valuePage},
    {"lists", "列表", listPage},
    {"popups", "弹窗", popupPage},
    {"texts", "文字", textPage},
    {"filters", "滤镜", filterPage},
    {"motion", "动画", motionPage},
    {"icons", "图标", iconPage},
    {"layouts", "布局", [] { return layoutViewer(""); }},
};

/// The gallery has no layout of its own, and borrows the quest log's landscape.
constexpr auto backdropAtlas = "10441bg";

} // namespace

Gallery::Gallery() {
    // The backdrop goes in first, so its picture stays behind the body even though it arrives
    // later.
    add(backdrop_);
    add(body_);
    put(body_, skin("ribbon", 440, 72), 140, 20);
    put(body_,
        make<UITextField>(440, 60, "星牌传说 · 展厅",
                          TextFormat{.font = "biaotiziti*", .size = 38, .colour = 0xFFEEBF, .align = Side::middle}),
        140, 20);
    put(body_, skin("panel", 700, Page::HEIGHT + 70), 10, 180);
    put(body_, page_, 30, 208, "page");
    put(body_, tabs_, 12, 114, "tabs");
    // Nine pages share 700: 77.8 is rounded down to 77, and each tab is 73 wide with a gap of 4.
    const double pitch = std::floor(700.0 / std::size(pages));
    for (const auto& page : pages) put(tabs_, tab(page.label, pitch - 4), pitch * tabs_->count(), 0, page.name);
    // Listening starts once all tabs are in, so adding them can't build a page; the call below
    // does it once.
    tabs_->toggleGroup->addEventListener(scope(), "change", [this] { showPage(); });
    showPage();

    Assets::enqueueAtlas(std::string(backdropAtlas) + ":jpg");
    Assets::load(scope(), [this] {
        if (const auto atlas = Assets::getTextureAtlas(backdropAtlas))
            backdrop_->add(picture(atlas->texture(atlas->names().back()), Layers::SCENE_DESIGN_WIDTH));
    });
    Stage::get().addEventListener(scope(), "resize", [this] { fitStage(); });
    fitStage();
}

// Takes the old page away and makes the new one from scratch, so nothing that was set on a page is
// kept when the user comes back to it.
void Gallery::showPage() {
    page_->removeAll(true);
    page_->add(pages[tabs_->toggleGroup->selectedIndex()].make());
}

void Gallery::fitStage() {
    const double scale = Layers::screenScale();
    body_->scale(scale);
    // Half of the width that scaling frees goes to the left: a stage of 720 at scale 0.9 gives 36.
    // Rounding keeps the body on whole coordinates.
    body_->place(std::round(Stage::get().width() * (1 - scale) / 2),
                 std::round((Layers::screenHeight() - Layers::SCENE_DESIGN_HEIGHT) / 2));
}

} // namespace zizod::gallery
