#pragma once

#include "display/touch.h"
#include "features/common/common_player_info.h"
#include "features/shop/draws/pool_carousel.h"
#include "ui/window.h"
#include "views/ui10390.h"

namespace zizod {

/// The hero draws: three pools to turn through, and below them a button for one draw and one for ten.
class LotteryWin : public Window<UI10390_L_lotteryPanel> {
public:
    explicit LotteryWin(DrawPool front) : Window({.back = Back::node}), firstInFront_(front) {}

    Ref<ZizodButton> getOneBtn() const { return view->oneBtn; }
    Ref<ZizodButton> closeBtn() const { return bar_->getCloseBtn(); }

private:
    void build() override;
    void touched(TouchEvent& touch);
    void fill();
    void draw(bool ten);

    const DrawPool firstInFront_;
    Ref<PoolCarousel> pools_;
    Ref<CommonPlayerInfo> bar_;
};

} // namespace zizod
