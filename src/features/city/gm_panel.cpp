/*
 * Sends typed commands to the server, one as it stands or a numbered series, and can write
 * debugging lines over the stage.
 */
#include "features/city/gm_panel.h"

#include "base/text.h"
#include "connector/actions/player_action.h"
#include "connector/ask.h"
#include "controls/tap.h"
#include "controls/tap_at_enter.h"
#include "controls/text_input.h"
#include "controls/zizod_button.h"
#include "display/stage.h"
#include "shell/params.h"
#include "ui/notice.h"

namespace zizod {

namespace {

void send(const std::string& command) {
    ask(PlayerAction::gmCmd(command), "请求指令").apply([] { FloatText::greenMessage("成功"); });
}

} // namespace

bool GMPanel::available() { return Params::isPC() && Params::isDev(); }

void GMPanel::open() {
    if (available()) openWindow<GMPanel>();
}

void GMPanel::build() {
    tap(view->okBtn, [this] { submit(); });
    tapAtEnter(view->inputTxt, view->okBtn);
    whenShown([this] { view->inputTxt->focused(true); });
}

void GMPanel::submit() {
    const std::string input = view->inputTxt->text();
    const auto pieces = split(input, '-');
    // Three pieces make a series: "add-100-3,5" sends "add 100 5", "add 101 5" and "add 102 5".
    // Anything with fewer goes out as typed.
    if (pieces.size() < 3) return send(input);

    auto series = split(pieces[2], ',');
    // Without a comma there is one piece only; this makes sure that `series[1]` exists.
    series.resize(2);
    const int64_t first = toWhole(pieces[1]);
    const int count = toWhole(series[0]), value = toWhole(series[1]);
    // Tested before the loop, so that too long a series is refused as a whole. A count of 0 or
    // below sends nothing.
    if (count > mostCommands) return red("一次最多发送{0}条指令", mostCommands);
    for (int i = 0; i < count; ++i) send(pieces[0] + " " + std::to_string(first + i) + " " + std::to_string(value));
}

// Finds its text field by name, so later calls add lines to the one that the first call made.
// Adding it again at the end brings it to the front.
void GMPanel::debug(const std::string& line) {
    constexpr auto overlayName = "debugText";
    Container& front = Stage::get().front();
    auto overlay = as<UITextField>(front.find(overlayName));
    if (!overlay) {
        overlay = make<UITextField>(400, 0, "", TextFormat{.size = 14, .colour = 0xFF0000});
        overlay->name(overlayName);
        overlay->autoSize(UITextField::down);
        overlay->touchable(false);
        overlay->place(50, 50);
    }
    overlay->text(overlay->text() + "\n" + line);
    front.add(overlay);
}

} // namespace zizod
