#pragma once

#include "controls/toggle_group.h"
#include "display/container.h"

namespace zizod {

/// Holds several prepared sets of children and shows one of them: states, frames, variants of an icon.
class DisplayGroup : public Container {
public:
    using Set = std::vector<Ref<DisplayObject>>;

    explicit DisplayGroup(std::vector<Set> sets = {}, int index = 0);

    /// Shows a set and returns it. An index out of range shows nothing and returns none.
    const Set* select(int index);
    void clear();

    int currentIndex() const { return shownIndex_; }
    const Set* current() const;
    const std::vector<Set>& displays() const { return sets_; }

protected:
    void onDispose() override;

private:
    std::vector<Set> sets_;
    int shownIndex_ = -1;
};

/// Flips between its first two sets when a touch on it ends, and posts "change". Selected means the second set.
class ToggleDisplayGroup : public DisplayGroup, public Toggle {
public:
    explicit ToggleDisplayGroup(std::vector<Set> sets = {}, int index = 0);

    bool isSelected() const override { return currentIndex() == 1; }
    void isSelected(bool on) override;
};

} // namespace zizod
