#pragma once

#include "messages/backpack.h"
#include "ui/window.h"
#include "views/ui100997.h"

namespace zizod {

/// The chest at the end of the expedition. It only shows the rewards: they are in the backpack already.
class ExpeditionBoxWin : public Window<UI100997> {
public:
    explicit ExpeditionBoxWin(std::vector<Ref<PackUnitDto>> rewards);

private:
    void build() override;
    void showRewards();

    std::vector<Ref<PackUnitDto>> rewards_;
};

} // namespace zizod
