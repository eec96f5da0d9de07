/*
 * Lists what a hero's affection gives now and what the next level adds. One table pairs each label
 * with its present and next field, and the same formatter writes both lists. The hero must come
 * with a closeDto, which is read without a check.
 */
#include "features/growth/affection/beforehand_info_win.h"

#include "controls/tap.h"
#include "game/data/pet_util.h"
#include "shell/gettext.h"
#include "ui/icon.h"

namespace zizod {
namespace {

// The member pointers let one loop read either value from the same record. A new bonus needs just
// a row in the table.
struct Bonus {
    const char* label;
    int32_t CloseDto::*now, CloseDto::*next;
};

constexpr Bonus BONUSES[] = {{"攻击", &CloseDto::attack, &CloseDto::next_attack},
                             {"血量", &CloseDto::hp, &CloseDto::next_hp},
                             {"护甲", &CloseDto::armor, &CloseDto::next_armor},
                             {"回血", &CloseDto::backHp, &CloseDto::next_backHp},
                             {"暴击", &CloseDto::critAttack, &CloseDto::next_critAttack},
                             {"暴伤", &CloseDto::critHurt, &CloseDto::next_critHurt},
                             {"抗暴", &CloseDto::critDefend, &CloseDto::next_critDefend}};

/// Two to a line, without those that are 0.
std::string listOf(const std::function<int(const Bonus&)>& valueOf) {
    std::string list;
    int entries = 0;
    for (const Bonus& bonus : BONUSES) {
        const int value = valueOf(bonus);
        if (value <= 0) continue;
        list += gettext(bonus.label) + "+" + std::to_string(value) + "     ";
        // Only printed entries count, so a skipped one leaves no gap. Attack 5, health 0, armour 3
        // and recovery 2 give two entries on the first line and one on the second.
        if (++entries % 2 == 0) list += "\n";
    }
    return list;
}

} // namespace

void BeforehandInfoWin::build() {
    const CloseDto& bond = *hero_->closeDto;
    view->nameTxt->text(hero_->name);
    view->lvTxt->text("Lv." + std::to_string(bond.closeGrade));
    view->label->text(PetUtil::getGoodFeelNameByPetDto(*hero_));
    showIcon(view->iconPos, hero_);

    view->decTxt->autoScale(true);
    for (const auto& text : {view->decTxt, view->nextDecTxt}) text->vAlign(Side::start);
    view->decTxt->text(bond.closeGrade == 0 ? gettext("赠送美食可以提升英雄好感度等级，能获得大量属性奖励哦！")
                                            : listOf([&](auto& bonus) { return bond.*bonus.now; }));
    view->nextDecTxt->text(
        bond.closeGrade >= bond.maxCloseGrade ? gettext("好感度等级已达到上限！") : listOf([&](auto& bonus) {
            // Shows the gain, not the new total: 50 now and 65 next read +15. Subtracting as
            // doubles can't overflow the 32-bit range.
            return toWhole(double(bond.*bonus.next) - bond.*bonus.now);
        }));
    tap(view->okBtn, [this] { close(); });
}

} // namespace zizod
