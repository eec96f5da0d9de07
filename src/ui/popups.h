#pragma once

#include "controls/popup_manager.h"

namespace zizod {

/// The popups of the game, on the top layer. `openWindow` shows windows through it, and `openedWindow` finds them;
/// call it yourself only for something that is no window.
class Popups : public PopupManager {
public:
    /// From its first use on, callouts go through it too.
    static Popups& instance();

    using PopupManager::PopupManager;

    /// A touch that ends on its overlay runs `callback` and takes the popup off, disposed or to be shown again.
    Ref<DisplayObject> addPopUpTouchClose(Ref<DisplayObject> popup, bool modal = true, bool centred = true,
                                          Overlay overlay = {}, bool dispose = true,
                                          std::function<void()> callback = {});
    /// It is disposed after so many milliseconds, which a hint below it counts down.
    Ref<DisplayObject> addPopUpTimeoutClose(int milliseconds, Ref<DisplayObject> popup, bool modal = true,
                                            bool centred = true, Overlay overlay = {});

    /// Puts a hint below a popup, or gives its hint another text. The hint goes when the popup leaves the stage.
    /// Empty when the popup isn't shown.
    Ref<DisplayObject> addTip(const std::string& text, Ref<DisplayObject> popup, bool flicker = false);

    /// Disposes everything on the top layer. The back stack stays as it is.
    void clear();
};

} // namespace zizod
