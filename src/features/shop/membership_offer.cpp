/*
 * Ties the height of a list to whether a membership panel is shown below it.
 */
#include "features/shop/membership_offer.h"

#include "controls/tap.h"
#include "game/coop_sdk.h"

namespace zizod {

void offerMembership(DisplayObject& panel, Ref<DisplayObject> button, DisplayObject& list) {
    constexpr double gap = 10;
    panel.visible(isDovrelWeb());
    if (!panel.visible()) return;
    // With the panel at 700 and the list at 100 the height is 700 - 10 - 100 = 590.
    list.height(panel.y() - gap - list.y());
    tap(button, [] {
        if (const auto kit = CoopSdkProxy::instance()) kit->openVIP();
    });
}

} // namespace zizod
