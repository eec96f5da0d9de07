#pragma once

#include "ui/window.h"

namespace zizod {

/// Hides the windows that are on display for as long as this full screen lives. Call it in `build`.
inline void coverWindows(WindowBase& screen) {
    for (const auto& below : WindowBase::opened()) {
        if (!below->shown() || !below->visible()) continue;
        below->visible(false);
        screen.scope().atEnd([below] { below->visible(true); });
    }
}

} // namespace zizod
