#pragma once

#include "controls/kept_list.h"
#include "display/countdown.h"
#include "features/common/touch_slide.h"
#include "features/growth/wardrobe/fashion_view.h"
#include "ui/window.h"
#include "views/ui10042.h"

namespace zizod {

/// The wardrobe: all fashions for the player's gender, to look at, to buy and to wear.
class PutOnFashionWin : public Window<UI10042_L_fashion_PutOnFashionWin> {
public:
    PutOnFashionWin() : Window({.back = Back::node}) {}

private:
    /// What the button under the figure does. The numbers are its sets.
    enum class State { wear, buy, worn, notForSale };

    void build() override;
    void fillTile(Container& tile, const Ref<StaticPlayerRole>& fashion) const;
    void turn(int by);
    void show(Ref<StaticPlayerRole> fashion);
    void refresh();
    void showTime(const Ref<FashionInfoDto>& owned);
    State state() const;

    void act();
    void buy();
    void wear();

    std::vector<Ref<StaticPlayerRole>> fashions_;
    Ref<StaticPlayerRole> shown_;
    KeptList<StaticPlayerRole, Container> tiles_;
    std::optional<FashionView<UI10042_L_fashion_PutOnFashionWin>> figure_;
    Ref<TouchSlide> swipe_;
    Countdown countdown_;
};

} // namespace zizod
