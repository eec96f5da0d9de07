/*
 * Writes nine of the hero's numbers into one text field, a translated label and a value on each
 * line, and closes on the button.
 */
#include "features/heroes/scene/hero_more_info_win.h"

#include "base/text.h"
#include "controls/tap.h"
#include "shell/gettext.h"

namespace zizod {

void HeroMoreInfoWin::build() {
    const PetDto& hero = *hero_;
    // The order here is the order on screen. A hero without `closeDto` shows 0 in the last line.
    const std::pair<const char*, int> numbers[] = {
        {"战力：", hero.capability},
        {"攻击：", hero.attack},
        {"血量：", hero.hp},
        {"护甲：", hero.armor},
        {"回血：", hero.backHp},
        {"暴击：", hero.critAttack},
        {"抗暴：", hero.critDefend},
        {"暴伤：", hero.critHurt},
        {"先手：", hero.closeDto ? hero.closeDto->fristPoint : 0},
    };
    std::vector<std::string> lines;
    for (const auto& [label, number] : numbers) lines.push_back(gettext(label) + std::to_string(number));
    view->decTxt->vAlign(Side::start);
    view->decTxt->lineSpacing(4);
    view->decTxt->text(join(lines, "\n"));
    tap(view->okBtn, [this] { close(); });
}

} // namespace zizod
