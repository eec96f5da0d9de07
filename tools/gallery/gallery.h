#pragma once

#include "ui/toggle_group_sprite.h"

namespace zizod::gallery {

/// A row of tabs over a panel that shows one page of exhibits.
class Gallery : public Container {
public:
    Gallery();

private:
    void showPage();
    void fitStage();

    Ref<Container> backdrop_ = make<Container>(), body_ = make<Container>(), page_ = make<Container>();
    Ref<ToggleGroupSprite> tabs_ = make<ToggleGroupSprite>();
};

} // namespace zizod::gallery
