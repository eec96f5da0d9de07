#pragma once

#include "features/heroes/book/rune_pet_icon_call_panel.h"
#include "features/heroes/enchant/enchant_materials.h"
#include "features/heroes/enchant/rune_control.h"
#include "ui/window.h"

namespace zizod {

/// Enchanting: the player picks a hero and one of the runes that he wears, and feeds it materials from the backpack.
class UpgradeRuneScene : public Window<UI100816> {
public:
    UpgradeRuneScene() : Window({.back = Back::node}) {}

    /// As if he had been picked.
    void selectHero(Ref<PetDto> hero);

private:
    static constexpr int NO_SLOT = -1;

    void build() override;
    void pickHero();
    void selectedRune(int slot);
    void enchant();
    void celebrate(int slot, bool risen);
    void onDispose() override;

    void fill();
    void showHero(const Ref<PetDto>& hero);
    void showNumbers(const Ref<RuneDto>& rune);
    void showExperience(bool move);
    bool takesMore() const;

    Ref<PetDto> hero() const;
    Ref<PackRuneDto> runeIn(int slot) const;
    bool wearsAny() const;
    /// The chosen one; none if it is no longer worn.
    Ref<RuneDto> rune() const;
    int experience() const;

    int heroId_ = 0, slot_ = NO_SLOT;
    std::vector<RuneControl> slots_;
    std::optional<EnchantMaterials> materials_;
    Ref<RunePetIconCallPanel> heroTile_;
    Ref<ExpBarControl> bar_;
};

} // namespace zizod
