#pragma once

#include "controls/scroll_box.h"
#include "views/ui1004.h"

namespace zizod {

/// The town that scrolls before its landscape: the buildings, what each opens, and the marks on them.
class Town : public Container {
public:
    static constexpr auto INSTANCE_HAND_NAME = "INSTANCE_HAND_NAME", NBPVP_HAND_NAME = "NBPVP_HAND_NAME",
                          CITY_HAND_NAME = "nbHand";

    explicit Town(UI1004& view);

    const Ref<UI1004_V_buildingParts> parts;
    const Ref<ScrollBox> scroller = make<ScrollBox>();

    void fit(double width, double height);
    /// Brings this height of the town to the middle of the stage, as far as the town's ends allow.
    void centreOn(double y);
    /// Scrolls only as far down as it takes to bring the campaign's sign above this line of the stage.
    void showCampaignAbove(double line);
    /// It has scrolled to its place, or needn't.
    bool misScrolled() const { return misScrolled_; }
    /// The circle that leads a new player to the campaign.
    void setInstanceHand(bool on);
    /// The mark on the stores says that they sell what the player's team needs.
    void updateLimitTip();

private:
    void raiseBuildings();
    void watchMarks();
    void followWithLandscape();
    void openPvp();
    void openStores();

    Ref<Container> landscape_;
    std::optional<int> wantedStore_;
    bool misScrolled_ = false;
};

} // namespace zizod
