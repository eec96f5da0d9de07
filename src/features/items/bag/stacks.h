#pragma once

#include "connector/ask.h"
#include "controls/value_control.h"
#include "messages/item.h"
#include "ui/window.h"

namespace zizod {

/// What the popups tell of an item or a rune; empty for any other unit.
struct Goods {
    explicit Goods(const Ref<PackUnitDto>& unit);

    std::string name;
    int price = 0; ///< The gold that one piece sells for.
};

/// Keeps a window's `stack` as the backpack has it: `refill` runs when it has changed, and the window closes when it
/// is gone.
void followStack(WindowBase& window, Ref<PackUnitDto>& stack, std::function<void()> refill);

/// Lets a stepper run from 1 to all pieces of the stack, but `most` at most, and sets it to 1.
void offerPieces(ValueControl& stepper, const PackUnitDto& stack, int most = INT32_MAX);

/// Uses a stack of items. Whatever becomes of the window that asks, the reply reaches the backpack and is posted as
/// `CHANGE_PACK_LIST`.
Asked<ItemLogicResult> useStack(Ref<PackUnitDto> stack, const TextMap& with = {}, std::string loadingText = "");

} // namespace zizod
