#pragma once

#include "features/common/touch_slide.h"
#include "messages/rival.h"
#include "views/ui10280.h"

namespace zizod {

/// The rivals on offer, side by side in the order of their ranks. A swipe brings the next one into the middle, and a
/// tap on a figure shows that player's defence.
class RivalCards : public Container {
public:
    /// Swipes count all over `area`, whose middle is that of the row. In the middle stands the player with the id
    /// `chosen` if he is among them.
    RivalCards(std::vector<Ref<RivalPlayerDto>> rivals, const Ref<DisplayObject>& area, const std::string& chosen);

    /// The player in the middle; empty when there is none.
    std::string currentId() const;

private:
    using Card = UI10280_L_RivalItem;

    Ref<Card> makeCard(const RivalPlayerDto& rival);
    void move(int by);
    double placeOf(int index) const;
    double scaleOf(int index) const;
    double alphaOf(int index) const;
    Ref<DisplayObject> figureOf(int index) const;
    double facing(int index) const;
    void markCurrent();

    std::vector<Ref<Card>> cards_;
    Ref<TouchSlide> swipe_;
    int current_ = 0;
    bool isMoving_ = false, swiped_ = false;
};

} // namespace zizod
