#pragma once

#include "controls/kept_list.h"
#include "messages/store.h"
#include "views/ui10503.h"

namespace zizod {

/// The shop's VIP page: what one level grants and its gift pack, with arrows to the other levels. It begins with the
/// player's own.
class VipPage {
public:
    /// It must live as long as the panel does.
    explicit VipPage(Ref<UI10503_V_vipPanel> panel);
    VipPage(const VipPage&) = delete;

    void fill();

private:
    void fillGift();
    void buy(const Ref<StoreItemDto>& pack);
    void sendPurchase(int wareId);

    const Ref<UI10503_V_vipPanel> panel_;
    const Ref<UI10503_L_vipText> text_ = make<UI10503_L_vipText>();
    KeptList<PackUnitDto, UI10503_L_Store_GiftItem> contents_;
    int level_;
};

} // namespace zizod
