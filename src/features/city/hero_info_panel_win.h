#pragma once

#include "ui/animation/skeletal_loader.h"
#include "ui/window.h"
#include "views/ui10041.h"

namespace zizod {

/// The player's own page: the figure in its present look, level and power, what the fashions add, the achievements'
/// badges, and the ways to a new name and to the sounds.
class HeroInfoPanelWin : public Window<UI10041> {
public:
    HeroInfoPanelWin() : Window({.back = Back::node}) {}

private:
    void build() override;
    void fill();
    void showFashion();
    void offerUserCentre();

    Ref<UI10041_V_heroInfoPanel> panel_;
    Ref<SkeletalLoader> figure_;
};

/// A new name, for diamonds.
class ChangeNamePanel : public Window<UI10041_L_ChangeNamePanel> {
public:
    ChangeNamePanel() : Window({.closeOutside = true}) {}

private:
    void build() override;
    void confirm();
    void rename(const std::string& name);
};

/// Switches music and effects on and off.
class SystemPanel : public Window<UI10041_L_SystemPanel> {
public:
    SystemPanel() : Window({.closeOutside = true}) {}

private:
    void build() override;
    void showSwitches();
};

} // namespace zizod
