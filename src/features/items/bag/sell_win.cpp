/*
 * Lets the player choose a number of pieces, shows what they bring and sends the sale.
 * followStack() calls fill() when the backpack holds a new unit for the stack and closes the
 * window once the stack is gone, so sell() does neither.
 */
#include "features/items/bag/sell_win.h"

#include "connector/actions/player_action.h"
#include "controls/tap.h"
#include "features/items/bag/stacks.h"
#include "game/gain.h"
#include "shell/sound_manager.h"
#include "shell/sound_static_final.h"
#include "ui/icon.h"
#include "ui/notice.h"

namespace zizod {

void SellWin::build() {
    const auto& win = view->win;
    win->nsSkin->addEventListener(scope(), "change", [this] { showTotal(); });
    tap(win->maxBtn, [this] { view->win->nsSkin->value(stack_->count); });
    tap(win->sellBtn, [this] { sell(); });
    tap(win->closeBtn, [this] { close(); });
    followStack(*this, stack_, [this] { fill(); });
    fill();
}

void SellWin::fill() {
    const auto& win = view->win;
    const Goods goods(stack_);
    showIcon(win->icon, stack_, {.number = false, .name = false});
    win->nameTxt->text(goods.name);
    win->praiceTxt->text(goods.price);
    win->haveNumTxt->text(stack_->count);
    win->maxBtn->isEnabled(stack_->count > 1);
    // Puts the stepper back to 1, so the total must be worked out after it.
    offerPieces(*win->nsSkin, *stack_);
    showTotal();
}

// Widened before the multiplication: 100000 pieces at 50000 make 5000000000, more than 32 bits
// hold.
void SellWin::showTotal() { view->win->grossTxt->text(int64_t{pieces()} * Goods(stack_).price); }

void SellWin::sell() {
    ask(PlayerAction::sellItem2(stack_->packId, pieces()), "出售物品:" + Goods(stack_).name)
        .apply([](SellItemDto& reply) {
            stow(reply.petOrItemDto);
            green("出售成功");
            SoundManager::addEffectMusic(SoundStaticFinal::SELL);
        });
}

} // namespace zizod
