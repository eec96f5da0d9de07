/*
 * Shows a short message in the middle of the stage, one at a time. showMessage removes the
 * previous notice, has makePanel build and size the new one, then lets it grow, stay and dispose
 * of itself. The panel's name on the stage is the only record of it, and the other functions find
 * it by that name.
 */
#include "ui/notice.h"

#include "display/stage.h"
#include "display/tween.h"
#include "display/ui_text_field.h"
#include "platform/loop.h"
#include "shell/session.h"
#include "ui/builder/common_uis.h"

#include <algorithm>
#include <cmath>

namespace zizod {
namespace {

constexpr auto noticeName = "floatText";
constexpr double growSeconds = 0.25, holdSeconds = 2, widestLine = 400;

void write(UITextField& label, const std::string& text, uint32_t colour) {
    TextFormat format = label.format();
    format.bold = true;
    format.colour = colour;
    // Not a glow: that would draw the whole of a server's text into a texture, however long it is.
    format.outline = 1;
    format.outlineColour = 0x000000;
    label.format(format);
    label.autoScale(false);
    label.text(text);
}

void fitToText(UITextField& label, DisplayObject& ground) {
    // The label is widened first so that the text is measured with room to spare. A text 120 wide
    // gives a ground of 300 and a label of 135; from 400 on they stay at 580 and 415. The height
    // is measured after that, since the final width decides the line breaks.
    label.width(widestLine + 50);
    const double width = std::min(label.textBounds().width, widestLine);
    ground.width(width + 180);
    label.width(width + 15);
    const double height = label.textBounds().height;
    if (height <= label.height()) return;
    ground.height(height + 85);
    label.height(height + 15);
}

/// Before the common layouts are there, the words stand on the stage by themselves.
Ref<Container> makePanel(const std::string& text, uint32_t colour) {
    auto panel = as<Container>(CommonUIs::createUI("NoticePanel"));
    if (!panel) panel = make<Container>();
    auto label = as<UITextField>(panel->find("lbl_des"));
    if (!label) {
        label = make<UITextField>(widestLine, 120, "", TextFormat{.size = 26, .align = Side::middle});
        label->name("lbl_des");
        panel->add(label);
    }
    write(*label, text, colour);
    if (const auto ground = panel->find("mc_bg")) fitToText(*label, *ground);
    return panel;
}

} // namespace

void FloatText::showMessage(const std::string& text, uint32_t colour) {
    // An empty text leaves the notice that is up in place.
    if (text.empty()) return;
    Stage& stage = Stage::get();
    stage.remove(stage.find(noticeName), true);
    const auto panel = makePanel(text, colour);
    panel->name(noticeName);
    panel->touchable(false);
    panel->alignPivot();
    panel->place(std::floor(stage.width() / 2), std::floor(stage.height() / 2));
    panel->scale(0.5);
    panel->alpha(0);
    stage.add(panel);
    tween(panel->scope(), panel, growSeconds, Ease::easeOut).scaleTo(1, 1).fadeTo(1);
    // Runs after 2.25 seconds. The timer belongs to the panel's own scope, so the bare pointer
    // suffices, and the callback doesn't keep the panel alive.
    after(panel->scope(), growSeconds + holdSeconds, [shown = panel.get()] { shown->dispose(); });
}

// Runs `step` at once if no notice is up. Otherwise it asks again on the loop after each notice
// ends, until none is found.
void whenNoticeIsGone(const Callback<>& step) {
    const auto notice = Stage::get().find(noticeName);
    if (!notice) return step();
    // Another one may have taken its place.
    notice->scope().atEnd([step] { Loop::get().after(Session::scope(), Ms(0), [step] { whenNoticeIsGone(step); }); });
}

std::string FloatText::shownText() {
    const auto panel = as<Container>(Stage::get().find(noticeName));
    // The label can be looked up by name because makePanel adds one when the layout brings none.
    return panel ? as<UITextField>(panel->find("lbl_des"))->text() : "";
}

} // namespace zizod
