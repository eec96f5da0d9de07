#pragma once

#include "features/shop/open_shop.h"
#include "ui/window.h"
#include "views/ui101.h"

namespace zizod {

/// A merchant's words, typed out in a dialogue box that takes no touches and closes by itself.
class LimitNotifyPanel : public Window<UI101_L_common_nbTips> {
public:
    static constexpr double PLAY_SPEED = 0.1;

    /// Only the words before the first ";" are shown.
    LimitNotifyPanel(std::string content, std::string nickName, MerchantIcon icon);

private:
    void build() override;
    void resize() override;
    void type(size_t piece);

    const std::vector<std::string> pieces_;
    const std::string nickName_;
    const MerchantIcon icon_;
    Rect box_;
};

} // namespace zizod
