/*
 * Shows goods that were gained as toasts rising from the bottom of the stage. goodsTween puts the
 * units into a queue kept in the session, and a repeating task takes one from it at each tick. The
 * task cancels itself when it finds the queue empty, and the next goodsTween starts it anew.
 */
#include "display/stage.h"
#include "display/tween.h"
#include "display/ui_text_field.h"
#include "shell/gettext.h"
#include "shell/layers.h"
#include "shell/session.h"
#include "ui/builder/common_uis.h"
#include "ui/icon.h"
#include "ui/tip_win.h"

#include <cmath>
#include <deque>

namespace zizod {
namespace {

constexpr double toastInterval = 0.8, riseSeconds = 0.5, holdSeconds = 0.5, riseTo = 300;
/// What comes on top of that would still rise long after the player has gone elsewhere.
constexpr size_t mostWaiting = 40;

struct Toasts {
    std::deque<Ref<PackUnitDto>> waiting;
    Task serving;
};

void showToast(const Ref<PackUnitDto>& unit) {
    const auto toast = as<UISprite>(CommonUIs::createUI("common.GoodsTip"));
    if (!toast) return;
    const auto icon = showIcon(toast->child<Container>("iconPos"), unit, {.name = false});
    const std::string name = icon->control()->getTxt();
    // The text comes from the icon even though its name is hidden there; the unit's own name steps
    // in when that is empty.
    if (const auto words = toast->child<UITextField>("descTxt"))
        words->text(StringUtils::format("{0} {1}x{2}", gettext("获得"), name.empty() ? unit->name : name, unit->count));

    const double bottom = Stage::get().height();
    toast->name("goodsTip");
    toast->touchable(false);
    toast->place(std::floor((Layers::SCENE_DESIGN_WIDTH - toast->width()) / 2), bottom - toast->height());
    Layers::topLayer()->add(toast);
    // The toast starts with its lower edge on the stage's bottom and ends with its upper edge 300
    // above it: at y = 980 on a stage 1280 high.
    tween(toast->scope(), toast, riseSeconds).yTo(bottom - riseTo);
    after(toast->scope(), riseSeconds + holdSeconds, [shown = toast.get()] { shown->dispose(); });
}

void serveNext() {
    Toasts& toasts = Session::get<Toasts>();
    if (toasts.waiting.empty()) return toasts.serving.cancel();
    const auto unit = toasts.waiting.front();
    toasts.waiting.pop_front();
    // A null unit uses up its tick without a toast.
    if (unit) showToast(unit);
}

} // namespace

void TipWin::goodsTween(const std::vector<Ref<PackUnitDto>>& units) {
    if (units.empty()) return;
    Toasts& toasts = Session::get<Toasts>();
    toasts.waiting.insert(toasts.waiting.end(), units.begin(), units.end());
    // Cuts from the back, so the oldest stay: 35 waiting and 10 new ones lose the last 5.
    if (toasts.waiting.size() > mostWaiting) toasts.waiting.resize(mostWaiting);
    if (!toasts.serving.active()) toasts.serving = every(Session::scope(), toastInterval, serveNext);
}

} // namespace zizod
