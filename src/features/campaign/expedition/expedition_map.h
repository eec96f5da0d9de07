#pragma once

#include "controls/scroll_box.h"
#include "messages/expedition.h"

namespace zizod {

/// The expedition's road: floating points from the top down, with an arrow over the next one and those behind it
/// fading.
class ExpeditionMap : public ScrollBox {
public:
    struct Entrance {
        bool opens = false;  ///< A flash shows the next point before its arrow comes.
        bool glides = false; ///< It scrolls on to that point instead of standing there at once.
    };

    explicit ExpeditionMap(std::function<void(int pointId)> picked);

    void show(Entrance entrance);
    /// Opens a chest's lid.
    void showOpened(int pointId);

private:
    Ref<Container> addPoint(const ExpeditionPointDto& point, double longestDelay);
    void crown(Container& finalChest);
    void pointAt(const Container& button, bool chest, bool opens);
    void bringIntoSight(const Container& button, bool glides);

    std::function<void(int)> picked_;
    std::optional<double> furthest_;
};

} // namespace zizod
