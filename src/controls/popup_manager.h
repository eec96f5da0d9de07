#pragma once

#include "display/container.h"

#include <list>

namespace zizod {

/// Shows popups on a root, modal ones over an overlay. Centred ones are centred again whenever they or the stage post
/// "resize". However a popup leaves the stage, its overlay goes too.
class PopupManager {
public:
    using Overlay = std::function<Ref<DisplayObject>()>;

    explicit PopupManager(Ref<Container> root);
    virtual ~PopupManager();

    virtual Ref<DisplayObject> addPopUp(Ref<DisplayObject> popup, bool modal = true, bool centred = true,
                                        Overlay overlay = {});
    /// Does nothing to an object that is no popup of this manager.
    virtual Ref<DisplayObject> removePopUp(Ref<DisplayObject> popup, bool dispose = false);

    bool isPopUp(Ref<DisplayObject> object) const;
    Ref<DisplayObject> overlayOf(Ref<DisplayObject> popup) const;
    Ref<Container> root() const { return layer_; }

    /// Goes by the width and height that the popup reports, from its origin, in whole units.
    void centre(Ref<DisplayObject> popup);

    /// The overlay of popups that bring none: black at 0.6.
    static Ref<DisplayObject> darkOverlay();

    /// Callouts go through this one; without it they stand on the stage itself.
    static PopupManager* current;

private:
    struct Entry {
        Ref<DisplayObject> popup, overlay;
        Scope scope;
    };

    const Entry* entryOf(const Ref<DisplayObject>& popup) const;
    void forget(Ref<DisplayObject> popup);

    Ref<Container> layer_;
    std::list<Entry> entries_;
};

} // namespace zizod
