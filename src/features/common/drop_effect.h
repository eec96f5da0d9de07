#pragma once

#include "display/container.h"

namespace zizod {

/// Coins or diamonds burst from the middle of the screen and fly to their counter. Meanwhile nothing takes touches.
class DropEffect : public Container {
public:
    enum Type { TYPE_POINT, TYPE_MONEY };

    /// `arrived` runs once: when the last has reached `target` on the stage, or when the burst is cut short.
    static Ref<DropEffect> openDropEffect(Point target = {}, Type type = TYPE_MONEY, Callback<> arrived = {});

    DropEffect(Point target, Type type, Callback<> arrived);

private:
    void launch(Ref<DisplayObject> sprite, Point target);
    void onDispose() override { arrived_.once(); }

    Callback<> arrived_;
    int flying_ = 0;
};

} // namespace zizod
