#pragma once

#include "ui/icon.h"
#include "ui/ui_sprite.h"

namespace zizod {

class UI101_L_icon_PackIconCount;

/// An amount as markup: red where it falls short.
std::string redUnless(bool enough, const std::string& amount);

/// A material's icon with "owned/needed" below it; the owned number is red while it falls short.
class PackIconCountPanel : public UISprite {
public:
    PackIconCountPanel();

    void setDataWithLink(Ref<PackUnitDto> unit);
    /// Takes another unit, and draws it if an icon is there.
    void update(Ref<PackUnitDto> unit);
    /// Sets the number that is needed and looks into the backpack. Call it again when either has changed.
    void count(int needed);

    bool isEnough() const { return owned_ >= needed_; }
    Ref<PackIconPanel> icon() const { return icon_; }
    Ref<PackUnitDto> getData() const { return unit_; }

private:
    Ref<UI101_L_icon_PackIconCount> view_;
    Ref<PackIconPanel> icon_;
    Ref<PackUnitDto> unit_;
    int needed_ = 0, owned_ = 0;
};

} // namespace zizod
