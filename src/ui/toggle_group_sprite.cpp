/*
 * Adding a child also enters it into the toggle group, which ends together with the container.
 */
#include "ui/toggle_group_sprite.h"

namespace zizod {

void ToggleGroupSprite::addAt(Ref<DisplayObject> child, int index) {
    toggleGroup->add(child);
    UISprite::addAt(child, index);
}

void ToggleGroupSprite::onDispose() {
    toggleGroup->dispose();
    UISprite::onDispose();
}

} // namespace zizod
