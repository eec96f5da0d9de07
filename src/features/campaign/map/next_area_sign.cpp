/*
 * Stands in for the right arrow when a new area has opened. announce() hides the arrow by alpha
 * only, so it stays visible to the checks here, and leadsOn(false) clears the effects and restores
 * the alpha.
 */
#include "features/campaign/map/next_area_sign.h"

#include "ui/builder/common_uis.h"
#include "ui/effects/effect.h"
#include "views/ui10060.h"

namespace zizod {

NextAreaSign::NextAreaSign(Ref<DisplayObject> arrow) : arrow_(std::move(arrow)) { touchable(false); }

void NextAreaSign::followArrow() { place(arrow_->x() - 20, arrow_->y() + 30); }

void NextAreaSign::leadsOn(bool on) {
    arrow_->visible(on);
    if (on) return;
    removeAll(true);
    arrow_->alpha(1);
}

void NextAreaSign::announce() {
    // Children mean that an announcement is already on show.
    if (!arrow_->visible() || count() > 0) return;
    arrow_->alpha(0);
    playOnce(UI10060::Instance_OpenAreaEffect, this, {},
             [this] { add(CommonUIs::createUI(UI10060::Instance_waitArrowEffect)); });
}

} // namespace zizod
