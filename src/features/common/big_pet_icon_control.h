#pragma once

#include "controls/button_looks.h"
#include "shell/assets.h"
#include "ui/icons/hero_icon_controls.h"

namespace zizod {

/// Draws a hero's big portrait with its frame and marks into the part "icon" of a tile; in grey if it isn't owned.
class BigPetIconControl : public PetIconControl {
public:
    explicit BigPetIconControl(const Ref<DisplayObject>& part, bool isHave = true)
        : PetIconControl(part), isHave_(isHave) {
        showGrey(*parts.type, !isHave);
    }

protected:
    Ref<Texture> getIcon(const PetDto& hero) const override {
        return Assets::getHeroIconPath(hero.icon, true, !isHave_);
    }

private:
    bool isHave_;
};

} // namespace zizod
