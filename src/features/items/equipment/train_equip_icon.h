#pragma once

#include "features/common/rune_pet_icon_panel.h"
#include "game/data/equip_data_model.h"
#include "views/ui10086.h"

namespace zizod {

/// One of the six slots of the selected hero: his piece, a mark if it can be improved, or the level that opens it.
class TrainEquipIcon : public UI10086_L_icon_TrainEquipicon {
public:
    /// Without a piece the slot is empty.
    void setData(Ref<EquipDto> piece, const PetDto& hero);
    Ref<EquipDto> getData() const { return piece_; }

    /// Whether the player has the level to work on such a piece. If not, he is told.
    static bool admits(const EquipDto& piece);

private:
    Ref<EquipDto> piece_;
};

/// A hero of the equipment scene's strip, marked if any of his pieces can be improved.
class EquipPetIconPanel : public RunePetIconPanel {
public:
    explicit EquipPetIconPanel(Ref<PetDto> hero);
};

} // namespace zizod
