#pragma once

#include "display/countdown.h"
#include "messages/store.h"
#include "ui/window.h"
#include "views/ui10506.h"

namespace zizod {

/// One ware of a limited store with its description and price, and the button that buys it. It closes before the store
/// gets new wares, since another then lies in its slot.
class LimitBuyWin : public Window<UI10506_L_limit_BuyWin> {
public:
    LimitBuyWin(int group, Ref<OccultStoreItemDto> ware)
        : Window({.closeOutside = true}), group_(group), ware_(std::move(ware)) {}

private:
    void build() override;
    void followStore();
    void buy();

    const int group_;
    Ref<OccultStoreItemDto> ware_;
    Countdown saleEnds_;
};

} // namespace zizod
