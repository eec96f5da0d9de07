#include "display/stage.h"
#include "display/tween.h"
#include "display/ui_text_field.h"
#include "shell/gettext.h"
#include "shell/layers.h"
#include "shell/session.h"
#include "ui/builder/common_uis.h"
#include "ui/icon.h"
#include "ui/notice.h"
#include "ui/tip_win.h"

#include <algorithm>
#include <cmath>
#include <typeinfo>
#include <vector>

namespace zizod {
namespace {

constexpr double gatherSeconds = 0.3, riseSeconds = 0.4, readSeconds = 0.8, holdSeconds = 1.6, restsAbove = 180;
constexpr size_t mostTogether = 8;
/// A notice stands in the middle of the screen, and so far below it.
constexpr double noticeReaches = 75, leastMargin = 20;
constexpr double scaleAmongOthers = 0.8, lineHeight = 184; // In design units, without the glow round the icon.

/// All that has come of one kind.
struct Gain {
    Ref<PackUnitDto> unit;
    int64_t count;
};

struct Toasts {
    std::vector<Gain> waiting;
    Task serving;
};

Ref<UISprite> lineOf(const Gain& gain) {
    const auto line = as<UISprite>(CommonUIs::createUI("common.GoodsTip"));
    if (!line) return {};
    const auto icon = showIcon(line->child<Container>("iconPos"), gain.unit, {.number = false, .name = false});
    const std::string name = icon->control()->getTxt();
    if (const auto words = line->child<UITextField>("descTxt"))
        words->text(
            StringUtils::format("{0} {1}x{2}", gettext("获得"), name.empty() ? gain.unit->name : name, gain.count));
    return line;
}

Ref<Container> tableOf(const std::vector<Gain>& gains) {
    const auto table = make<Container>();
    for (const Gain& gain : gains) {
        const auto line = lineOf(gain);
        if (!line) continue;
        line->scale(gains.size() > 1 ? scaleAmongOthers : 1);
        line->y(table->count() * design(lineHeight) * scaleAmongOthers);
        table->add(line);
    }
    return table;
}

/// Above the bottom, but below a notice if there is room.
double restingPlace(double height) {
    const double bottom = Stage::get().height();
    return std::max(bottom - restsAbove - height, std::min(bottom / 2 + noticeReaches, bottom - leastMargin - height));
}

void serveNext() {
    Toasts& toasts = Session::get<Toasts>();
    if (toasts.waiting.empty()) return;
    const auto end = toasts.waiting.begin() + std::min(toasts.waiting.size(), mostTogether);
    const auto table = tableOf({toasts.waiting.begin(), end});
    toasts.waiting.erase(toasts.waiting.begin(), end);

    table->name("goodsTip");
    table->touchable(false);
    table->place(std::floor((Layers::SCENE_DESIGN_WIDTH - table->width()) / 2),
                 Stage::get().height() - table->height());
    Layers::topLayer()->add(table);
    tween(table->scope(), table, riseSeconds).yTo(restingPlace(table->height()));
    leaveAtTouch(table, riseSeconds + readSeconds);
    after(table->scope(), riseSeconds + holdSeconds, [shown = table.get()] { shown->dispose(); });
    toasts.serving = after(Session::scope(), riseSeconds + holdSeconds, serveNext);
}

} // namespace

void TipWin::goodsTween(const std::vector<Ref<PackUnitDto>>& units) {
    Toasts& toasts = Session::get<Toasts>();
    for (const auto& unit : units) {
        if (!unit) continue;
        const auto same = std::ranges::find_if(toasts.waiting, [&](const Gain& gain) {
            return gain.unit->staticId == unit->staticId && typeid(*gain.unit) == typeid(*unit);
        });
        same == toasts.waiting.end() ? toasts.waiting.push_back({unit, unit->count}) : void(same->count += unit->count);
    }
    if (!toasts.waiting.empty() && !toasts.serving.active())
        toasts.serving = after(Session::scope(), gatherSeconds, serveNext);
}

} // namespace zizod
