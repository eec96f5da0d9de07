#pragma once

#include "features/heroes/rune_stars.h"
#include "views/ui10081.h"

namespace zizod {

/// One of a hero's six slots: the rune that it asks for, grey until it is worn, and what the player can do about it.
class RuneIsUseControl {
public:
    enum State {
        NONE_EQUIP, ///< The backpack holds none.
        NO_EQUIP,   ///< It holds one, but the hero's level is too low.
        TOGETHER,   ///< One can be merged.
        EQUIP,      ///< One can be put on.
        EQUIPPED,
    };

    explicit RuneIsUseControl(Ref<UI10081_L_hero_RuneIsUse> view);

    /// Without a rune the slot is empty.
    void setData(Ref<PackRuneDto> rune, State state);

    Ref<PackRuneDto> data() const { return rune_; }
    State equip() const { return state_; }
    Ref<UI10081_L_hero_RuneIsUse> ui() const { return view_; }

private:
    void showMark();

    Ref<UI10081_L_hero_RuneIsUse> view_;
    Ref<RuneStars> stars_ = make<RuneStars>();
    Ref<PackRuneDto> rune_;
    State state_ = NONE_EQUIP;
};

} // namespace zizod
