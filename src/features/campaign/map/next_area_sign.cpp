#include "features/campaign/map/next_area_sign.h"

#include "ui/builder/common_uis.h"
#include "ui/effects/effect.h"
#include "views/ui10060.h"

namespace zizod {

NextAreaSign::NextAreaSign(Ref<DisplayObject> arrow) : arrow_(std::move(arrow)) { touchable(false); }

void NextAreaSign::followArrow() { place(arrow_->x() - 20, arrow_->y() + 30); }

void NextAreaSign::announce() {
    announced_ = true;
    arrow_->alpha(0);
    playOnce(UI10060::Instance_OpenAreaEffect, this, {}, [this] { update(); });
}

void NextAreaSign::end() {
    announced_ = false;
    removeAll(true);
    update();
}

void NextAreaSign::update() {
    arrow_->alpha(announced_ ? 0 : 1);
    if (announced_ && count() == 0) add(CommonUIs::createUI(UI10060::Instance_waitArrowEffect));
}

} // namespace zizod
