#include "features/shop/open_shop.h"

#include "features/guild/data/sociaty_data.h"
#include "features/shop/draws/new_pet_show_panel.h"
#include "ui/notice.h"

namespace zizod {

void openShop() { notOpenYet(); }

void openVip() { notOpenYet(); }

void openLimitedStores(int group) {
    if (group == OccultStoreDto::StoreGroup_Sociaty && !SociatyData::hasSociaty())
        return red("您尚未加入英灵殿，不能打开英灵殿商店！");
    if (limitedStoresGate.admits()) notOpenYet();
}

void announceMerchant(std::string, std::string, int, Callback<> done) { done(); }

void openDraws(DrawPool) {
    if (drawsGate.admits()) notOpenYet();
}

void revealHero(Ref<PetDto> hero, bool isNew, Callback<> closed) {
    if (!hero) return closed();
    openWindow<NewPetShowPanel>(hero, isNew, closed);
}

} // namespace zizod
