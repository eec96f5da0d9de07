#pragma once

#include "messages/pet.h"
#include "ui/icons/icon_control.h"
#include "views/ui101.h"

namespace zizod {

/// What the mark in the corner of a hero's tile says. The numbers are its frames.
enum class HeroHint { none = -1, levelTooLow, ready };

/// Whether a quality step, a rune to wear or merge, or a star waits for the hero.
HeroHint growthHint(const PetDto& hero);

/// A hero in a strip of heroes: portrait, level and stars, and marks for the default team, the selection and a hint.
class RunePetIconPanel : public UI101_L_hero_RunepetIcon {
public:
    using Analysis = std::function<HeroHint(const PetDto&)>;

    /// A screen with hints of its own brings its analysis.
    explicit RunePetIconPanel(Ref<PetDto> hero, Analysis analysis = growthHint);

    void update(Ref<PetDto> hero);
    /// Brings only the hint up to date, after a change of the backpack.
    void runeAnalyze();

    Ref<PetDto> getData() const { return hero_; }
    bool hasTips() const { return canWear->visible(); }
    bool isSelected() const { return isSelect->visible(); }
    void isSelected(bool on) { isSelect->visible(on); }

private:
    Ref<PetDto> hero_;
    Analysis analysis_;
    Ref<IUIControl> portrait_;
};

/// The tile without a hint.
class DUHeroIcon : public RunePetIconPanel {
public:
    explicit DUHeroIcon(Ref<PetDto> hero) : RunePetIconPanel(std::move(hero), nullptr) {}
};

} // namespace zizod
