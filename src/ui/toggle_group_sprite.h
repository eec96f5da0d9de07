#pragma once

#include "controls/toggle_group.h"
#include "ui/ui_sprite.h"

namespace zizod {

/// A container whose toggles form one group: a tab bar, a row of choices. A child that is removed stays in the group.
class ToggleGroupSprite : public UISprite {
public:
    /// Posts "change" when another toggle is selected.
    const Ref<ToggleGroup> toggleGroup = make<ToggleGroup>();

    void addAt(Ref<DisplayObject> child, int index) override;

protected:
    void onDispose() override;
};

} // namespace zizod
