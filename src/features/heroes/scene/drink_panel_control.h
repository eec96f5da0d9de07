#pragma once

#include "features/common/exp_bar_control.h"
#include "features/common/long_touch_control.h"
#include "messages/item.h"
#include "messages/pet.h"
#include "ui/icons/pack_icon_panel.h"
#include "views/ui10081.h"

#include <map>

namespace zizod {

/// Experience potions, fed ten a second while a finger holds one. Bar and counts run ahead of the server, which hears
/// of a whole batch when the finger is lifted, a level is reached or a stack is empty. The batch is only shown: the
/// hero's record and the backpack change with the reply alone.
class DrinkPanelControl : public EventDispatcher {
public:
    using View = UI10081_V_heroInfoPanel_autoButtomMC_drinkPanel;
    using Icons = std::map<int, Ref<PackIconPanel>>;

    /// Posted on the panel when a hold begins and ends.
    static constexpr auto TOUCH_DOWM = "DrinkPanelControl.TOUCH_DOWM", TOUCH_UP = "DrinkPanelControl.TOUCH_UP";

    DrinkPanelControl(Ref<PetDto> hero, Ref<View> view);

    /// Shows this record and the backpack's present counts. Another hero ends the hold; the former gets his batch.
    void updata(Ref<PetDto> hero);
    /// By the ids of their items.
    const Icons& GetDrinkIcons() const { return icons_; }

private:
    struct Potion {
        Ref<ZizodItemDto> item;
        Ref<Container> holder;
    };
    struct Batch {
        std::string heroId;
        Ref<ZizodPackItemDto> stack;
        int count = 0;
        bool sent = false;
    };

    void addPotion(int itemId, Ref<Container> holder, Ref<UITextField> caption);
    void show(BarChange change);
    Ref<ZizodPackItemDto> stockOf(const Potion& potion) const;
    int experience() const;
    bool atPlayersLevel() const;

    bool press();
    void simulateDrink();
    void release();
    void endHold();
    void callUp();
    void onDispose() override;

    Ref<View> view_;
    Ref<PetDto> hero_;
    Ref<ExpBarControl> bar_;
    Ref<LongTouchControl> hold_;
    std::vector<Potion> potions_;
    Icons icons_;
    const Potion* held_ = nullptr;
    Batch batch_;
};

} // namespace zizod
