#pragma once

#include "controls/display_group.h"
#include "display/image.h"
#include "features/campaign/data/instance_data.h"

namespace zizod {

/// The painting behind an area's stages. It is loaded when the area comes into sight, and fades in over the last one.
/// An area that has none lies on the map's own background.
class AreaLandscape {
public:
    explicit AreaLandscape(Ref<DisplayGroup> backgrounds) : backgrounds_(std::move(backgrounds)) {}

    void show(MapType map, int areaId);

private:
    void fadeIn(Ref<Texture> painting);

    Ref<DisplayGroup> backgrounds_;
    Ref<Image> shown_;
    Scope showing_;
};

} // namespace zizod
