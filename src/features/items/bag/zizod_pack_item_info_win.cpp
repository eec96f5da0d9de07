/*
 * Describes one item or rune and, for a stack of the player's own, offers use and sale. Buttons
 * are connected once while building; the filling step can then run again whenever the backpack
 * changes the stack. A tap on the use button is routed by the item's logic type, to another window
 * or straight to the request.
 */
#include "features/items/bag/zizod_pack_item_info_win.h"

#include "controls/parts.h"
#include "controls/tap.h"
#include "features/heroes/open_heroes.h"
#include "features/items/bag/change_name_win.h"
#include "features/items/bag/stacks.h"
#include "features/items/bag/use_more_item_win.h"
#include "game/data/back_pack_data_model.h"
#include "game/data/pack_unit.h"
#include "game/data/pet_util.h"
#include "rules/items.h"
#include "shell/on.h"
#include "ui/icon.h"
#include "ui/icons/zizod_icon_win_manager.h"
#include "ui/notice.h"

namespace zizod {

namespace {

// A unit without an item record gives 0, which `isUsable` refuses, so its use button is disabled.
int logicOf(const Ref<PackUnitDto>& unit) {
    const auto item = itemOf(unit);
    return item ? item->logicType1 : 0;
}

bool isUsable(int logic) { return logic > 0 && logic != ItemLogic::HERO_FOOD && logic != ItemLogic::MATERIAL; }

// A rune lists all four numbers, zeros included, one to a line. Their font markup relies on the
// HTML mode that `build` turns on.
std::string descriptionOf(const Ref<PackUnitDto>& unit) {
    const auto rune = runeOf(unit);
    if (!rune) return getDecByDto(unit);
    const std::pair<const char*, int> numbers[] = {
        {"攻击：", rune->attack}, {"血量：", rune->hp}, {"防御：", rune->armor}, {"回血：", rune->backHp}};
    std::vector<std::string> lines;
    for (const auto& [label, number] : numbers)
        lines.push_back(gettext(label) + "<font color='#88B631'>" + std::to_string(number) + "</font>");
    return join(lines, "\n");
}

// Without heroes a null goes on, since `front` of an empty list is undefined.
void openPotionsOfFirstHero() {
    const auto heroes = PetUtil::getPetListAndSort();
    openHeroPotions(heroes.empty() ? nullptr : heroes.front());
}

} // namespace

void ZizodPackItemInfoWin::build() {
    const auto& win = view->win;
    win->decTxt->isHtmlText(true);
    win->haveDec->haveNumTxt->isHtmlText(true);
    showAll({win->haveDec, win->useBtn, win->sellBtn}, isMyself_);
    win->okBtn->visible(!isMyself_);
    for (const auto& button : {win->okBtn, win->closeBtn}) tap(button, [this] { close(); });
    tap(win->useBtn, [this] { use(); });
    tap(win->sellBtn, [this] { ZizodIconWinManager::instance().openSellWinToPopups(unit_); });
    if (itemOf(unit_)) tap(win->icon, [this] { openHeroCardOfFragment(as<ZizodPackItemDto>(unit_)); });
    fill();
    // A unit that isn't the player's own is filled once and follows neither the backpack nor a
    // renaming.
    if (!isMyself_) return;
    followStack(*this, unit_, [this] { fill(); });
    on(scope(), PackListEvent::CHANGE_NAME_SUCCESS, [this] { close(); });
}

void ZizodPackItemInfoWin::fill() {
    const auto& win = view->win;
    const Goods goods(unit_);
    showIcon(win->icon, unit_, {.number = false, .name = false});
    win->nameTxt->text(goods.name);
    win->decTxt->text(descriptionOf(unit_));
    win->praiceTxt->text(goods.price);
    win->haveDec->haveNumTxt->text(gettext("拥有<font color='#B9812E'>{0}</font>件", unit_->count));
    win->useBtn->isEnabled(isUsable(logicOf(unit_)));
    win->sellBtn->isEnabled(goods.price > 0);
}

void ZizodPackItemInfoWin::use() {
    const int logic = logicOf(unit_);
    // A stack of 5 opens the window for several pieces; a single pack goes on to the checks below.
    if (logic == ItemLogic::PACK && unit_->count != 1) return void(openWindow<UseMoreItemWin>(unit_));
    if (logic == ItemLogic::POTION) return openPotionsOfFirstHero();
    // `MORE_ROOM` is exempt, so it can still be used while the backpack is full.
    if (logic != ItemLogic::MORE_ROOM && BackPackDataModel::isFull()) return red("背包不足");
    if (logic == ItemLogic::RENAME_CARD) return void(openWindow<ChangeNameWin>(unit_));
    useStack(unit_);
}

} // namespace zizod
