#pragma once

#include "connector/request.h"
#include "messages/player.h"

namespace zizod {

/// The customer service.
REQUEST_FAMILY(OtherAction, "/other/") { REPEATABLE(CustomTokenDto, customToken); };

} // namespace zizod
