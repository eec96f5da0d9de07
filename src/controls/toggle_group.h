#pragma once

#include "display/display_object.h"

namespace zizod {

class Toggle;

/// Toggles of which at most one is selected. A tap never clears the selection, code may. Posts "change".
class ToggleGroup : public EventDispatcher {
public:
    /// Takes a `Toggle` in and ignores anything else. The first to join is selected at once, in silence.
    void add(Ref<DisplayObject> aToggle);
    int count() const { return static_cast<int>(toggles_.size()); }

    /// Any index out of range, such as -1, selects none. When `quiet`, no "change" is posted.
    void select(int index, bool quiet = false);
    int selectedIndex() const { return selected_; }
    Ref<DisplayObject> selectedItem() const;
    void selectedItem(Ref<DisplayObject> item);

private:
    friend class Toggle;
    void follow(const Toggle& toggle);
    Toggle* toggleAt(int index) const;

    std::vector<Weak<DisplayObject>> toggles_;
    int selected_ = -1;
};

/// What a display object must be in order to join a `ToggleGroup`.
class Toggle {
public:
    virtual ~Toggle() = default;
    virtual bool isSelected() const = 0;
    virtual void isSelected(bool on) = 0;
    bool inGroup() const { return group_.lock() != nullptr; }

protected:
    /// A tap flips any toggle but the selected one of a group.
    bool tapFlips() const;
    /// To be called whenever the selection has changed.
    void tellGroup();

private:
    friend class ToggleGroup;
    Weak<ToggleGroup> group_;
};

} // namespace zizod
