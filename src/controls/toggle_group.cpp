/*
 * Keeps at most one toggle selected by passing changes both ways: select() sets the members, and a
 * member that has changed calls tellGroup(), which leads back through follow(). selected_ is
 * stored before the members are touched, so these echoes change nothing and the recursion ends.
 */
#include "controls/toggle_group.h"

namespace zizod {

void ToggleGroup::add(Ref<DisplayObject> aToggle) {
    auto* toggle = dynamic_cast<Toggle*>(aToggle.get());
    if (!toggle || disposed() || toggle->group_.lock() == this) return;
    toggles_.emplace_back(aToggle);
    if (count() == 1)
        select(0, true);
    else
        toggle->isSelected(false);
    // Joined last, so that the first setting above doesn't come back through follow().
    toggle->group_ = this;
}

void ToggleGroup::select(int index, bool quiet) {
    if (index < 0 || index >= count()) index = -1;
    if (std::exchange(selected_, index) == index) return;
    // A toggle's own listeners may choose again meanwhile; the later choice then holds and has been told.
    for (int i = 0; i < count() && selected_ == index; ++i)
        if (auto* toggle = toggleAt(i)) toggle->isSelected(i == index);
    if (!quiet && selected_ == index) dispatchEventWith("change");
}

Ref<DisplayObject> ToggleGroup::selectedItem() const { return selected_ < 0 ? nullptr : toggles_[selected_].lock(); }

void ToggleGroup::selectedItem(Ref<DisplayObject> item) {
    // Testing item first keeps null from matching a member that is gone; no match ends at -1 and
    // clears the selection.
    int index = count() - 1;
    while (index >= 0 && !(item && toggles_[index].lock() == item)) --index;
    select(index);
}

void ToggleGroup::follow(const Toggle& toggle) {
    for (int i = 0; i < count(); ++i) {
        if (toggleAt(i) != &toggle) continue;
        if (toggle.isSelected()) return select(i);
        if (i == selected_) return select(-1);
    }
}

Toggle* ToggleGroup::toggleAt(int index) const { return dynamic_cast<Toggle*>(toggles_[index].lock().get()); }

bool Toggle::tapFlips() const { return !isSelected() || !group_.lock(); }

void Toggle::tellGroup() {
    if (const auto own = group_.lock()) own->follow(*this);
}

} // namespace zizod
