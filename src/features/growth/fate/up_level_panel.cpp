/*
 * Shows what the next rank costs and posts the player's choice as events. update() notes the item
 * and gold amounts of a hero, and the tap on the button checks those through mayRise(). A hero
 * must therefore be set before the button is tapped, because mayRise() reads it without a null
 * check.
 */
#include "features/growth/fate/up_level_panel.h"

#include "controls/tap.h"
#include "controls/way_out.h"
#include "features/growth/data/destined_utensil_util.h"
#include "game/pack_icon_count_panel.h"
#include "game/price.h"
#include "rules/fate_weapon.h"
#include "shell/records/game_info.h"
#include "ui/notice.h"

namespace zizod {

UpLevelPanel::UpLevelPanel() {
    for (const auto& text : {limitLv, moneyTxt, destinedTxt2}) text->isHtmlText(true);
    wayOut(backBtn, [this] { dispatchEventWith(BACK); });
    tap(addBtn, [this] { dispatchEventWith(SHOW_FATE_COMEFROM); });
    tap(upBtn, [this] {
        if (mayRise()) dispatchEventWith(UP_FATE);
    });
}

void UpLevelPanel::update(Ref<PetDto> hero) {
    hero_ = std::move(hero);
    // Reset first: a cost missing from the new hero's list must count as 0, not as the last hero's
    // amount.
    items_ = gold_ = 0;
    for (const auto [item, count] : fateCosts(hero_->fateWeapon->stuff)) {
        if (item == GameInfo::config().FATE_WEAPON_PAY_ITEM_ID) items_ = count;
        if (item == GameInfo::MONEY_ID) gold_ = count;
    }
    const int level = hero_->fateWeapon->lvLimit, held = DestinedUtensilUtil::heldItems();
    limitLv->text(gettext("进阶需要英雄等级：") +
                  gettext(hero_->grade < level ? "<font color='#f7231d'>{0}</font>级" : "{0}级", level));
    destinedTxt->text(held);
    destinedTxt2->text(redUnless(held >= items_, std::to_string(items_)));
    moneyTxt->text(redUnless(affordable(gold(gold_)), std::to_string(gold_)));
}

bool UpLevelPanel::mayRise() const {
    // The first check that fails ends the matter, in the order gold, level, items, so the later
    // ones give no notice.
    if (!canPay(gold(gold_), {.text = "金币不足"})) return false;
    if (hero_->grade < hero_->fateWeapon->lvLimit) {
        red("等级不足");
        return false;
    }
    return canPay({GameInfo::config().FATE_WEAPON_PAY_ITEM_ID, items_}, {.text = "命格不足"});
}

} // namespace zizod
