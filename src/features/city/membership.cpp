/*
 * Shows a callout of privileges while the mouse hovers over an object. The listener holds the
 * callout weakly, so one that is gone for another reason doesn't block the next hover, and further
 * hover events open no second one.
 */
#include "features/city/membership.h"

#include "controls/callout.h"
#include "display/touch.h"
#include "display/ui_text_field.h"
#include "shell/gettext.h"
#include "views/ui101.h"

namespace zizod {
namespace {

Ref<Callout> showZeltVipTips(Ref<DisplayObject> origin) {
    const auto tip = make<UI101_L_tips_ZeltVipTips>();
    tip->des->text(gettext("Dovrel会员贵族您已是Dovrel会员贵族应享受以下特权：\n1.每日特权礼包\n"
                           "2.Dovrel会员年费每日将额外领取超级奖励\n3.Dovrel会员超级新人礼包\n4.Dovrel会员尊贵标志\n"
                           "5.升级奖励翻倍\n6.商城所有Dovrel点道具8折优惠\n"));
    return Callout::show(tip, origin);
}

} // namespace

void explainMembershipOnHover(Ref<DisplayObject> object) {
    object->touchable(true);
    // The listener belongs to the object's own scope and holds a bare pointer, as a counted
    // reference would have the object keep itself alive.
    object->addEventListener(object->scope(), "touch",
                             [origin = object.get(), tip = Weak<Callout>()](TouchEvent& touch) mutable {
                                 const auto shown = tip.lock();
                                 if (touch.phase == Phase::hover && !shown) tip = showZeltVipTips(origin);
                                 if (touch.phase != Phase::hover && shown) shown->close();
                             });
}

} // namespace zizod
