/*
 * Picks the popup for a unit by its class and calls the opener that a feature has put into the
 * matching field. Items and runes share one opener, and a fashion is passed on as its role. The
 * result is null if no class fits or the field is still empty.
 */
#include "ui/icons/zizod_icon_win_manager.h"

#include "messages/fashion.h"
#include "messages/pet.h"

namespace zizod {
namespace {

template<class Opener, class... Values> Ref<DisplayObject> open(const Opener& opener, const Values&... values) {
    // Calling an empty `std::function` would throw, so an opener that isn't filled in gives null
    // instead.
    return opener ? opener(values...) : nullptr;
}

} // namespace

ZizodIconWinManager& ZizodIconWinManager::instance() {
    static ZizodIconWinManager manager;
    return manager;
}

Ref<DisplayObject> ZizodIconWinManager::openWinToPopupsByPackUnitDto(const Ref<PackUnitDto>& unit,
                                                                     bool isMyself) const {
    if (as<ZizodPackItemDto>(unit) || as<PackRuneDto>(unit)) return open(itemInfo, unit, isMyself);
    if (const auto hero = as<PetDto>(unit)) return open(heroCard, hero);
    if (const auto fashion = as<PackRoleDto>(unit); fashion && fashion->role) return open(fashionInfo, fashion->role);
    return {};
}

Ref<DisplayObject> ZizodIconWinManager::openSellWinToPopups(const Ref<PackUnitDto>& unit) const {
    return open(sale, unit);
}

} // namespace zizod
