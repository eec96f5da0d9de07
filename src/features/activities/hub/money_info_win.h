#pragma once

#include "views/ui101.h"

namespace zizod {

/// A strip with the player's gold, diamonds and stamina, for a screen without the resource bar. What its close button
/// does is up to that screen.
class MoneyInfoWin : public Container {
public:
    MoneyInfoWin();

    const Ref<UI101_L_common_MoneyInfoWin> ui = make<UI101_L_common_MoneyInfoWin>();
};

} // namespace zizod
