#pragma once

#include "messages/backpack.h"
#include "views/ui1012.h"

namespace zizod {

/// A food with its name in the colour of its quality, and how many the player holds.
class FoodIcon : public UI1012_L_icon_FoodIcon {
public:
    FoodIcon();

    void setData(Ref<ZizodPackItemDto> stock, bool grey);
};

} // namespace zizod
