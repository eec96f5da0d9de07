/*
 * Lists the player's heroes in sorted order and hands the chosen one to the caller's callback
 * before closing.
 */
#include "features/heroes/my_hero_list_selector.h"

#include "game/data/pet_team_data.h"
#include "game/data/pet_util.h"
#include "shell/gettext.h"
#include "ui/icon.h"

namespace zizod {
namespace {

void fillRow(const Ref<UI101_L_selector_HeroItem>& row, const Ref<PetDto>& hero) {
    row->lv->text(gettext("LV.") + std::to_string(hero->grade));
    row->nameTxt->text(PetUtil::nameWithQuality(*hero));
    row->att->text(hero->attack);
    row->hp->text(hero->hp);
    row->arrmor->text(hero->armor);
    row->backHP->text(hero->backHp);
    showIcon(row->iconPoint, hero, {.scale = 1.25});
}

} // namespace

void MyHeroListSelector::build() {
    auto heroes = PetTeamData::AllPetsList();
    std::ranges::sort(heroes, PetUtil::heroUpSortPet);
    // The list needs its view, key and row filler before show() gives it heroes.
    heroes_ = {view->myList, {.gapY = 8}, &PetDto::staticId, fillRow};
    heroes_.show(std::move(heroes));
    heroes_.onPick([this] { pick(); });
}

void MyHeroListSelector::pick() {
    const auto hero = heroes_.selected();
    // Without a selection nothing is reported and the window stays open.
    if (!hero) return;
    picked_(hero);
    close();
}

} // namespace zizod
