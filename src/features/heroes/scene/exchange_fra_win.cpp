/*
 * Spends universal fragments, one or ten at a time, on fragments of one hero. build() draws the
 * icons once; fill() sets the numbers, the bar and the buttons, and runs again after an exchange.
 * The reply is stowed first, so that fill() reads the new counts.
 */
#include "features/heroes/scene/exchange_fra_win.h"

#include "connector/actions/pet_action.h"
#include "connector/ask.h"
#include "controls/tap.h"
#include "game/data/back_pack_data_model.h"
#include "game/data/hero_events.h"
#include "game/gain.h"
#include "rules/hero_growth.h"
#include "shell/on.h"
#include "shell/sound_manager.h"
#include "ui/icon.h"
#include "ui/notice.h"

namespace zizod {
namespace {

constexpr int UNIVERSAL_FRAGMENT = 41999, UNIVERSAL_QUALITY = 5;

// The universal fragments come as a bare number, so a stack is made up for showIcon() to draw.
Ref<ZizodPackItemDto> universalFragments(int count) {
    const auto stack = make<ZizodPackItemDto>();
    stack->item = pictured(UNIVERSAL_FRAGMENT, UNIVERSAL_QUALITY);
    stack->staticId = stack->item->id = UNIVERSAL_FRAGMENT;
    stack->count = count;
    return stack;
}

} // namespace

void ExchangeFraWin::build() {
    bar_ = make<ExpBarControl>(view->expBar);
    showIcon(view->iconPos, universalFragments(hero_->starAllPowerful));
    if (!hero_->scrapUse.empty()) showIcon(view->petIconPos, hero_->scrapUse.front(), {.number = false});
    tap(view->exchange1, [this] { exchange(1, "转换一次万能碎片"); });
    tap(view->exchange10, [this] { exchange(10, "转换十次万能碎片"); });
    fill();
}

void ExchangeFraWin::fill() {
    const auto need = priceOfNextStar(*hero_);
    // With no price for a next star, 1 stands in for the owned count and getUnitNum() isn't
    // called.
    const int owned = need ? BackPackDataModel::getUnitNum(need) : 1;
    view->powerTxt->text(BackPackDataModel::getPetAllPower());
    bar_->value(owned, BackPackDataModel::getCountByPackUnitDto(need));
    view->exchange1->isEnabled(takesFragments(*hero_, owned, 1));
    view->exchange10->isEnabled(takesFragments(*hero_, owned, 10));
}

void ExchangeFraWin::exchange(int times, const char* loadingText) {
    if (BackPackDataModel::getPetAllPower() < times) return green("当前拥有万能碎片不足");
    // Only the refill is bound to the window's scope; stowing the reply and posting the event
    // don't depend on it.
    ask(PetAction::allChipExchange(hero_->packId, times), loadingText)
        .apply([](PetOrItemDto& reply) {
            SoundManager::addEffectMusic(SoundStaticFinal::PIECE_CHANGE);
            stow(&reply);
        })
        .apply(scope(), [this] { fill(); })
        .apply([] { post(HeroEvent::EXCHANGE_ALL_POWER, {}); });
}

} // namespace zizod
