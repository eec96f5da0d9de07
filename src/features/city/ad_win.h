#pragma once

#include "display/quad.h"
#include "ui/window.h"

namespace zizod {

/// The server's adverts, one on top of the other. A picture with a link leads into its feature; any other touch takes
/// the top picture away, and with the last one the window.
class AdWin : public WindowBase {
public:
    /// Does nothing while the player's level is too low or the server names no picture.
    static void open();
    AdWin() : WindowBase({.centred = false}) { name("advert"); }

private:
    void build() override;
    void resize() override;
    void addPicture(const std::string& entry);
    void dismissTop();

    Ref<Quad> ground_ = make<Quad>(0, 0);
    Ref<Container> pictures_ = make<Container>();
    Ref<DisplayObject> button_;
};

} // namespace zizod
