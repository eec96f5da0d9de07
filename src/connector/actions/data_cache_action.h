#pragma once

#include "connector/request.h"
#include "messages/tables.h"

namespace zizod {

/// The static tables.
REQUEST_FAMILY(DataCacheAction, "/datacache/") { REPEATABLE(DataCacheDto, getData); };

} // namespace zizod
