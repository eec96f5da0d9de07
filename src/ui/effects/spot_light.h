#pragma once

#include "display/container.h"

namespace zizod {

/// A soft frame as large as `target`, starting at its own origin: four strips, `offset` deep, that fade inwards.
class SpotLight : public Container {
public:
    SpotLight(const Ref<DisplayObject>& target, double offset, uint32_t maskColor = 0, double startAlpha = 0.5,
              double endAlpha = 0);
};

} // namespace zizod
