/*
 * Hangs one callback on two notifications, a new server date and a VIP update, within the owner's
 * scope.
 */
#include "features/common/day_counts.h"

#include "features/shop/data/store_data.h"
#include "shell/on.h"
#include "shell/server_time.h"

namespace zizod {

void whenDayCountsChange(Scope& owner, std::function<void()> fetch) {
    for (const char* change : {ServerTimeManager::DATE_CHANGE, StoreData::VIP_UPDATE}) on(owner, change, fetch);
}

} // namespace zizod
