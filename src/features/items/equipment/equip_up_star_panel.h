#pragma once

#include "features/items/equipment/equip_panel.h"
#include "features/items/equipment/piece_widgets.h"

namespace zizod {

/// A piece beside what one more star would make of it. A star is raised with materials, and taken back for diamonds.
class EquipUpStarPanel : public ITranControl {
public:
    EquipUpStarPanel();

    /// A preview that didn't come is asked for again at the next `update`.
    void allowAsking() { asked_ = {}; }

private:
    void fill() override;
    void fillNextStar();
    void askPreview();
    void raise();
    void confirmLowering();
    void lower(int heroId, Ref<EquipDto> piece);
    bool isStarMax() const { return piece_->factorLv >= piece_->maxFactorLv; }

    Ref<UI10086_L_panel_UpStarPanel> normal_ = make<UI10086_L_panel_UpStarPanel>();
    Ref<UI10086_L_panel_MaxStarPanel> highest_ = make<UI10086_L_panel_MaxStarPanel>();
    MaterialRow materials_{normal_->autoDown->packingMateral, 20};
    Ref<EquipDto> asked_; ///< The piece whose preview was asked for last.
};

} // namespace zizod
