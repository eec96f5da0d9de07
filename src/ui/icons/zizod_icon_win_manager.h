#pragma once

#include <functional>

#include "display/display_object.h"

namespace zizod {

struct PackUnitDto;
struct PetDto;
struct StaticPlayerRole;

/// Opens the popup that tells about a unit. The popups belong to features, which fill in their openers at the start.
class ZizodIconWinManager {
public:
    static ZizodIconWinManager& instance();

    /// `isMyself`: the unit is the player's own, so its popup offers use and sale. None for what has no popup.
    Ref<DisplayObject> openWinToPopupsByPackUnitDto(const Ref<PackUnitDto>& unit, bool isMyself = true) const;
    Ref<DisplayObject> openSellWinToPopups(const Ref<PackUnitDto>& unit) const;

    std::function<Ref<DisplayObject>(Ref<PackUnitDto> itemOrRune, bool isMyself)> itemInfo;
    std::function<Ref<DisplayObject>(Ref<PetDto>)> heroCard;
    std::function<Ref<DisplayObject>(Ref<StaticPlayerRole>)> fashionInfo;
    std::function<Ref<DisplayObject>(Ref<PackUnitDto>)> sale;
};

} // namespace zizod
