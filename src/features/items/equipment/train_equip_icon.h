#pragma once

#include "features/common/runepet_icon_panel.h"
#include "game/data/equip_data_model.h"
#include "views/ui10086.h"

namespace zizod {

/// One of the six slots of the selected hero: his piece, a mark if it can be improved, or the level that opens it.
class TrainEquipIcon : public UI10086_L_icon_TrainEquipicon {
public:
    /// Without a piece the slot is empty.
    void setData(Ref<EquipDto> piece, const PetDto& hero);
    Ref<EquipDto> getData() const { return piece_; }

    /// Whether the player's level lets him work on such a piece; `admits` also tells him when not.
    static bool isOpen(const EquipDto& piece);
    static bool admits(const EquipDto& piece);

private:
    Ref<EquipDto> piece_;
};

/// What the piece's hint would be if it were checked now.
EquipFXVO hintOf(const PetDto& hero, Ref<EquipDto> piece);

/// A hero of the equipment scene's strip, marked if any of his pieces can be improved.
class EquipetIconPanel : public RunepetIconPanel {
public:
    explicit EquipetIconPanel(Ref<PetDto> hero);
};

} // namespace zizod
