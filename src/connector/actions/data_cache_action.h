#pragma once

#include "connector/request.h"
#include "messages/tables.h"

namespace zizod {

/// The static tables.
REQUEST_FAMILY(DataCacheAction, "/datacache/") { REQUEST(DataCacheDto, getData); };

} // namespace zizod
