#pragma once

#include "controls/scroll_box.h"
#include "features/campaign/data/instance_data.h"

namespace zizod {

class StageButton;

/// How a page comes on.
struct PageEntrance {
    bool dropIn = false;
    int highlighted = 0;   ///< This stage is circled, and opens by itself.
    int focused = 0;       ///< The stage to play next, or the one just played.
    bool firstWin = false; ///< Of the focused stage: its stars light, and the next stage opens.
};

/// One page of the campaign map: an area's title and its stages.
class InstanceListItemRenderer : public Control {
public:
    /// It is empty until it is played. The title hangs at `titleTop`, and `footer` covers so much of its lower edge.
    InstanceListItemRenderer(Ref<AreaDto> area, MapType map, double titleTop, double footer);

    /// Lays the stages out, unless that has been done.
    void play(PageEntrance entrance = {});
    /// A stage falls, lights its stars or opens, and none takes a tap.
    bool busy() const { return busy_; }
    /// None while the page takes no taps or scrolls, and for a stage that it first has to scroll to.
    Ref<DisplayObject> getBtnById(int id);

protected:
    void layout() override;

private:
    void addTitle();
    void dropTitle();
    void setEffects();
    void placeMarks();
    void celebrate(StageButton& won);
    void openNext(StageButton& won);
    void bringIntoView(const StageButton& button);
    void busy(bool on);
    void open(const InstanceDto& stage);
    void openTreasure(int stageId);
    Ref<StageButton> buttonOf(int id) const;

    Ref<AreaDto> area_;
    MapType map_;
    double titleTop_, footer_;
    PageEntrance entrance_;
    Ref<ScrollBox> scroll_ = make<ScrollBox>();
    Ref<Control> sheet_ = make<Control>();
    Ref<Container> field_ = make<Container>();
    Ref<DisplayObject> title_;
    std::vector<Ref<StageButton>> buttons_;
    int falling_ = 0;
    bool busy_ = false;
};

} // namespace zizod
