#pragma once

#include "features/growth/data/destined_utensil_util.h"
#include "ui/window.h"
#include "views/ui1011.h"

namespace zizod {

/// Asks whether to pay for the fosterings that go beyond the free ones.
class SupplementPrice : public Window<UI1011_L_win_SupplementPrice> {
public:
    SupplementPrice(int optionId, int times, Callback<> confirmed)
        : Window({.closeOutside = true}), option_(DestinedUtensilUtil::option(optionId)), times_(times),
          confirmed_(std::move(confirmed)) {}

private:
    void build() override;

    DestinedUtensilVO option_;
    int times_;
    Callback<> confirmed_;
};

} // namespace zizod
