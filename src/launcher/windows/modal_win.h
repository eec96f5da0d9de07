#pragma once

#include "display/container.h"
#include "display/quad.h"

namespace zizod {
class UISprite;
}

namespace zizod::launcher {

/// The layer that holds each of the launcher's dialogs, centred over a dark backdrop that takes every other touch.
/// Disposing it closes the dialog.
class ModalWin : public Container {
public:
    /// Shows the content on top of the root. The name is for tours and for `close`.
    static Ref<ModalWin> open(std::string name, Ref<UISprite> content, bool clickModalClose = false);
    /// Closes the layer of that name, if there is one.
    static void close(const std::string& name);

    explicit ModalWin(Ref<UISprite> content);

    /// Closes it when `owner` ends, so that no dialog outlasts what it asks about.
    void closeAtEnd(Scope& owner);

    const Ref<Quad> bg;

private:
    void layOut();

    Ref<UISprite> content_;
};

} // namespace zizod::launcher
