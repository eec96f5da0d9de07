#pragma once

#include "controls/scroll_box.h"
#include "display/countdown.h"
#include "features/activities/data/party_group_struct.h"
#include "features/activities/opening/server_open_panels.h"
#include "ui/window.h"

namespace zizod {

/// One group of the server-opening event: a strip of days, up to four tabs of the chosen day, and its tasks or its
/// sale.
class ServerOpenActivityWin : public Window<UI100994> {
public:
    /// Nothing for a group that `ActivityDatas` doesn't hold.
    static void open(int group);

    /// Day 0 is the current one.
    explicit ServerOpenActivityWin(int group, int day = 0, int tagIndex = 1)
        : Window({.back = Back::node}), group_(group), day_(day), tagIndex_(tagIndex) {}

private:
    void build() override;
    void resize() override;
    void buildDays();
    void showPicture(Ref<DisplayObject> place, int id);
    void choose(int day, int tagIndex);
    void fill();
    const PartyGroupStruct& event() const;

    int group_, day_, tagIndex_;
    std::map<int, Ref<DisplayGroup>> dayTabs_;
    Ref<ServerOpenPanel> panel_;
    Countdown eventEnds_, claimingEnds_;
};

} // namespace zizod
