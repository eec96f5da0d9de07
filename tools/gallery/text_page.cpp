/*
 * Shows what text fields can do: sizes and fonts, alignment and shrinking, colour markup, and
 * filters. Each function adds one section, and textPage calls them in the order they stand on the
 * page.
 */
#include "parts.h"

namespace zizod::gallery {

namespace {

void addFonts(Page& page) {
    const auto area = page.section("字号与字体", 250);
    double x = 18;
    for (const double size : {18, 22, 26, 32, 40}) {
        // Larger sizes start higher, so that the point 0.8 of the size below the top is at 46 for
        // all: 18 starts at 31.6 and 40 at 14.
        put(area, words("星牌" + std::to_string(static_cast<int>(size)), 170, size), x, 46 - size * 0.8);
        x += size * 4.6;
    }
    // Goes round words(), which has no way to pass a font or an outline.
    const auto line = [&](const char* text, TextFormat format, double y) {
        put(area, make<UITextField>(624, 54, text, format), 18, y);
    };
    line("标题字体：星牌传说", {.font = "biaotiziti*", .size = 40, .colour = emphasis}, 80);
    line("按钮字体：开始战斗 0123456789", {.font = "anniuziti*", .size = 28, .colour = light}, 136);
    line("带描边的系统字体：Victory 胜利",
         {.size = 28, .colour = light, .bold = true, .outline = 3, .outlineColour = 0x9C1830}, 186);
}

void addBoxes(Page& page) {
    const auto area = page.section("对齐与缩小", 200);
    for (int i = 0; const Side side : {Side::start, Side::middle, Side::end}) {
        const double x = 16 + 212 * i;
        put(area, skin("row", 204, 100), x, 14);
        const auto aligned = put(area, words(std::array{"左上", "居中", "右下"}[i], 180, 22, light, side), x + 12, 22);
        // The usual height of a single line would leave the vertical alignment no room to show.
        aligned->height(80);
        aligned->vAlign(side);

        put(area, skin("plate", 204, 58), x, 126);
        // `i` moves on here, so whatever else needs it must come before. At size 26 a Chinese
        // character is about 26 wide, so the three texts want some 78, 208 and 234 of the 180
        // units, and the last two have to shrink.
        const char* text = std::array{"放得下", "有点放不下的名字", "实在是放不下的名字"}[i++];
        put(area, words(text, 180, 26, light, Side::middle), x + 12, 131)->autoScale(true);
    }
}

void addMarkup(Page& page) {
    const auto area = page.section("换行与颜色标记", 220);
    put(area, skin("paper", 632, 196), 14, 14);
    const auto story = put(area, words("", 580, 22, 0x4A2C10), 40, 26, "story");
    story->height(166);
    story->isHtmlText(true);
    // One colour is nested in another, so the outer one has to return after the inner ends.
    story->text(
        "<font color='#9C1830'>晨曦女王</font>对敌方全体造成<font color='#14703A'>180%</font>的伤害，并有"
        "<font color='#1C489C'>三成机会使其<font color='#7D4FB0'>眩晕</font>一回合</font>。标点不会落在行首。<br>"
        "Latin words wrap between them, never inside.");
}

void addEffects(Page& page) {
    const auto area = page.section("文字特效", 140);
    const std::pair<const char*, Ref<Filter>> effects[] = {{"发光", Filter::glow(0xFF8A2B, 1, 12, 2.5)},
                                                           {"投影", Filter::shadow(6, radians(45), 0x7D4FB0, 1, 3)},
                                                           {"模糊", Filter::blur(5, 5)}};
    for (int i = 0; const auto& [name, filter] : effects)
        put(area, words(name, 220, 56, light, Side::middle), 220 * i++, 24)->textFilters({filter});
}

} // namespace

Ref<DisplayObject> textPage() {
    // The four sections add up to 1002 of the 1010 units, so there is no room for a fifth.
    const auto page = make<Page>();
    addFonts(*page);
    addBoxes(*page);
    addMarkup(*page);
    addEffects(*page);
    return page;
}

} // namespace zizod::gallery
