#pragma once

#include "messages/store.h"
#include "views/ui10506.h"

namespace zizod {

/// A currency that the limited stores take.
struct StoreCurrency {
    int id;
    int picture;          ///< Its set in a "priceIcon".
    const char* shortage; ///< Empty: the standard question.
};
/// Null for any other.
const StoreCurrency* currencyOf(const OccultStoreItemDto& ware);
void showWarePrice(const OccultStoreItemDto& ware, DisplayGroup& pictures, UITextField& amount);

/// Fills a cell of a store's grid. Its icon and its button call `pick`.
void fillWareCell(UI10506_L_limit_StoreItem& cell, const OccultStoreDto& store, const Ref<OccultStoreItemDto>& ware,
                  const std::function<void()>& pick);

} // namespace zizod
