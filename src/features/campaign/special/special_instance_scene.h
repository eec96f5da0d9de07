#pragma once

#include "display/countdown.h"
#include "features/campaign/special/special_picker.h"
#include "ui/window.h"

namespace zizod {

/// The activity instances and the world boss: their figures, and below them the attempts, the buff and the fight of the
/// one that is selected.
class SpecialInstanceScene : public Window<UI20401> {
public:
    explicit SpecialInstanceScene(int index = 0) : Window({.back = Back::node}), firstIndex_(index) {}

private:
    void build() override;
    void fill();
    void showBuff(const PartyInstanceDto& entry);
    void showBossClock(const PartyInstanceDto& boss);
    void fight();
    void fightWorldBoss(const PartyInstanceDto& boss);
    void goOnWithStamina();
    void staminaCame();
    void chooseDifficulty();

    int firstIndex_;
    std::optional<SpecialPicker> picker_;
    Countdown bossClock_;
    bool waitsForStamina_ = false;
};

} // namespace zizod
