/*
 * Builds the launcher's small dialogs and its loading screen from ready-made views, each in a
 * `ModalWin` layer. Buttons are wired by `closeWith`, which disposes of the layer before the step
 * runs, so a step can open the next dialog with the old one gone. The loading screen's status line
 * is held only weakly, and a status that comes after the screen has closed is dropped.
 */
#include "launcher/windows/dialogs.h"

#include "base/math_util.h"
#include "controls/tap.h"
#include "controls/way_out.h"
#include "platform/app.h"
#include "shell/gettext.h"
#include "views/uilauncher.h"

namespace zizod::launcher {
namespace {

constexpr auto LOADING = "Loading";
constexpr std::array HINTS = {"英雄主动技能需要消耗能量值，放牌与受到攻击都能恢复能量值",
                              "摆出指定牌型，能触发英雄牌型技能",
                              "S级（橙色）英雄，天生自带两个牌型技能",
                              "装备附魔，能极大程度增加装备属性",
                              "时装属性可以叠加，时装属性可以叠加，时装属性可以叠加（重要事情说三遍）",
                              "先手值决定战斗双方谁先出手（首个回合），捐赠美食可以提高英雄先手值！",
                              "首充必送A级（紫色）英雄---女武神"};

Weak<UITextField> statusLine;

/// `connect` is `tap`, or `wayOut` for the button that the keys stand for.
void closeWith(const Ref<ZizodButton>& button, void (*connect)(Ref<DisplayObject>, Step<DisplayObject>),
               const std::string& label, ModalWin& layer, std::function<void()> step) {
    if (!label.empty()) button->label(label);
    connect(button, [&layer, step = std::move(step)] {
        layer.dispose();
        if (step) step();
    });
}

// The upper bound is the last index, 6 for the seven hints, so that rounding can't lead past the
// end of the array.
const char* randomHint() { return HINTS[std::lround(MathUtil::intervalRandom(0, HINTS.size() - 1))]; }

} // namespace

Ref<ModalWin> alert(const std::string& content, std::function<void()> step, const std::string& okLabel) {
    const auto view = make<UIlauncher_L_OriginAlert>();
    const auto layer = ModalWin::open("Alert", view);
    view->message->autoScale(true);
    view->message->text(content);
    closeWith(view->okBtn, wayOut, okLabel, *layer, std::move(step));
    return layer;
}

void alert(Scope& owner, const std::string& content, std::function<void()> step, const std::string& okLabel) {
    alert(content, std::move(step), okLabel)->closeAtEnd(owner);
}

Ref<ModalWin> confirm(const std::string& content, std::function<void()> ok, std::function<void()> cancel,
                      const std::string& okLabel, const std::string& cancelLabel) {
    const auto view = make<UIlauncher_L_OriginConfirm>();
    const auto layer = ModalWin::open("Confirm", view);
    view->message->text(content);
    // Each button closes the dialog and runs its own step; with an empty `cancel`, the second one
    // merely closes it.
    closeWith(view->okBtn, tap, okLabel, *layer, std::move(ok));
    closeWith(view->cancelBtn, tap, cancelLabel, *layer, std::move(cancel));
    // The keys leave it unanswered, since a "no" may end the program.
    keysLeaveBy(view->cancelBtn, [layer = layer.get()] { layer->dispose(); });
    return layer;
}

void loading(const std::string& tip) {
    // An earlier loading screen goes first, so that calls in a row don't pile up layers of the
    // same name.
    clearLoading();
    const auto view = make<UIlauncher_L_ImageTips>();
    const auto layer = ModalWin::open(LOADING, view);
    // Opaque, unlike the 0.72 of other dialogs, so that nothing behind it shows through.
    layer->bg->alpha(1);
    coverKeys(layer); // The game below would ask unseen whether to quit.
    view->decTxt->text(gettext(randomHint()));
    // Has to be set before `showStatus`, which writes `tip` through it.
    statusLine = view->tipTxt;
    showStatus(tip);
}

void showStatus(const std::string& tip) {
    if (const auto line = statusLine.lock()) line->text(tip);
}

void clearLoading() { ModalWin::close(LOADING); }

void exitApp() { App::get().close(); }

} // namespace zizod::launcher
