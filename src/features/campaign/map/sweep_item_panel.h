#pragma once

#include "controls/control.h"
#include "messages/backpack.h"
#include "views/ui10068.h"

namespace zizod {

/// One fight of a sweep: its number, and what it gave, icon after icon.
class SweepItemPanel : public Container {
public:
    SweepItemPanel(int number, const PetOrItemDto& gains);

    /// `done` runs when the last icon stands.
    void playTween(std::function<void()> done);

private:
    void iconShown(int index);

    Ref<UI10068_L_sweepItem> view_ = make<UI10068_L_sweepItem>();
    std::vector<Ref<Control>> cells_;
    std::function<void()> done_;
};

} // namespace zizod
