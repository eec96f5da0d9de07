#pragma once

#include "controls/kept_list.h"
#include "features/shop/top_up/vip_page.h"
#include "game/data/pay_product_info.h"
#include "ui/window.h"

namespace zizod {

/// The top-up shop. Below the player's way to the next VIP level it shows either the channel's products or the VIP
/// levels. A tap on a product hands it to the channel kit; what comes of that, only the server's pushes tell.
class StoreWin : public Window<UI10503> {
public:
    explicit StoreWin(bool openVip = false) : Window({.back = Back::node}), onVipPage_(openVip) {}

private:
    struct Product : Counted {
        PayProductInfo info;
    };

    void build() override;
    void resize() override;
    void spreadProducts();
    void showPage(bool vip);
    void fillVipStrip();
    void fillProducts();

    bool onVipPage_;
    KeptList<Product, UI10503_L_CmmonStoreItem> products_;
    std::optional<VipPage> vipPage_; // From its first showing on.
};

} // namespace zizod
