#pragma once

#include "controls/scroll_box.h"
#include "features/activities/hub/hub_panel.h"
#include "ui/window.h"
#include "views/ui100991.h"

namespace zizod {

/// The activity hub: a strip of tabs that the server lists, and above it the panel of the current one.
class ActivityWinIII : public Window<UI100991> {
public:
    /// Begins with the tab of that `PartyType`; with `PartyType_Null` with what is new or has a reward.
    explicit ActivityWinIII(int firstTab) : firstTab_(firstTab) {}

private:
    struct Tab {
        Ref<PartyTypeDto> activity;
        Ref<UI100991_L_iconBtn> icon;
        Ref<DisplayObject> newMark;
    };

    void build() override;
    void resize() override;
    void addTab(Ref<PartyTypeDto> activity);
    void bringIntoView(const DisplayObject& tab);
    void chooseFirstTab();
    void choose(size_t index);
    void show(Ref<HubPanel> panel);
    void showDots();

    const int firstTab_;
    std::vector<Tab> tabs_;
    std::optional<size_t> current_;
    Scope whileCurrent_;
    Ref<DisplayObject> bar_;
    Ref<ScrollBox> strip_ = make<ScrollBox>();
    Ref<HubPanel> panel_;
};

} // namespace zizod
