#pragma once

#include "features/common/masks.h"
#include "features/tutorial/newbie_hand.h"

namespace zizod {

/// Leads the player's finger: a hand on a control, and a mask that leaves nothing else touchable. Both follow the
/// control when it scrolls or the window changes its size. They hide while something covers it, since the player must
/// be able to put that away, and go when the player has tapped it. There is one at a time.
class NewbiePointer : public Container {
public:
    /// `part`, in the control's own coordinates, is all of it that takes touches.
    static void pointAt(Ref<DisplayObject> control, std::optional<Rect> part = {});
    /// Shows a drag from one place to another, without a mask.
    static void showDrag(Ref<DisplayObject> from, Ref<DisplayObject> to);
    static void clear();
    /// Whether the player sees it.
    static bool leads();
    /// Where it asks for a tap, in stage units; or the two ends of the drag that it shows.
    static std::vector<Point> places();

    NewbiePointer(Ref<DisplayObject> control, std::optional<Rect> part, Ref<DisplayObject> dragTo);

private:
    static void show(Ref<NewbiePointer> pointer);
    void follow();
    /// In stage units.
    Rect openPart(const DisplayObject& control) const;
    /// Where a finger reaches it, if anywhere.
    std::optional<Point> spotIn(const Ref<DisplayObject>& control) const;

    Weak<DisplayObject> control_, dragTo_;
    std::optional<Rect> part_;
    const bool drags_;
    std::vector<Point> places_;
    std::pair<Rect, Rect> masked_; // The stage, and the hole.
    const Ref<GridMask> mask_ = make<GridMask>(0x000000);
    const Ref<NewbieHand> hand_ = make<NewbieHand>();
};

} // namespace zizod
