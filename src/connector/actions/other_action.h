#pragma once

#include "connector/request.h"
#include "messages/player.h"

namespace zizod {

/// The customer service.
REQUEST_FAMILY(OtherAction, "/other/") { REQUEST(CustomTokenDto, customToken); };

} // namespace zizod
