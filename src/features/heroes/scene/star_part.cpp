/*
 * Compares the fragments a player owns with the price of his hero's next star, sets the buttons by
 * the result and sends the upgrade. The constructor leaves the view untouchable because its
 * handlers need hero_; show() sets the hero first and enables touch afterwards.
 */
#include "features/heroes/scene/star_part.h"

#include "connector/actions/pet_action.h"
#include "connector/ask.h"
#include "controls/tap.h"
#include "features/heroes/scene/exchange_fra_win.h"
#include "features/heroes/scene/hero_replies.h"
#include "features/items/open_items.h"
#include "game/data/back_pack_data_model.h"
#include "rules/hero_growth.h"

namespace zizod {

StarPart::StarPart(Ref<View> view, GrowthEffects& effects)
    : view_(std::move(view)), effects_(effects), bar_(make<ExpBarControl>(view_->expBar)) {
    view_->alpha(0);
    view_->touchable(false);
    tap(view_->addScrapBtn, [this] { openItemSources(priceOfNextStar(*hero_)); });
    tap(view_->powerBtn, [this] { openWindow<ExchangeFraWin>(hero_); });
    press(view_->starUpBtn, [this] { upgrade(); });
}

void StarPart::show(Ref<PetDto> hero) {
    hero_ = std::move(hero);
    const auto price = priceOfNextStar(*hero_);
    const int needed = BackPackDataModel::getCountByPackUnitDto(price);
    // Without a price there is no next star. Owned is then made equal to needed, which disables
    // addScrapBtn, and the test of price keeps starUpBtn hidden.
    const int owned = price ? BackPackDataModel::getUnitNum(price) : needed;
    bar_->value(owned, needed, {.reset = true, .isNeedMax = !price});
    view_->touchable(true);
    view_->addScrapBtn->isEnabled(owned < needed);
    view_->powerBtn->isEnabled(takesFragments(*hero_, owned));
    view_->starUpBtn->visible(price && owned >= needed);
    view_->startUpUnclickBtn->visible(!view_->starUpBtn->visible());
}

void StarPart::upgrade() {
    // The hero is captured when the request goes out, since show() may have replaced hero_ by the
    // time the reply arrives.
    ask(PetAction::upgradeStar(hero_->packId), "英雄升星")
        .apply([](auto& reply) { takeHero(reply.petDto, reply.backpackChange); })
        .then(view_->scope(), [this, before = hero_](auto& reply) {
            if (reply.petDto) effects_.celebrate(HeroComparerWin::STAR, before, reply.petDto);
        });
}

} // namespace zizod
