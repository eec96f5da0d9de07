/*
 * Gathers changed controls in one queue and lays them out together. A change calls invalidate,
 * which queues the control once; layOutAll, hooked into the stage, empties the queue in rounds and
 * calls validate, which runs the layout and posts "resize". The free functions at the end fit and
 * measure parts by their bounds.
 */
#include "controls/control.h"

#include "controls/parts.h"
#include "display/stage.h"
#include "platform/loop.h"

#include <algorithm>

namespace zizod {

namespace {

/// Controls that keep changing each other wait for the next frame after so many rounds.
constexpr int mostRounds = 10;

// Weak references, so that waiting for a layout doesn't keep a control alive.
std::vector<Weak<Control>>& waiting() {
    static std::vector<Weak<Control>> controls;
    return controls;
}

int depthOf(const DisplayObject& object) {
    int depth = 0;
    for (auto above = object.parent(); above; above = above->parent()) ++depth;
    return depth;
}

} // namespace

Control::Control() {
    if (!Stage::onLayout) Stage::onLayout = layOutAll;
    // Only queues the control: a layout started from here couldn't reach the override of a derived
    // class.
    invalidate();
}

double Control::width() const { return disposed() ? 0 : givenWidth_ ? *givenWidth_ : naturalSize().x; }

double Control::height() const { return disposed() ? 0 : givenHeight_ ? *givenHeight_ : naturalSize().y; }

void Control::width(double width) {
    // A width that was never set differs from any number, so the first call invalidates even if
    // the natural width is the same.
    if (std::exchange(givenWidth_, width) != width) invalidate();
}

void Control::height(double height) {
    if (std::exchange(givenHeight_, height) != height) invalidate();
}

void Control::size(double width, double height) {
    this->width(width);
    this->height(height);
}

void Control::isEnabled(bool on) {
    if (std::exchange(enabled_, on) != on) invalidate();
}

void Control::invalidate() {
    if (invalid_ || disposed()) return;
    invalid_ = true;
    waiting().emplace_back(this);
}

void Control::validate() {
    if (!invalid_ || layingOut_ || disposed()) return;
    // Cleared before the layout, so that a change made during it queues the control again.
    invalid_ = false;
    layingOut_ = true;
    try {
        layout();
    } catch (...) {
        // Left on, this flag would keep the control from ever being laid out again.
        layingOut_ = false;
        throw;
    }
    layingOut_ = false;
    const Point size{width(), height()};
    if (std::exchange(laidOutSize_, size) != size) dispatchEventWith("resize");
}

void Control::layOutAll() {
    for (int round = 0; round < mostRounds && !waiting().empty(); ++round) {
        std::vector<std::pair<int, Ref<Control>>> due;
        // Taking the whole queue lets controls that change during this round gather for the next
        // one.
        for (const auto& weak : std::exchange(waiting(), {}))
            if (const auto control = weak.lock()) due.emplace_back(depthOf(*control), control);
        // Outer controls go first, since their layout may change the size of inner ones. Equal
        // depths keep the order in which they were queued.
        std::ranges::stable_sort(due, {}, [](const auto& entry) { return entry.first; });
        for (const auto& entry : due) Loop::get().event([&] { entry.second->validate(); });
    }
}

Rect Control::ownBounds() const { return {0, 0, width(), height()}; }

Ref<DisplayObject> Control::hit(Point own) {
    if (enabled_)
        if (auto child = Container::hit(own)) return child;
    return ownBounds().contains(own) ? this : nullptr;
}

void Control::render(Painter& painter) {
    // What is drawn into a texture, off the stage, hasn't waited for the frame's layout.
    if (!onStage()) validate();
    Container::render(painter);
}

void Control::replacePart(Ref<DisplayObject>& part, Ref<DisplayObject> next, int depth) {
    // Without this, a part replaced by itself would be disposed and then added again.
    if (part == next) return;
    remove(part, true);
    part = next;
    addAt(next, depth);
    invalidate();
}

void stretchSkin(const Ref<DisplayObject>& skin, Rect box) {
    if (!skin || (!skin->hasOwnSize() && as<Container>(skin))) return;
    // The size comes first because centring reads the bounds that result from it.
    skin->width(box.width);
    skin->height(box.height);
    centreAt(skin, middleOf(box));
}

void centreAt(const Ref<DisplayObject>& object, Point middle) {
    if (!object) return;
    const Rect bounds = object->bounds();
    // The last terms make up for an origin away from the top left corner. With bounds from 10 to
    // 30, x at 15 and a middle of 100, x becomes 100 - 10 + 5 = 95, and the bounds run from 90 to
    // 110.
    object->place(middle.x - bounds.width / 2 + (object->x() - bounds.x),
                  middle.y - bounds.height / 2 + (object->y() - bounds.y));
}

Point extentOf(const Ref<DisplayObject>& object) {
    const Rect bounds = object ? object->bounds() : Rect{};
    return {bounds.width, bounds.height};
}

Point roomFor(const Ref<DisplayObject>& object) {
    const auto drawnFor = object ? object->designSize() : std::nullopt;
    return drawnFor ? Point{drawnFor->x * object->scaleX(), drawnFor->y * object->scaleY()} : extentOf(object);
}

} // namespace zizod
