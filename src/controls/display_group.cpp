/*
 * Shows one of several sets by taking all children out and adding those of the chosen set. The
 * toggle builds on this: a finished touch changes the index between 0 and 1, tells the group and
 * then posts "change".
 */
#include "controls/display_group.h"

#include "controls/finger.h"

namespace zizod {

DisplayGroup::DisplayGroup(std::vector<Set> sets, int index) : sets_(std::move(sets)) { select(index); }

const DisplayGroup::Set* DisplayGroup::select(int index) {
    if (index == shownIndex_ && current()) return current();
    clear();
    // Set after clear, which resets it to -1. An index out of range is kept here, while current()
    // gives none.
    shownIndex_ = index;
    // The loop runs over a copy, so it doesn't depend on sets_ staying unchanged while objects are
    // added.
    if (const Set* set = current())
        for (const auto& object : Set(*set)) add(object);
    return current();
}

void DisplayGroup::clear() {
    removeAll();
    shownIndex_ = -1;
}

const DisplayGroup::Set* DisplayGroup::current() const {
    return shownIndex_ >= 0 && shownIndex_ < std::ssize(sets_) ? &sets_[shownIndex_] : nullptr;
}

void DisplayGroup::onDispose() {
    // An object that has been moved into another container is that one's now.
    for (const Set& set : std::exchange(sets_, {}))
        for (const auto& object : set)
            if (object && !object->parent()) object->dispose();
}

ToggleDisplayGroup::ToggleDisplayGroup(std::vector<Set> sets, int index) : DisplayGroup(std::move(sets), index) {
    addEventListener(scope(), "touch", [this](TouchEvent& touch) {
        if (touch.phase != Phase::ended || !belongsTo(touch, *this) || !tapFlips()) return;
        isSelected(!isSelected());
        dispatchEventWith("change");
    });
    touchGroup(true);
}

void ToggleDisplayGroup::isSelected(bool on) {
    // Any index but 1 counts as not selected, so turning it off at index 2 changes nothing.
    if (on == isSelected()) return;
    select(on ? 1 : 0);
    tellGroup();
}

} // namespace zizod
