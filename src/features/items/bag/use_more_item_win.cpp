/*
 * Sends a chosen number of pieces of one stack to be used, and fills itself again when the
 * backpack changes that stack.
 */
#include "features/items/bag/use_more_item_win.h"

#include "controls/tap.h"
#include "features/items/bag/stacks.h"
#include "rules/items.h"
#include "ui/icon.h"

namespace zizod {

void UseMoreItemWin::build() {
    tap(view->btn_max, [this] { view->nsSkin->value(view->nsSkin->maximum()); });
    tap(view->useBtn, [this] { useStack(stack_, {{"itemCount", std::to_string(int(view->nsSkin->value()))}}); });
    followStack(*this, stack_, [this] { fill(); });
    fill();
}

void UseMoreItemWin::fill() {
    view->lbl_name->text(Goods(stack_).name);
    showIcon(view->iconContainer, stack_, {.number = true});
    // Each refill also puts the stepper back to 1.
    offerPieces(*view->nsSkin, *stack_, MOST_USED_AT_ONCE);
}

} // namespace zizod
