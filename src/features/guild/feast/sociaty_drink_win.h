#pragma once

#include "features/guild/guild_parts.h"

namespace zizod {

/// The guild's feast: three drinks to buy, and the boxes that the happiness of all members opens.
class SociatyDrinkWin : public GuildWindow<UI1003_L_sociaty_DrinkWin> {
public:
    /// Fetches the feast first.
    static void openDrink();

    SociatyDrinkWin() : GuildWindow(WindowStyle{}) {}

private:
    void build() override;
    void fill();
    void showBoxes();
    void addCard(const DrinkRecordDto& offer);
    void drink(const Ref<StaticHappinessGain>& kind);
    void celebrate(const StaticHappinessGain& kind);

    Ref<DisplayObject> gains_;
};

/// What one box of the feast holds, and the button that claims it.
class FeastBoxWin : public GuildWindow<UI1003_L_sociaty_DrinkRewardWin> {
public:
    explicit FeastBoxWin(FeastBox box) : box_(box) {}

private:
    void build() override;
    void showState();
    void claim();

    FeastBox box_;
};

} // namespace zizod
