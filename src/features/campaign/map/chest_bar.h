#pragma once

#include "messages/campaign.h"
#include "ui/window.h"
#include "views/ui10060.h"

namespace zizod {

/// Fills the holder with an area's star chests, the last at its origin and the others to the left. Each is named after
/// its place in the row, from "0".
void showChests(Container& holder, Ref<AreaDto> area);

/// What a star chest holds, and the button that opens it.
class StarBoxWin : public Window<UI10060_L_Instance_BoxWin> {
public:
    StarBoxWin(int areaId, Ref<AreaStarBoxDto> chest);

    Ref<DisplayObject> getOpenBtn() const;

private:
    void build() override;
    void claim();

    int areaId_;
    Ref<AreaStarBoxDto> chest_;
};

} // namespace zizod
