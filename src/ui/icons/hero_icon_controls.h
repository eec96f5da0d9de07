#pragma once

#include "messages/pet.h"
#include "shell/records/lineup_vo.h"
#include "shell/records/petbook_vo.h"
#include "ui/icons/icon_control.h"

namespace zizod {

/// A hero (`PetDto`): portrait, frame and mark of its quality, rating, and, after `showNum`, its level.
class PetIconControl : public IconControl {
public:
    explicit PetIconControl(const Ref<DisplayObject>& view);

    void data(const Ref<Counted>& record) override;
    void hideNum() override;
    void showNum() override;
    void showNumBg() override { parts.numBg->visible(true); }
    /// Hides the marks of rating and quality.
    void hideScore() { showMarks(false); }

protected:
    virtual Ref<Texture> getIcon(const PetDto& hero) const;
    void showRanks(int quality, int score, int grade);
    void showMarks(bool shown);
};

/// An entry of the hero book (`PetbookVO`): grey while the hero isn't owned, a placeholder while it is locked.
class NotHasPetIconControl : public PetIconControl {
public:
    using PetIconControl::PetIconControl;

    void data(const Ref<Counted>& record) override;
    /// Changes the entry, and the picture with it.
    void isHas(bool owned);

protected:
    Ref<Texture> getIcon(const PetDto& hero) const override;

private:
    Ref<PetbookVO> entry_;
    bool locked_ = false;
};

/// A hero of a line-up (`LineupPetVO`), with marks only if the entry has a rating.
class LineupPetVOControl : public PetIconControl {
public:
    using PetIconControl::PetIconControl;

    void data(const Ref<Counted>& record) override;

private:
    bool rated_ = true;
};

/// A hero in a battle's line-up (`BattleMemberUnitDto`).
class BattleUnitIconControl : public PetIconControl {
public:
    using PetIconControl::PetIconControl;

    void data(const Ref<Counted>& record) override;
};

} // namespace zizod
