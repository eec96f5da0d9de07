#pragma once

#include "features/common/feeder.h"
#include "messages/pet.h"
#include "views/ui10081.h"

namespace zizod {

/// Experience potions for the shown hero, up to the player's own level.
class DrinkPanelControl : public EventDispatcher {
public:
    using View = UI10081_V_heroInfoPanel_autoButtomMC_drinkPanel;
    using Icons = Feeder::Icons;

    /// Posted on the panel when a hold begins and ends.
    static constexpr auto TOUCH_DOWM = "DrinkPanelControl.TOUCH_DOWM", TOUCH_UP = "DrinkPanelControl.TOUCH_UP";

    DrinkPanelControl(Ref<PetDto> hero, Ref<View> view);

    /// Shows this record and the backpack's present counts. Another hero ends the hold; the former gets his batch.
    void update(Ref<PetDto> hero);
    /// By the ids of their items.
    const Icons& GetDrinkIcons() const { return feeder_->icons(); }

private:
    Feeder::Rules rules();
    bool waitsForThePlayer() const;
    void onDispose() override { feeder_->dispose(); }

    Ref<View> view_;
    Ref<PetDto> hero_;
    Ref<Feeder> feeder_;
};

} // namespace zizod
