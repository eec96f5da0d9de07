#pragma once

#include "features/campaign/expedition/expedition_map.h"
#include "features/common/common_player_info.h"
#include "ui/window.h"
#include "views/ui10060.h"

namespace zizod {

/// The expedition's map, with its resets, its store and its vanguard below.
class ExpeditionScene : public Scene<UI10060_L_ExpeditionWin> {
public:
    /// Fetches the run before it builds the scene. `shown` runs when that is on the stage.
    static void open(bool playEffect = false, Done shown = {});

    explicit ExpeditionScene(bool playEffect) : Scene(Back::node), playEffect_(playEffect) {}

    // For the tutorial.
    Ref<ScrollBox> container() const { return map_; }
    Ref<ZizodButton> closeBtn() const { return bar_ ? bar_->getCloseBtn() : nullptr; }

private:
    void build() override;
    void resize() override;
    void fill(bool glides = false);
    void showResets();
    void pick(int pointId);
    void openChest(const Ref<ExpeditionPointDto>& chest);
    void reset();
    void chooseVanguard();
    void sendVanguard();

    bool playEffect_;
    Ref<ExpeditionMap> map_;
    Ref<CommonPlayerInfo> bar_;
    Task refresh_;
};

} // namespace zizod
