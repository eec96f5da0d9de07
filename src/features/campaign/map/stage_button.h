#pragma once

#include "messages/campaign.h"
#include "views/ui10060.h"

namespace zizod {

class SkeletalLoader;

/// One stage on the map: an isle with its building or its boss, its stars, and the marks that it can wear.
class StageButton : public Container {
public:
    using Step = std::function<void()>;

    /// `open` runs at a tap on the stage, `openTreasure` at one on the marker of its offer.
    StageButton(Ref<InstanceDto> stage, Step open, Step openTreasure);

    const InstanceDto& stage() const { return *stage_; }
    /// The lower edge of its place on the page.
    double bottom() const;

    void dropIn(double delay, Step landed);
    void bob(double delay);

    void showStars(int lit);
    /// One after the other, as many as the stage has.
    void lightStars(Step done);
    /// The flash of a stage that has just opened.
    void playOpening(Step done);
    void markCurrent();
    void highlight();
    /// The tutorial's hand.
    void pointOut();

private:
    void addFigure(Step open);
    void addTreasureMarker(Step openTreasure);
    Ref<DisplayObject> addMark(const char* name, Point at);
    Point middle() const;
    Ref<DisplayGroup> star(int index) const;

    Ref<InstanceDto> stage_;
    Step open_;
    Ref<UI10060_L_instanceBtn> view_;
    Ref<SkeletalLoader> figure_;
    Point home_;
    int starsToLight_ = 0;
};

} // namespace zizod
