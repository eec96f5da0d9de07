#pragma once

#include "display/display_object.h"

#include <functional>

namespace zizod {

/// Hears of each body and template that is built from a layout, and how to build one more. `./bench` holds the opening
/// of a screen against that.
struct BuildWatch {
    using Build = std::function<Ref<DisplayObject>()>;

    static inline std::function<void(const Ref<DisplayObject>& built, Build again)> onBuilt;
};

} // namespace zizod
