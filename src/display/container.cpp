/*
 * Keeps an ordered list of children and, in step with it, each child's plain pointer to its
 * parent. Drawing runs through the list forwards and touch backwards, so what is seen on top is
 * touched first. Adding and removing settle the list before the stage events go out, because
 * listeners may change the tree again from inside these calls.
 */
#include "display/container.h"

#include "display/gpu/filter_cache.h"
#include "display/painter.h"
#include "platform/loop.h"

#include <algorithm>
#include <stdexcept>

namespace zizod {

/// Children are left only when a subclass's constructor has thrown.
Container::~Container() {
    for (const auto& child : children_) child->parent_ = nullptr;
}

void Container::add(Ref<DisplayObject> child) { addAt(std::move(child), count()); }

void Container::addAt(Ref<DisplayObject> child, int index) {
    if (!child) return;
    if (child->parent_ != this && !disposed()) {
        // A ring in the tree would make every walk up the parents endless.
        if (isInside(*child)) throw std::invalid_argument("An object can't be added to itself or to what it holds.");
        child->removeFromParent();
        // The listeners that hear it leave have the last word: they may give it a parent, or put this one into it.
        if ((child->parent_ && child->parent_ != this) || isInside(*child)) return;
    }
    // Asked after the removal, because its listeners may have disposed of either one.
    if (disposed() || child->disposed()) return;

    // The child leaves before the index is clamped, so the index counts without it: in a, b, c,
    // moving a to 2 gives b, c, a.
    if (child->parent_) std::erase(children_, child);
    children_.insert(children_.begin() + std::clamp(index, 0, count()), child);
    child->parent_ = this;
    changed();
    childrenChanged();
    if (onStage_) tellStage(*child);
}

void Container::remove(Ref<DisplayObject> child, bool dispose) {
    if (!child || child->parent_ != this) return;
    unlink(*child);
    changed();
    if (!disposed()) childrenChanged();
    // `unlink` doesn't touch `onStage_`, so it still tells whether the child stood on the stage
    // before.
    if (child->onStage_) tellStage(*child);
    if (dispose) child->dispose();
}

void Container::removeAll(bool dispose) {
    // A copy, because listeners may change the list meanwhile; `remove` skips a child that has
    // already left. Backwards, so that `unlink`, which searches from the end, finds each one
    // quickly.
    const std::vector former(children_.rbegin(), children_.rend());
    for (const auto& child : former) remove(child, dispose);
}

void Container::unlink(DisplayObject& child) {
    child.parent_ = nullptr;
    // `base()` points one past the element found, hence the step back. The child must be in the
    // list, which the parent check in `remove` ensures.
    children_.erase(std::ranges::find(children_.rbegin(), children_.rend(), &child, &Ref<DisplayObject>::get).base() -
                    1);
}

/// First the whole subtree learns where it stands, then its listeners hear of it. They may change the tree again, so
/// each object is told only what still holds and differs from what it heard last.
void Container::tellStage(DisplayObject& top) {
    // These handles also keep the objects alive while listeners run.
    std::vector<Ref<DisplayObject>> objects;
    top.collectTree(objects);
    const bool onStage = top.parent_ && top.parent_->onStage_;
    for (const auto& object : objects) object->onStage_ = onStage;
    for (const auto& object : objects) {
        // If a parent's "addedToStage" listener takes out a child that hasn't been told yet, the
        // child is off the stage again and hears neither event.
        if (object->toldOnStage_ == object->onStage_) continue;
        // Noted before the dispatch, so that a nested call from a listener compares with the right
        // state.
        object->toldOnStage_ = object->onStage_;
        if (!object->onStage_) object->filterCache_ = nullptr;
        try {
            object->dispatchEventWith(object->onStage_ ? "addedToStage" : "removedFromStage");
        } catch (...) {
            Loop::get().report(std::current_exception());
        }
    }
}

void Container::collectTree(std::vector<Ref<DisplayObject>>& objects) {
    objects.emplace_back(this);
    for (const auto& child : children_) child->collectTree(objects);
}

Ref<DisplayObject> Container::at(int index) const { return index >= 0 && index < count() ? children_[index] : nullptr; }

int Container::indexOf(Ref<DisplayObject> child) const {
    const auto found = std::ranges::find(children_, child);
    return found == children_.end() ? -1 : static_cast<int>(found - children_.begin());
}

Ref<DisplayObject> Container::find(std::string name) const {
    const auto found = std::ranges::find_if(children_, [&](const auto& child) { return child->name_ == name; });
    return found == children_.end() ? nullptr : *found;
}

void Container::clipRect(std::optional<Rect> value) {
    if (clip_ == value || disposed()) return;
    clip_ = value;
    changed();
}

void Container::touchGroup(bool value) {
    if (!disposed()) touchGroup_ = value;
}

Rect Container::ownBounds() const {
    std::optional<Rect> all;
    // The first child's bounds are taken as they are; starting from a default `Rect` could draw
    // the origin into the result.
    for (const auto& child : children_) {
        const Rect one = child->bounds();
        all = all ? all->united(one) : one;
    }
    return all.value_or(Rect{});
}

Ref<DisplayObject> Container::hit(Point own) {
    if (clip_ && !clip_->contains(own)) return {};
    for (auto child = children_.rbegin(); child != children_.rend(); ++child) {
        DisplayObject& object = **child;
        if (!object.visible_ || !object.touchable_) continue;
        const Matrix matrix = object.matrix();
        // An object scaled to 0 has no way back from the parent's point to its own, so it can't be
        // touched.
        if (!matrix.invertible()) continue;
        // A touch group answers only where one of its children is hit; the gaps between them still
        // let the touch through.
        if (auto found = object.hit(matrix.inverted().apply(own))) return touchGroup_ ? this : found;
    }
    return {};
}

void Container::render(Painter& painter) {
    if (clip_) {
        painter.push({});
        painter.clip(*clip_);
    }
    // By index: a child may add to its parent while it is drawn.
    for (size_t i = 0; i < children_.size(); ++i) painter.draw(children_[i]);
    if (clip_) painter.pop();
}

void Container::releaseParts() {
    DisplayObject::releaseParts();
    while (!children_.empty()) {
        try {
            // `remove` unlinks the child before it runs anything that may throw, so a reported
            // exception can't make the loop meet the same child forever.
            remove(children_.back(), true);
        } catch (...) {
            Loop::get().report(std::current_exception());
        }
    }
}

} // namespace zizod
