#pragma once

#include "features/items/equipment/equip_panel.h"
#include "features/items/equipment/piece_widgets.h"

namespace zizod {

/// Raises the quality of a piece that has reached its level cap: a general one for materials, a special one for medals
/// or honour badges, and both for gold.
class UpEquipQualityControl : public ITranControl {
public:
    UpEquipQualityControl();

private:
    void fill() override;
    void fillSpecialForm();
    std::optional<int> costIn(int currency) const;
    void advance();

    Ref<UI10086_L_panel_UpQualitPanel> general_ = make<UI10086_L_panel_UpQualitPanel>();
    Ref<UI10086_L_panel_UpSpecialQuality> special_ = make<UI10086_L_panel_UpSpecialQuality>();
    MaterialRow materials_{general_->iconList, 10};
};

} // namespace zizod
