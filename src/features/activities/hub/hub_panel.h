#pragma once

#include "controls/flow.h"
#include "display/container.h"
#include "messages/activity.h"
#include "shell/layers.h"

namespace zizod {

/// What the activity hub shows between its resource bar and its strip of tabs, for as long as that tab is current.
class HubPanel : public Container {
public:
    /// Takes a band as wide as the screen and so high.
    virtual void fit(double height) = 0;
};

/// A panel whose list reaches down to the strip.
template<class View> class ListPanel : public HubPanel {
public:
    void fit(double height) override { view->list->height(height - view->list->y()); }

protected:
    ListPanel() { add(view); }

    static constexpr Flow ROWS{.gapY = 8, .left = 24, .bottom = 8};
    const Ref<View> view = make<View>();
};

/// A panel of a fixed size, which stands in the middle.
template<class View> class CardPanel : public HubPanel {
public:
    void fit(double height) override {
        const Rect card = view->bg->bounds();
        view->place((Layers::SCENE_DESIGN_WIDTH - card.width) / 2, (height - card.y - card.height) / 2);
    }

protected:
    CardPanel() { add(view); }

    const Ref<View> view = make<View>();
};

/// "活动时间：6月1日 - 6月30日".
std::string activityTimeText(const PartyDto& activity);

} // namespace zizod
