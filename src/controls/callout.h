#pragma once

#include "controls/control.h"

namespace zizod {

/// A bubble beside an object, with an arrow towards it. A touch outside, back and Escape close and dispose it.
class Callout : public Control {
public:
    enum From { any, sideways };
    enum Edge { top, right, bottom, left };

    /// A callout in the theme's look.
    Callout();

    /// Below the origin where there is room, else above, right or left of it; `sideways` tries only the last two.
    static Ref<Callout> show(Ref<DisplayObject> content, Ref<DisplayObject> origin, From from = any);
    /// Posts "close".
    void close(bool dispose = true);

    Ref<DisplayObject> backgroundSkin() const { return background_; }
    void backgroundSkin(Ref<DisplayObject> skin);
    Ref<DisplayObject> arrowSkin(Edge edge) const { return arrows_[edge]; }
    void arrowSkin(Edge edge, Ref<DisplayObject> skin);

protected:
    void layout() override;
    Point naturalSize() const override;

private:
    void standBeside(Rect origin, From from);
    void watchForDismissal();

    Ref<DisplayObject> background_, content_, arrows_[4];
    std::optional<Edge> arrowEdge_;
    Point aim_;
    Scope watching_;
    bool touchSeen_ = false;
};

} // namespace zizod
