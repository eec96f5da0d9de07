#pragma once

#include "features/common/feeder.h"
#include "features/items/equipment/equip_panel.h"
#include "views/ui10086.h"

namespace zizod {

/// Raises a piece's level: a general one for gold, a special one by feeding it.
class TranExpPanel : public ITranControl {
public:
    TranExpPanel();

private:
    void fill() override;
    void fillGoldForm();
    void fillFoodForm();
    void strengthen(const Request<ForgingEquipDto>& request, const char* loadingText);
    bool admitsFood() const;
    Ref<Feeder> makeFeeder();
    void onDispose() override;

    Ref<UI10086_L_panel_upLvPanel> goldForm_ = make<UI10086_L_panel_upLvPanel>();
    Ref<UI10086_L_panel_TranExpPanel> foodForm_ = make<UI10086_L_panel_TranExpPanel>();
    Ref<Feeder> feeder_ = makeFeeder();
    Ref<EquipDto> fedPiece_; ///< As it was before the present batch.
};

} // namespace zizod
