#pragma once

#include "controls/scroll_box.h"
#include "messages/campaign.h"
#include "ui/window.h"
#include "views/ui10068.h"

namespace zizod {

/// What a sweep has brought, a row for each fight.
class CommonSweepWin : public Window<UI10068> {
public:
    /// Puts the gains of all fights into the backpack. The window only shows them.
    static void collect(const InstanceClearResult& result);
    static void openSweep(Ref<InstanceClearResult> result) { openWindow<CommonSweepWin>(result); }
    explicit CommonSweepWin(Ref<InstanceClearResult> result);

private:
    void build() override;
    void playRows();
    void rowFinished();
    void showEnding();

    std::vector<Ref<PetOrItemDto>> fights_;
    Ref<ScrollBox> area_ = make<ScrollBox>();
    Ref<Control> sheet_ = make<Control>();
    double rowHeight_ = 0;
    int finished_ = 0;
};

} // namespace zizod
