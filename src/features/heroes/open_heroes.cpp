#include "features/heroes/open_heroes.h"

#include "features/heroes/my_hero_list_seletor.h"

namespace zizod {

void openHeroes() {
    if (heroesGate.admits()) notOpenYet();
}

void openHeroPotions(Ref<PetDto>) {
    if (heroesGate.admits()) notOpenYet();
}

void openEnchanting() {
    if (enchantingGate.admits()) notOpenYet();
}

void openRuneDetail(Ref<PackRuneDto>, Ref<PetDto>, int) { notOpenYet(); }

void openFormation(FormationRequest) { notOpenYet(); }

void closeFormation() {}

void openRecommendations() { notOpenYet(); }

void openContestRecommendations() { notOpenYet(); }

void openHeroPicker(Callback<Ref<PetDto>> picked) { openWindow<MyHeroListSeletor>(std::move(picked)); }

Ref<DisplayObject> openHeroCard(Ref<PetDto>) {
    notOpenYet();
    return {};
}

Ref<DisplayObject> openHeroCard(Ref<BattleMemberUnitDto>) {
    notOpenYet();
    return {};
}

Ref<DisplayObject> openHeroCard(Ref<PetbookVO>) {
    notOpenYet();
    return {};
}

Ref<DisplayObject> openHeroCardOfFragment(Ref<ZizodPackItemDto>) { return {}; }

} // namespace zizod
