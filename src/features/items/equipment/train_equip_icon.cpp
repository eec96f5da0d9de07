#include "features/items/equipment/train_equip_icon.h"

#include "controls/button_looks.h"
#include "features/common/door.h"
#include "shell/gettext.h"
#include "shell/records/rows.h"
#include "ui/icon.h"

namespace zizod {
namespace {

constexpr Gate specialGate{&ZizodConfigDto::EQUIP_LIMIT_SPECIAL, "召唤师等级{0}级解锁"};

HeroHint equipmentHint(const PetDto& hero) {
    HeroHint best = HeroHint::none;
    for (const auto& piece : present(hero.equips))
        if (const EquipFXVO hint = hintOf(hero, piece); hint.isTips())
            best = std::max(best, HeroHint(hint.tipsIndex()));
    return best;
}

} // namespace

EquipFXVO hintOf(const PetDto& hero, Ref<EquipDto> piece) {
    EquipFXVO hint(hero, std::move(piece));
    hint.check();
    return hint;
}

bool TrainEquipIcon::isOpen(const EquipDto& piece) {
    return piece.type != EquipDto::EquipType_Special || specialGate.reached();
}

bool TrainEquipIcon::admits(const EquipDto& piece) { return isOpen(piece) || specialGate.admits(); }

void TrainEquipIcon::setData(Ref<EquipDto> piece, const PetDto& hero) {
    piece_ = std::move(piece);
    visible(bool(piece_));
    if (!piece_) return;
    showIcon(icon->iconPos, piece_);
    showGrey(*icon, !isOpen(*piece_));
    openLv->visible(!isOpen(*piece_));
    openLv->lv->text(gettext("{0}级", specialGate.level()));
    const EquipFXVO hint = hintOf(hero, piece_);
    tips->visible(hint.isTips());
    tips->select(hint.tipsIndex());
}

EquipetIconPanel::EquipetIconPanel(Ref<PetDto> hero) : RunepetIconPanel(std::move(hero), equipmentHint) {}

} // namespace zizod
