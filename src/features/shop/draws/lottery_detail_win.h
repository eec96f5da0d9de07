#pragma once

#include "controls/kept_list.h"
#include "messages/store.h"
#include "rules/shop_prices.h"
#include "ui/window.h"
#include "views/ui10391.h"

namespace zizod {

/// The things of one kind that a pool can give.
struct PrizeGroup : Counted {
    std::string title;
    std::vector<Ref<PackUnitDto>> units;
};

/// Heroes, their fragments, gear, its fragments and items, each with the best first; none that is empty.
std::vector<Ref<PrizeGroup>> prizeGroups(const StoreRandomDto& contents);

/// What a pool can give.
class LotteryDetailWin : public Window<UI10391> {
public:
    explicit LotteryDetailWin(DrawPool pool) : Window({.closeOutside = true}), pool_(pool) {}

private:
    void build() override;

    const DrawPool pool_;
    KeptList<PrizeGroup, UI10391_L_TitlePanel> groups_;
};

} // namespace zizod
