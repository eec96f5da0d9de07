#pragma once

#include "messages/pet.h"
#include "views/ui1011.h"

namespace zizod {

/// What the next rank of a fate weapon asks for, and the button for it.
class UpLevelPanel : public UI1011_L_panel_UpLvPanel {
public:
    /// Posted when the player can pay and asks for the rank, when they ask where fate items come from, and when they
    /// have seen enough.
    static constexpr auto UP_FATE = "UP_FATE", SHOW_FATE_COMEFROM = "SHOW_FATE_COMEFROM", BACK = "BACK";

    UpLevelPanel();

    void update(Ref<PetDto> hero);

private:
    bool mayRise() const;

    Ref<PetDto> hero_;
    int items_ = 0, gold_ = 0;
};

} // namespace zizod
