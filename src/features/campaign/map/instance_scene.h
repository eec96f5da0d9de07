#pragma once

#include "features/campaign/map/area_landscape.h"
#include "features/campaign/map/instance_list_item_renderer.h"
#include "ui/window.h"
#include "views/ui10060.h"

#include <map>

namespace zizod {

class CommonPlayerInfo;
class NextAreaSign;

/// The campaign map: a page for each area that the player has reached, and below it that area's chests and the tab to
/// the other map.
class InstanceScene : public Scene<UI10060> {
public:
    /// Fetches the offers and the chests before it builds the scene. A map that is on display is only uncovered.
    static void open(MapType map = COMMON_MAP, PageEntrance opening = {});

    InstanceScene(MapType map, PageEntrance opening);
    ~InstanceScene() override;

    /// Turns to a stage, on whichever map, and opens it.
    void pointOut(int stageId);
    void back() override;

    /// Nobody else speaks meanwhile.
    bool merchantSpeaks() const { return merchantSpeaks_; }

    /// What the tutorial points at; none while it isn't there.
    Ref<DisplayObject> getCloseBtn() const;
    Ref<DisplayObject> getBossBtn() const;
    Ref<DisplayObject> getBoxBtn() const;
    Ref<DisplayObject> getBoxWinBtn() const;
    Ref<DisplayObject> getBtnById(int stageId) const;

private:
    void build() override;
    void resize() override;

    void ignoreSecondTap();
    void switchMap(MapType map);
    void fill(PageEntrance entrance);
    void showTabs();
    void showAttempts();
    Ref<InstanceListItemRenderer> pageAt(int index);
    void turnBy(int pages);
    void scrollEnded();
    void arrive(int index);
    void showArrows(int index);

    // What there is to tell, one after the other.
    void merchantFirst();
    void thenArea();
    void thenTreasure();
    void thenTopUp();

    MapType map_;
    PageEntrance opening_;
    std::array<bool, 3> dropsIn_; // By map: its stages haven't been seen in this scene yet.
    std::vector<Ref<AreaDto>> areas_;
    std::map<int, Ref<InstanceListItemRenderer>> pages_;
    int page_ = 0, focused_ = 0;
    Ref<UI10060_L_Instance_Bottom> bottom_;
    Ref<CommonPlayerInfo> bar_;
    Ref<NextAreaSign> sign_;
    std::optional<AreaLandscape> landscape_;
    bool merchantSpeaks_ = false; // Also until what follows has come.
    Task topUp_;
};

} // namespace zizod
