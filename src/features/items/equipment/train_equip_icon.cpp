/*
 * Shows a hero's piece in its slot and marks his icon in the strip, with both marks drawn from the
 * same EquipFXVO hint, read for one piece in setData and over the hero's pieces in equipmentHint.
 */
#include "features/items/equipment/train_equip_icon.h"

#include "controls/button_looks.h"
#include "features/common/door.h"
#include "rules/gate_level.h"
#include "shell/gettext.h"
#include "shell/records/rows.h"
#include "ui/icon.h"

namespace zizod {
namespace {

constexpr Gate specialGate{GateLevel::specialEquipment, "召唤师等级{0}级解锁"};

// Keeps the highest hint among the pieces, so tipsIndex and HeroHint must rank in the same order:
// indexes 1 and 2 give HeroHint(2), and no marked piece gives none.
HeroHint equipmentHint(const PetDto& hero) {
    HeroHint best = HeroHint::none;
    for (const auto& piece : present(hero.equips))
        if (const EquipFXVO hint(hero, piece); hint.isTips()) best = std::max(best, HeroHint(hint.tipsIndex()));
    return best;
}

} // namespace

bool TrainEquipIcon::admits(const EquipDto& piece) { return !EquipDataModel::isSpecial(piece) || specialGate.admits(); }

void TrainEquipIcon::setData(Ref<EquipDto> piece, const PetDto& hero) {
    piece_ = std::move(piece);
    visible(bool(piece_));
    if (!piece_) return;
    showIcon(icon->iconPos, piece_);
    const bool open = EquipDataModel::isOpen(*piece_);
    showGrey(*icon, !open);
    openLv->visible(!open);
    openLv->lv->text(gettext("{0}级", specialGate.level()));
    const EquipFXVO hint(hero, piece_);
    tips->visible(hint.isTips());
    tips->select(hint.tipsIndex());
}

EquipPetIconPanel::EquipPetIconPanel(Ref<PetDto> hero) : RunePetIconPanel(std::move(hero), equipmentHint) {}

} // namespace zizod
