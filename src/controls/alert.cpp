/*
 * Lays out a message box once, in its constructor, from top to bottom: title, message with icon,
 * buttons. The buttons are made first because their height decides how much room the message gets;
 * text beyond that scrolls. Each button, and the leaving key for the last one, ends in `choose`,
 * which takes the box down and reports the index.
 */
#include "controls/alert.h"

#include "controls/scroll_box.h"
#include "controls/theme.h"
#include "controls/way_out.h"

#include <algorithm>
#include <cmath>

namespace zizod {

namespace {

constexpr double boxWidth = 500, mostHeight = 500, padding = 50, bottomPadding = 20;
constexpr double titleTop = 22, buttonGap = 50, buttonPadding = 30, iconGap = 16;

/// A field as high as its text needs.
Ref<UITextField> paragraph(const std::string& text, const TextFormat& format, double width) {
    const auto field = make<UITextField>(width, format.size, text, format);
    field->autoScale(false);
    field->wordWrap(true);
    field->autoSize(UITextField::down);
    return field;
}

} // namespace

Alert::Alert(std::string text, std::string title, std::vector<Button> buttons, Ref<DisplayObject> icon)
    : items_(std::move(buttons)) {
    const auto background = Theme::skin(Theme::get().alertBackground);
    add(background);
    const auto row = makeButtons();
    // `foot` is all that lies below the message. With buttons 60 high it is 30 + 60 + 30 + 20 =
    // 140, so without a title (`top` is 50) the text may take 500 - 50 - 140 = 310 before it
    // scrolls.
    const double top = addTitle(title), foot = buttonPadding + row->height() + buttonPadding + bottomPadding;
    const double bottom = addMessage(text, icon, top, mostHeight - top - foot);
    row->place(std::round((boxWidth - row->width()) / 2), bottom + buttonPadding);
    add(row);
    size(boxWidth, std::ceil(bottom + foot));
    stretchSkin(background, ownBounds());
    popIn_.start(scope(), [this] { changed(); });
}

// Returns where the message starts: 50 without a title, or 22 + 40 + 16 = 78 under a title 40
// high.
double Alert::addTitle(const std::string& title) {
    if (title.empty()) return padding;
    const auto field = paragraph(title, Theme::get().alertTitle, boxWidth - 2 * padding);
    field->place(padding, titleTop);
    add(field);
    return std::round(titleTop + field->height() + iconGap);
}

double Alert::addMessage(const std::string& text, Ref<DisplayObject> icon, double top, double room) {
    const Point iconSize = extentOf(icon);
    // An icon 64 wide moves the text to 50 + 64 + 16 = 130 and leaves it 320; without one it
    // starts at 50 and has 400.
    const double left = padding + (icon ? iconSize.x + iconGap : 0), width = boxWidth - padding - left;
    const auto field = paragraph(text, Theme::get().alertText, width);
    field->name("message");
    // Only the text is held to `room`. An icon higher than that makes the whole box higher than
    // `mostHeight`.
    const double textHeight = std::min(field->height(), room), height = std::ceil(std::max(textHeight, iconSize.y));

    const auto box = make<ScrollBox>();
    box->content().add(field);
    box->bars(Bars::always);
    // Wider than the text wraps, which leaves a strip on the right that wrapped lines don't enter.
    box->size(width + iconGap, textHeight);
    box->place(left, std::round(top + (height - textHeight) / 2));
    add(box);
    add(icon);
    centreAt(icon, {padding + iconSize.x / 2, top + height / 2});
    return top + height;
}

Ref<Container> Alert::makeButtons() {
    const auto row = make<Container>();
    const int count = static_cast<int>(items_.size());
    // Three buttons only fit when they stand closer and are narrower.
    const double gap = count > 2 ? buttonGap / 5 : buttonGap;
    double x = 0;
    for (int index = 0; index < count; ++index) {
        const auto button = Theme::get().button(index > 0 && index == count - 1);
        button->name("button" + std::to_string(index));
        button->label(items_[index].label);
        if (items_[index].defaultIcon) button->defaultIcon(items_[index].defaultIcon);
        // The widest that lets all buttons and their gaps fit into 440: two get (440 + 50) / 2 -
        // 50 = 195 each, three get (440 + 10) / 3 - 10 = 140.
        button->width(std::min(button->width(), (boxWidth - 2 * buttonPadding + gap) / count - gap));
        button->place(x, 0);
        button->addEventListener(scope(), "triggered", [this, index] { choose(index); });
        if (index == count - 1) keysLeaveBy(button, [this, index] { choose(index); });
        row->add(button);
        x += button->width() + gap;
    }
    return row;
}

// Listeners find the box already off the stage but not yet disposed, so they can still read
// `buttons()` with the index.
void Alert::choose(int index) {
    removeFromParent();
    dispatchEventWith("close", false, index);
    dispose();
}

} // namespace zizod
