/*
 * Builds two gallery pages of working controls, one for buttons and groups, one for bars, setters
 * and inputs. The helpers each add titled sections to a page and place controls in them by fixed
 * coordinates. On the button page, most taps and changes report through one shared Say callback,
 * which writes to a text line at the bottom. On the value page, the slider and the stepper drive
 * the bars and each other through their change events.
 */
#include "parts.h"

#include "base/text.h"
#include "controls/button_sprite.h"
#include "controls/display_group.h"
#include "controls/numeric_stepper.h"
#include "controls/progress_bar.h"
#include "controls/slider.h"
#include "controls/tap.h"
#include "controls/text_input.h"
#include "shell/assets.h"
#include "ui/red_dot.h"
#include "ui/toggle_group_sprite.h"

namespace zizod::gallery {

namespace {

using Say = std::function<void(std::string)>;

void addButtons(Page& page, const Say& say) {
    const auto plain = page.section("按钮：颜色表示含义", 96);
    const std::pair<const char*, const char*> kinds[] = {
        {"green", "升级"}, {"gold", "确定"}, {"blue", "返回"}, {"red", "解散"}};
    // The buttons start at 14, 176, 338 and 500. The states below use the same columns.
    for (int i = 0; const auto& [colour, label] : kinds)
        tap(put(plain, button(colour, label), 14 + 162 * i++, 18, colour), [say, text = label] { say(text); });

    const auto states = page.section("状态", 128);
    const auto price = put(states, button("gold", "50"), 14, 18);
    price->defaultIcon(picture("gem@60"));
    tap(price, [say] { say("50钻石"); });
    const auto grey = put(states, button("green", "未解锁"), 176, 18, "grey");
    // Grey is only a look: this button still answers a tap, unlike the disabled one beside it.
    grey->gray(true);
    tap(grey, [say] { say("灰色按钮仍会回应"); });
    const auto disabled = put(states, button("green", "已领取"), 338, 18, "disabled");
    disabled->isEnabled(false);
    // The listener is there to show that it stays silent: its message says that a disabled button
    // shouldn't answer, so seeing it means that isEnabled(false) had no effect.
    tap(disabled, [say] { say("禁用的按钮不该回应"); });
    const auto dotted = put(states, button("blue", "邮件"), 500, 18);
    redDot(dotted, true);
    // The listener takes a plain pointer, since a Ref to the button inside the button's own
    // listener would keep it alive. Other listeners here do the same under the name own.
    tap(dotted, [own = dotted.get()] { redDot(own, false); });
    for (int i = 0; const char* name : {"带图标", "灰色", "禁用", "红点"}) caption(states, name, 87 + 162 * i++, 88);
}

void addTabs(Page& page, const Say& say) {
    const auto tabs = put(page.section("单选组", 92), make<ToggleGroupSprite>(), 14, 18, "shelves");
    // The count is read before put adds the tab, so the tabs land at 0, 160, 320 and 480: 152 wide
    // with gaps of 8.
    for (const char* name : {"全部", "装备", "道具", "碎片"}) put(tabs, tab(name, 152), 160 * tabs->count(), 0);
    tabs->toggleGroup->addEventListener(tabs->scope(), "change", [say, group = tabs->toggleGroup.get()] {
        say(as<ZizodButton>(group->selectedItem())->label());
    });
}

void addChoices(Page& page, const Say& say) {
    const auto heroes = put(page.section("容器作按钮：点选或长按", 150), make<ToggleGroupSprite>(), 22, 20);
    for (int i = 0; i < 5; ++i) {
        const auto choice = make<ButtonSprite>();
        choice->add(heroTile(i, i + 2, 110));
        // The frame is 122 wide around a tile of 110, so it starts at -6 to stand out by 6 on each
        // side. With 126 from one hero to the next, 4 remain between frames.
        put(choice, skin("chosen", 122, 122), -6, -6, ButtonSprite::DEFAULT_SELECT_OBJECT_NAME);
        choice->longPressDuration(0.6);
        choice->addEventListener(choice->scope(), ButtonSprite::LONG_PRESS, [say] { say("长按"); });
        tap(choice, [say, i] { say("第" + std::to_string(i + 1) + "位英雄"); });
        put(heroes, choice, 126 * i, 0, "hero" + std::to_string(i));
    }
}

void addGroups(Page& page) {
    const auto area = page.section("点击切换", 146);
    std::vector<DisplayGroup::Set> sets;
    for (const char* name : {"coin@132", "gem@132", "lightning@132", "friendship@132"}) sets.push_back({picture(name)});
    const auto group = put(area, make<DisplayGroup>(sets), 66, 14, "sets");
    // The remainder wraps the choice round: with four sets, index 3 is followed by 0.
    tap(group, [own = group.get()] { own->select((own->currentIndex() + 1) % std::ssize(own->displays())); });

    const auto lock = [](const char* name) { return DisplayGroup::Set{picture(Assets::getTexture(name), 64)}; };
    put(area, make<ToggleDisplayGroup>(std::vector{lock("lock@60"), lock("open-lock@60")}), 298, 26);

    const auto flip = put(area, make<ToggleSwitch>(), 496, 34);
    flip->parts(skin("pill", 108, 48), skin("round", 56, 56));
    // Captions are centred at 110, 330 and 550. The lock, 64 wide at 298, has its middle at 330,
    // and the switch, 108 wide at 496, has its middle at 550.
    for (int i = 0; const char* name : {"状态组", "两态组", "开关"}) caption(area, name, 110 + 220 * i++, 106);
}

// Gives a bar its skins and a range up to 100, the same as the setters have, so one value suits
// them all. The background follows the shape: the default 420 by 32 takes "track", while a bar of
// 56 by 206 takes "field".
Ref<ProgressBar> dressed(Ref<ProgressBar> bar, Ref<DisplayObject> fill, double width = 420, double height = 32) {
    bar->backgroundSkin(skin(width > height ? "track" : "field", width, height));
    bar->fillSkin(fill);
    bar->insets(3, 3, 3, 3);
    bar->maximum(100);
    return bar;
}

Ref<TextInput> input(std::string prompt, double width, double height = 60) {
    const auto field = make<TextInput>();
    field->format({.size = 24, .colour = light, .bold = true});
    field->prompt(std::move(prompt));
    const auto lit = skin("rowOn", width, height);
    field->backgrounds(skin("field", width, height), skin("rowOff", width, height), lit);
    field->padding(16, 10, 16, 10);
    return field;
}

void addInputs(Page& page) {
    const auto area = page.section("输入框：输入法、光标、粘贴", 330);
    const auto name = put(area, input("请输入昵称", 400), 16, 18, "nickname");
    const auto count = put(area, words("0个字", 200, 22, quiet), 432, 30, "letters");
    name->addEventListener(name->scope(), "change", [count, own = name.get()] {
        // Counts characters, not bytes: two Chinese characters take six bytes in UTF-8 but are
        // shown as 2.
        count->text(std::to_string(decodeUtf8(own->text()).size()) + "个字");
    });
    // put returns the object it placed, so a setting can follow in the same statement.
    put(area, input("请输入密码", 400), 16, 92, "password")->password(true);
    put(area, input("已禁用", 212), 432, 92)->isEnabled(false);
    const auto letter = put(area, input("写点什么", 628, 146), 16, 166);
    letter->wordWrap(true);
    letter->text("公会公告：每晚八点集合挑战首领，伤害前三名可以优先挑选战利品。新成员记得先到酒馆喝一杯！");
}

} // namespace

Ref<DisplayObject> buttonPage() {
    const auto page = make<Page>();
    // The line is made first because the sections' callbacks write to it, but it is put on the
    // page last so that it stands below them.
    const auto said = words("点一下试试", Page::WIDTH, 26, light, Side::middle);
    const Say say = [said](std::string text) { said->text("刚才：" + text); };
    addButtons(*page, say);
    addTabs(*page, say);
    addChoices(*page, say);
    addGroups(*page);
    put(page->section("事件", 100), said, 0, 28, "said");
    return page;
}

Ref<DisplayObject> valuePage() {
    const auto page = make<Page>();
    const auto bars = page->section("进度条", 250);
    std::vector<Ref<ValueControl>> all;
    const std::pair<const char*, const char*> kinds[] = {{"hp", "生命"}, {"exp", "经验"}, {"energy", "能量"}};
    // Label and bar of a row share one value of i, which goes up only in the second put. Rows are
    // 58 apart, so the clipped bar further down is the fourth, at 22 + 3 * 58 = 196.
    for (int i = 0; const auto& [fill, name] : kinds) {
        put(bars, words(name, 80), 20, 20 + 58 * i);
        all.push_back(put(bars, dressed(make<ProgressBar>(), skin(fill, 0, 0)), 100, 22 + 58 * i++));
    }
    put(bars, words("裁剪", 80), 20, 194);
    const auto stars = make<Container>();
    // The last star starts at 384 and is 26 wide, so the row ends at 410 and fits the bar's 420
    // less its insets.
    for (int i = 0; i < 13; ++i) put(stars, picture(Assets::getTexture("round-star-gold@56"), 26), 32 * i, 0);
    all.push_back(put(bars, dressed(make<ClipProgressBar>(), stars), 100, 196));
    // The upright bar spans all four rows: from 22 it reaches 228, where the bar at 196 ends too.
    all.push_back(put(bars, dressed(make<ProgressBar>(), skin("tabOn", 0, 0), 56, 206), 564, 22));
    all.back()->vertical(true);

    const auto setters = page->section("滑块与步进器：上面的条会跟着变", 260);
    const auto slider = put(setters, make<Slider>(), 30, 48, "slider");
    slider->parts(skin("track", 600, 32), skin("round", 60, 60));
    const auto stepper = put(setters, make<NumericStepper>(), 160, 150, "stepper");
    const auto number = input("", 196, 62);
    number->format({.size = 28, .colour = emphasis, .bold = true, .align = Side::middle});
    stepper->parts(button("blue", "", 72), button("blue", "", 72), number);

    for (const auto& setter : std::vector<Ref<ValueControl>>{slider, stepper}) {
        setter->maximum(100);
        all.push_back(setter);
    }
    // This needs a loop of its own: each listener copies the list, so both setters must already be
    // in it. Listeners added in the loop above would have missed the setter that came later.
    for (const auto& setter : std::vector<Ref<ValueControl>>{slider, stepper})
        setter->addEventListener(page->scope(), "change", [all, own = setter.get()] {
            // The list also holds the setter that was moved, so its own value becomes whole as
            // well: 41.6 turns every control to 42.
            for (const auto& control : all) control->value(std::round(own->value()));
        });
    // Set after the listeners are in place, so that the change carries 65 to the stepper and the
    // bars.
    slider->value(65);
    addInputs(*page);
    return page;
}

} // namespace zizod::gallery
