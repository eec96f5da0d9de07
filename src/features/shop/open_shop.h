#pragma once

#include "features/common/door.h"
#include "messages/pet.h"
#include "messages/store.h"
#include "rules/gate_level.h"
#include "rules/shop_prices.h"

namespace zizod {

inline constexpr Gate limitedStoresGate{GateLevel::limitedStores};
inline constexpr Gate drawsGate{GateLevel::draws};

/// The top-up shop, which sells diamonds. Nothing while it is the window on top.
void openShop();
/// The same on its VIP page.
void openVip();

/// The stores whose wares change, on an `OccultStoreDto::StoreGroup_`. The guild's is only for its members.
void openLimitedStores(int group = OccultStoreDto::StoreGroup_Occult);
/// Who speaks, in the order of his pictures.
enum MerchantIcon { COMMON_ICON, GOBLIN_ICON, OCCULT_ICON };
/// A merchant tells that a store has opened; `done` runs when the player has heard it all.
void announceMerchant(std::string words, std::string speaker, MerchantIcon icon = COMMON_ICON, Callback<> done = {});

void openDraws(DrawPool pool = DrawPool::heroes);
/// Presents a hero that the player has got, a new one with its name and stars, until a touch closes it.
void revealHero(Ref<PetDto> hero, bool isNew = true, Callback<> closed = {});

} // namespace zizod
