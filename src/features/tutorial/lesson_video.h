#pragma once

#include "ui/window.h"

namespace zizod {

/// An animated lesson that a guide shows. After its first run it repeats, and the next touch anywhere closes it; it
/// then shrinks into the control that brings it again.
class LessonVideo : public WindowBase {
public:
    explicit LessonVideo(int number, Weak<DisplayObject> shrinksInto = {});

private:
    void build() override;
    void resize() override;
    void leave();

    int number_;
    Weak<DisplayObject> shrinksInto_;
    Ref<DisplayObject> video_;
};

} // namespace zizod
