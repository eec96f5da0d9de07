#include "controls/display_group.h"

#include "controls/finger.h"

namespace zizod {

DisplayGroup::DisplayGroup(std::vector<Set> sets, int index) : sets(std::move(sets)) { select(index); }

const DisplayGroup::Set* DisplayGroup::select(int index) {
    if (index == shownIndex && current()) return current();
    clear();
    shownIndex = index;
    if (const Set* set = current())
        for (const auto& object : Set(*set)) add(object);
    return current();
}

void DisplayGroup::clear() {
    removeAll();
    shownIndex = -1;
}

const DisplayGroup::Set* DisplayGroup::current() const {
    return shownIndex >= 0 && shownIndex < std::ssize(sets) ? &sets[shownIndex] : nullptr;
}

void DisplayGroup::onDispose() {
    // An object that has been moved into another container is that one's now.
    for (const Set& set : std::exchange(sets, {}))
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
    if (on == isSelected()) return;
    select(on ? 1 : 0);
    tellGroup();
}

}
