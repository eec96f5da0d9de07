#pragma once

#include "controls/kept_list.h"
#include "features/common/rune_pet_icon_panel.h"

namespace zizod {

/// The player's heroes along the foot of the hero scene. The first few pop up one after the other.
class HeroStrip {
public:
    explicit HeroStrip(Ref<List> list);

    /// `complete` runs when all stand in the list, and never inside the call.
    void appear(std::function<void()> complete);
    /// Takes the roster's present records, adds new heroes at the end, and renews the tiles' hints.
    void refresh();

    /// The hero on whom the list's selection stands, be he shown yet or not.
    Ref<PetDto> picked() const { return tiles_.selected(); }
    /// Moves the list's selection to the first hero who fits, and scrolls there. False if none does.
    bool pick(const std::function<bool(const PetDto&)>& fits);
    /// Frames the shown hero's tile, and puts the list's selection on it.
    void mark(const std::string& packId);

private:
    void addNext();
    void fill(RunePetIconPanel& tile, const Ref<PetDto>& hero);

    Ref<List> list_;
    KeptList<PetDto, RunePetIconPanel, std::string> tiles_;
    std::vector<Ref<PetDto>> opening_;
    std::function<void()> complete_;
    std::string marked_, growing_;
};

} // namespace zizod
