#pragma once

#include "connector/request.h"
#include "messages/fashion.h"

namespace zizod {

/// The god soul and the player's looks.
REQUEST_FAMILY(GodSoulAction, "/godsoul/") {
    REPEATABLE(GodSoulInfoDto, getGodSoulInfo);
    REQUEST(GodSoulInfoDto, fosterGodSoul, (int32_t, count));
    REQUEST(BuyFashionDto, buyFashion, (int32_t, fashionId));
    REQUEST(ChangeFashionDto, changeFashion, (int32_t, fashionId));
};

} // namespace zizod
