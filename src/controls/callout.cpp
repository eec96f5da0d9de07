/*
 * Shows a bubble next to an object and closes it on a touch outside, a key, or the object's
 * leaving the stage. `show` puts the content in first, since `standBeside` needs its size to pick
 * a side; that sets `arrowEdge_` and `aim_`, from which `layout` places the arrow. All listeners
 * that can dismiss it hang on `watching_`, and renewing that scope ends them together.
 */
#include "controls/callout.h"

#include "controls/parts.h"
#include "controls/popup_manager.h"
#include "controls/theme.h"
#include "controls/way_out.h"
#include "display/stage.h"
#include "platform/keyboard.h"
#include "platform/loop.h"

#include <algorithm>
#include <cmath>
#include <span>

namespace zizod {

namespace {

constexpr double bubblePadding = 8, stageMargin = 16;
/// An arrow reaches so far into the bubble that it covers the rim; further at the bottom, where the shadow lies.
constexpr double arrowOverlap = 3, shadowDepth = 3.5;

/// Keeps something of a size between two ends; what is too large begins at the first.
double between(double wanted, double size, double first, double last) {
    // Keeping 30 units between 0 and 100, a wish for 90 gives 70 and one for -5 gives 0.
    return std::max(first, std::min(wanted, last - size));
}

} // namespace

Callout::Callout() {
    const Theme& theme = Theme::get();
    backgroundSkin(Theme::skin(theme.calloutBackground));
    if (!theme.calloutArrow) return;
    for (const Edge edge : {top, right, bottom, left}) arrowSkin(edge, theme.calloutArrow(edge));
}

Ref<Callout> Callout::show(Ref<DisplayObject> content, Ref<DisplayObject> origin, From from) {
    const auto callout = make<Callout>();
    callout->replacePart(callout->content_, content, callout->count());
    const Ref<Stage> stage = &Stage::get();
    // An origin that is missing or off the stage counts as an empty rectangle at the stage's
    // corner, and the bubble is then fitted in from there.
    callout->standBeside(origin && origin->onStage() ? origin->bounds(stage) : Rect{}, from);
    callout->validate();
    if (PopupManager::current)
        PopupManager::current->addPopUp(callout, false, false);
    else
        stage->add(callout);
    callout->watchForDismissal();
    if (origin)
        origin->addEventListener(callout->watching_, "removedFromStage", [self = callout.get()] { self->close(); });
    return callout;
}

void Callout::close(bool dispose) {
    // Without a parent it is closed already, so a second call posts nothing.
    if (!parent()) return;
    // Comes before the removal, which could otherwise set off the listeners that call `close`
    // again.
    watching_.renew();
    if (auto* popups = PopupManager::current; popups && popups->isPopUp(this)) popups->removePopUp(this);
    removeFromParent();
    dispatchEventWith("close");
    if (dispose) this->dispose();
}

void Callout::backgroundSkin(Ref<DisplayObject> skin) { replacePart(background_, skin, 0); }

// Index 1 puts arrows just above the background, whose rim they cover, and below the content.
void Callout::arrowSkin(Edge edge, Ref<DisplayObject> skin) { replacePart(arrows_[edge], skin, 1); }

void Callout::standBeside(Rect origin, From from) {
    const Rect room = Stage::get().ownBounds().grown(-stageMargin, -stageMargin);
    const Point size = naturalSize();
    // How far an arrow sticks out of the bubble. One 13 high reaches 10, so under an origin that
    // ends at 100 the bubble starts at 110. Without an arrow it is 0, not negative.
    const auto reach = [this](Edge edge) {
        const Point arrow = extentOf(arrows_[edge]);
        return std::max(0.0, (edge == top || edge == bottom ? arrow.y : arrow.x) - arrowOverlap);
    };
    aim_ = middleOf(origin);
    const Point centred{aim_.x - size.x / 2, aim_.y - size.y / 2};
    struct Place {
        Edge arrow;
        Point at;
        double spare;
    };
    // Each candidate is named after the bubble's edge that carries the arrow, so a bubble below
    // the origin has it on top. `spare` is the room left over in that direction and is negative
    // where it doesn't fit.
    const double below = origin.bottom() + reach(top), above = origin.y - reach(bottom) - size.y;
    const double after = origin.right() + reach(left), before = origin.x - reach(right) - size.x;
    const Place all[] = {{top, {centred.x, below}, room.bottom() - below - size.y},
                         {bottom, {centred.x, above}, above - room.y},
                         {left, {after, centred.y}, room.right() - after - size.x},
                         {right, {before, centred.y}, before - room.x}};
    // The first that fits, else the one that lacks least.
    const auto places = std::span(all).subspan(from == sideways ? 2 : 0);
    // Cutting off at 0 makes all places that fit equal, and `max` returns the first of equals, so
    // the order of the list decides. If none fits, -20 wins over -50.
    const Place best = std::ranges::max(places, {}, [](const Place& place) { return std::min(place.spare, 0.0); });

    arrowEdge_ = best.arrow;
    place(std::round(between(best.at.x, size.x, room.x, room.right())),
          std::round(between(best.at.y, size.y, room.y, room.bottom())));
    // From the stage's units to the bubble's own, which `layout` uses. The bubble may have been
    // pushed in from the edge, so this has to follow `place`.
    aim_ = {aim_.x - x(), aim_.y - y()};
    invalidate();
}

void Callout::watchForDismissal() {
    // A removal by other means only stops the watching; it neither posts "close" nor disposes.
    addEventListener(watching_, "removedFromStage", [this] { watching_.renew(); });
    keysLeaveBy(this, [this] { close(); });
    // A phone's back key leads out of the game as well, so it isn't taken.
    Keyboard::get().addEventListener(watching_, "key", [this](KeyEvent& key) {
        if (key.key == keys::back && !key.handled) close();
    });
    // Not before the next turn: the touch that has opened it is still on its way up to the stage.
    Loop::get().after(watching_, Ms(0), [this] {
        Stage::get().addEventListener(watching_, "touch", [this](TouchEvent& touch) {
            if (touch.phase == Phase::began) touchSeen_ = true;
            // The finger that opened the bubble may still be down. Its lifting doesn't count,
            // because no beginning has been seen since the watch started.
            const bool counts = touch.phase == Phase::began || (touch.phase == Phase::ended && touchSeen_);
            if (counts && !touch.over(this)) close();
        });
    });
}

void Callout::layout() {
    stretchSkin(background_, ownBounds());
    centreAt(content_, {width() / 2, height() / 2});
    for (const Edge edge : {top, right, bottom, left})
        if (arrows_[edge]) arrows_[edge]->visible(edge == arrowEdge_);
    if (!arrowEdge_) return;

    const Point size = extentOf(arrows_[*arrowEdge_]);
    // Both coordinates aim at the origin's middle but stay 8 units clear of the bubble's ends; the
    // switch then replaces the one that runs across the edge. On top, an arrow 13 high lands at 3
    // - 13 = -10.
    Point at{between(aim_.x - size.x / 2, size.x, bubblePadding, width() - bubblePadding),
             between(aim_.y - size.y / 2, size.y, bubblePadding, height() - bubblePadding)};
    switch (*arrowEdge_) {
    case top: at.y = arrowOverlap - size.y; break;
    case right: at.x = width() - arrowOverlap; break;
    case bottom: at.y = height() - arrowOverlap - shadowDepth; break;
    case left: at.x = arrowOverlap - size.x; break;
    }
    centreAt(arrows_[*arrowEdge_], {at.x + size.x / 2, at.y + size.y / 2});
}

Point Callout::naturalSize() const {
    if (!content_) return extentOf(background_);
    const Point size = extentOf(content_);
    // The margin before the content's first part is kept on all sides.
    const Rect parts = content_->ownBounds();
    // Content 100 wide whose parts begin at 12 makes a bubble of 124; if they begin at 0, the
    // padding of 8 applies and makes 116.
    return {size.x + 2 * std::max(bubblePadding, parts.x), size.y + 2 * std::max(bubblePadding, parts.y)};
}

} // namespace zizod
