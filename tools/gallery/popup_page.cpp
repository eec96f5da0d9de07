/*
 * Shows message boxes, popups, floating notices and callouts, each behind something to tap. The
 * first three groups are tables of Openers that addOpeners turns into rows of buttons. The
 * callouts have a grid of items instead, because a callout needs the object it points at.
 */
#include "parts.h"

#include "controls/callout.h"
#include "controls/tap.h"
#include "shell/assets.h"
#include "ui/notice.h"
#include "ui/popups.h"
#include "ui/tip_win.h"

namespace zizod::gallery {

namespace {

// `open` is a plain function pointer, so the lambdas in the tables can't capture anything.
struct Opener {
    const char *name, *colour, *label;
    void (*open)();
};

// What comes later lies on top: the ribbon overlaps the panel's upper edge, and the glow stays
// behind the hero. Each x centres its piece in 520, as (520 - 340) / 2 = 90 does for the ribbon.
Ref<Container> smallWindow(const std::string& text) {
    const auto window = make<Container>();
    put(window, skin("panel", 520, 400), 0, 26);
    put(window, skin("ribbon", 340, 66), 90, 0);
    put(window, words("新的英雄", 520, 32, light, Side::middle), 0, 2);
    put(window, skin("glow", 300, 300), 110, 60);
    put(window, heroTile(3, 6, 160), 180, 120);
    put(window, words(text, 520, 24, quiet, Side::middle), 0, 330);
    return window;
}

void addOpeners(Page& page, std::string heading, std::vector<Opener> openers) {
    // Dividing by 3.0 lets ceil count a row that is partly filled: five openers make two rows and
    // a height of 190. Whole numbers would give one.
    const auto area = page.section(std::move(heading), 26 + 82 * std::ceil(openers.size() / 3.0));
    for (int i = 0; const Opener& opener : openers) {
        // Opener 4 lands in column 1 of row 1, at 232 and 106. The third column ends at 642 of the
        // page's 660.
        tap(put(area, button(opener.colour, opener.label, 196), 18 + 214 * (i % 3), 24 + 82 * (i / 3), opener.name),
            opener.open);
        ++i;
    }
}

void showLongMessage() {
    std::string text;
    for (int rule = 1; rule <= 12; ++rule) text += "第" + std::to_string(rule) + "条：长消息可以拖动。\n";
    TipWin::show(text, "规则", {{"知道了"}});
}

void addCallouts(Page& page) {
    const auto area = page.section("气泡：点任意一件物品", 380);
    for (int i = 0; i < 15; ++i) {
        const auto item =
            put(area, make<Container>(), 22 + 129 * (i % 5), 22 + 118 * (i / 5), "item" + std::to_string(i));
        item->add(skin("slot" + std::to_string(i % 6), 100, 100));
        // Leaves out 43013: item 11 shows 43012, and item 12 shows 43014.
        put(item, picture(Assets::getIconPath(43001 + i + (i >= 12)), 80), 10, 10);
        // The middle row, items 5 to 9, allows its callouts only at the sides. That is settled now
        // and copied, since `i` moves on.
        tap(item, [sideways = i / 5 == 1](DisplayObject& origin) {
            const auto tip = words(sideways ? "这一行的气泡\n只出现在左右两侧" : "气泡会自己寻找\n放得下的那一侧", 250,
                                   22, light, Side::middle);
            // words() makes the field one line high, and this text has two.
            tip->height(84);
            Callout::show(tip, &origin, sideways ? Callout::sideways : Callout::any);
        });
    }
}

} // namespace

Ref<DisplayObject> popupPage() {
    const auto page = make<Page>();
    addOpeners(
        *page, "消息框",
        {
            {"alert", "gold", "提示", [] { TipWin::alert("背包已满，请先整理。"); }},
            {"confirm", "gold", "确认",
             [] {
                 TipWin::confirm(
                     "钻石不足，是否进行充值？", [] { green("选了确定"); }, [] { red("选了取消"); });
             }},
            {"price", "gold", "带价格", [] { TipWin::confirmWithPoint("消费50钻石购买1次挑战次数", 50); }},
            {"three", "gold", "三个按钮",
             [] {
                 TipWin::show("霜语邀请你加入队伍。", "邀请", {{"接受"}, {"稍后"}, {"拒绝"}}, heroTile(5, 4, 90));
             }},
            {"long", "gold", "长消息", showLongMessage},
        });
    addOpeners(*page, "弹窗",
               {
                   {"outside", "blue", "点外面关闭",
                    [] { Popups::instance().addPopUpTouchClose(smallWindow("点击窗口外面关闭")); }},
                   {"timed", "blue", "自动关闭",
                    [] { Popups::instance().addPopUpTimeoutClose(3000, smallWindow("三秒后自动关闭")); }},
               });
    addOpeners(*page, "浮动文字",
               {
                   {"success", "green", "成功", [] { green("购买成功"); }},
                   {"refusal", "red", "拒绝", [] { red("{0}级开启", 20); }},
               });
    addCallouts(*page);
    return page;
}

} // namespace zizod::gallery
