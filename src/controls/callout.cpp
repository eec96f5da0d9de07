#include "controls/callout.h"

#include "controls/popup_manager.h"
#include "controls/theme.h"
#include "display/stage.h"
#include "platform/keyboard.h"
#include "platform/loop.h"

#include <algorithm>
#include <cmath>

namespace zizod {

namespace {

constexpr double padding = 8, stageMargin = 16;
/// An arrow reaches so far into the bubble that it covers the rim.
constexpr double arrowOverlap = 3;

/// Keeps something of a size between two ends; what is too large begins at the first.
double between(double wanted, double size, double first, double last) {
    return std::max(first, std::min(wanted, last - size));
}

}

Callout::Callout() {
    const Theme& theme = Theme::get();
    backgroundSkin(Theme::skin(theme.calloutBackground));
    if (!theme.calloutArrow) return;
    for (const Edge edge : {top, right, bottom, left}) arrowSkin(edge, theme.calloutArrow(edge));
}

Ref<Callout> Callout::show(Ref<DisplayObject> content, Ref<DisplayObject> origin, From from) {
    const auto callout = make<Callout>();
    callout->replacePart(callout->content, content, callout->count());
    const Ref<Stage> stage = &Stage::get();
    callout->standBeside(origin && origin->onStage() ? origin->bounds(stage) : Rect{}, from);
    callout->validate();
    if (PopupManager::current)
        PopupManager::current->addPopUp(callout, false, false);
    else
        stage->add(callout);
    callout->watchForDismissal();
    if (origin) origin->addEventListener(callout->watching, "removedFromStage", [self = callout.get()] { self->close(); });
    return callout;
}

void Callout::close(bool dispose) {
    if (!parent()) return;
    watching.renew();
    if (auto* popups = PopupManager::current; popups && popups->isPopUp(this)) popups->removePopUp(this);
    removeFromParent();
    dispatchEventWith("close");
    if (dispose) this->dispose();
}

void Callout::backgroundSkin(Ref<DisplayObject> skin) { replacePart(background, skin, 0); }

void Callout::arrowSkin(Edge edge, Ref<DisplayObject> skin) { replacePart(arrows[edge], skin, 1); }

void Callout::standBeside(Rect origin, From from) {
    const Rect room = Stage::get().ownBounds().grown(-stageMargin, -stageMargin);
    const Point size = naturalSize();
    const auto reach = [this](Edge edge) {
        const Point arrow = extentOf(arrows[edge]);
        return std::max(0.0, (edge == top || edge == bottom ? arrow.y : arrow.x) - arrowOverlap);
    };
    aim = {origin.x + origin.width / 2, origin.y + origin.height / 2};
    const Point centred{aim.x - size.x / 2, aim.y - size.y / 2};
    struct Place {
        Edge arrow;
        Point at;
        double spare;
    };
    const double below = origin.bottom() + reach(top), above = origin.y - reach(bottom) - size.y;
    const double after = origin.right() + reach(left), before = origin.x - reach(right) - size.x;
    const Place all[] = {{top, {centred.x, below}, room.bottom() - below - size.y},
                         {bottom, {centred.x, above}, above - room.y},
                         {left, {after, centred.y}, room.right() - after - size.x},
                         {right, {before, centred.y}, before - room.x}};
    // The first that fits, else the one that lacks least.
    const auto places = std::span(all).subspan(from == sideways ? 2 : 0);
    const Place best = std::ranges::max(places, {}, [](const Place& place) { return std::min(place.spare, 0.0); });

    arrowEdge = best.arrow;
    place(std::round(between(best.at.x, size.x, room.x, room.right())),
          std::round(between(best.at.y, size.y, room.y, room.bottom())));
    aim = {aim.x - x(), aim.y - y()};
    invalidate();
}

void Callout::watchForDismissal() {
    addEventListener(watching, "removedFromStage", [this] { watching.renew(); });
    Keyboard::get().addEventListener(watching, "key", [this](KeyEvent& key) {
        if (key.key != keys::escape && key.key != keys::back) return;
        key.handled = true;
        close();
    });
    // Not before the next turn: the touch that has opened it is still on its way up to the stage.
    Loop::get().after(watching, Ms(0), [this] {
        Stage::get().addEventListener(watching, "touch", [this](TouchEvent& touch) {
            if (touch.phase == Phase::began) touchSeen = true;
            const bool counts = touch.phase == Phase::began || (touch.phase == Phase::ended && touchSeen);
            if (counts && !touch.over(this)) close();
        });
    });
}

void Callout::layout() {
    stretchSkin(background, ownBounds());
    centreAt(content, {width() / 2, height() / 2});
    for (const Edge edge : {top, right, bottom, left})
        if (arrows[edge]) arrows[edge]->visible(edge == arrowEdge);
    if (!arrowEdge) return;

    const Point size = extentOf(arrows[*arrowEdge]);
    Point at{between(aim.x - size.x / 2, size.x, padding, width() - padding),
             between(aim.y - size.y / 2, size.y, padding, height() - padding)};
    switch (*arrowEdge) {
    case top: at.y = arrowOverlap - size.y; break;
    case right: at.x = width() - arrowOverlap; break;
    case bottom: at.y = height() - arrowOverlap; break;
    case left: at.x = arrowOverlap - size.x; break;
    }
    centreAt(arrows[*arrowEdge], {at.x + size.x / 2, at.y + size.y / 2});
}

Point Callout::naturalSize() const {
    if (!content) return extentOf(background);
    const Point size = extentOf(content);
    return {size.x + 2 * padding, size.y + 2 * padding};
}

}
