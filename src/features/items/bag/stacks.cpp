/*
 * Serves the windows that handle a single stack: the name and price of its goods, the stack's
 * changes in the backpack, the range of a stepper and its use. useStack() books the gain and posts
 * CHANGE_PACK_LIST before the steps that a caller adds to the returned request.
 */
#include "features/items/bag/stacks.h"

#include "connector/actions/player_action.h"
#include "game/data/back_pack_data_model.h"
#include "game/gain.h"
#include "shell/on.h"

namespace zizod {

Goods::Goods(const Ref<PackUnitDto>& unit) {
    if (const auto item = itemOf(unit)) {
        name = item->name;
        price = item->systemMoney;
    } else if (const auto rune = runeOf(unit)) {
        name = rune->name;
        price = rune->costMoney;
    }
}

void followStack(WindowBase& window, Ref<PackUnitDto>& stack, std::function<void()> refill) {
    // The handler holds references to the window and to the caller's stack, so both must last as
    // long as the window's scope.
    on(window.scope(), PackListEvent::BACK_UPDATED, [&window, &stack, refill = std::move(refill)] {
        const auto held = BackPackDataModel::getPackUnitDto(stack->packId);
        if (!held) return window.close();
        // The new unit is in place before refill() runs, which can therefore read it. The same
        // object again causes no refill.
        if (std::exchange(stack, held) != held) refill();
    });
}

void offerPieces(ValueControl& stepper, const PackUnitDto& stack, int most) {
    stepper.minimum(1);
    // For a stack of 30 and a most of 10 the range is 1 to 10.
    stepper.maximum(std::min(stack.count, most));
    stepper.value(1);
}

Asked<ItemLogicResult> useStack(Ref<PackUnitDto> stack, const TextMap& with, std::string loadingText) {
    const auto item = itemOf(stack);
    if (loadingText.empty()) loadingText = "使用: " + Goods(stack).name;
    return ask(PlayerAction::useItem(stack->packId, item ? item->id : stack->staticId, with), loadingText)
        .apply([stack](ItemLogicResult& reply) {
            gain(reply);
            post(PackListEvent::CHANGE_PACK_LIST, PackAction{stack, &reply});
        });
}

} // namespace zizod
