#pragma once

#include "features/heroes/rune_stars.h"

namespace zizod {

/// One of the six slots round the hero: the rune that he wears there with its stars, dimmed while another is chosen.
class RuneControl {
public:
    /// `chosen` runs at a tap on a worn rune.
    RuneControl(Ref<UISprite> slot, std::function<void()> chosen);

    /// A rune that isn't worn leaves the slot empty.
    void setData(const Ref<PackRuneDto>& rune, bool dimmed);
    Ref<UISprite> ui() const { return slot_; }

private:
    Ref<UISprite> slot_;
    Ref<Container> icon_ = make<Container>();
    Ref<RuneStars> stars_ = make<RuneStars>();
};

} // namespace zizod
