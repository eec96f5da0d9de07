#pragma once

#include "display/container.h"
#include "display/ui_text_field.h"

namespace zizod {

/// How fast the stage is drawn, for its upper left corner.
class FrameStatistics : public Container {
public:
    FrameStatistics();

    void show(int frames, int drawCalls);

private:
    Ref<UITextField> words_;
};

} // namespace zizod
