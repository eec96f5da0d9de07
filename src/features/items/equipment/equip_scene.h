#pragma once

#include "controls/kept_list.h"
#include "features/common/common_player_info.h"
#include "features/items/equipment/equip_up_star_panel.h"
#include "features/items/equipment/train_equip_icon.h"
#include "ui/window.h"

namespace zizod {

/// Where the heroes' six pieces of equipment are raised: the heroes along the foot, the selected one's slots above
/// them, and the selected piece with the panel that fits it. It always shows the roster's records.
class EquipScene : public Window<UI10086> {
public:
    enum class Tab { strengthen, stars };

    /// Opens on the hero with this static id, else on the first.
    explicit EquipScene(int heroId = 0, int part = EquipDto::EquipPart_Weapons, Tab tab = Tab::strengthen);

    /// As if he had been tapped, and scrolls to him. Nothing happens for an unknown hero.
    void selectedHeroByPackID(const std::string& packId);

private:
    void build() override;
    void buildSlots();
    void buildPanels();
    void selectHero(int heroId);
    void selectEquip(int part);
    void changeTab();
    void selectionChanged();

    void refresh();
    void showSlots(const PetDto& hero, const Ref<EquipDto>& selected);
    void showPiece(const PetDto& hero, const Ref<EquipDto>& piece);
    void showPanel(const Ref<PetDto>& hero, const Ref<EquipDto>& piece);

    int heroId_, part_;
    Tab tab_;
    Ref<CommonPlayerInfo> bar_;
    int middleCounter_ = CommonPlayerInfo::TYPE_POINT;
    KeptList<PetDto, EquipPetIconPanel> heroes_;
    std::vector<Ref<TrainEquipIcon>> slots_;
    Ref<DisplayObject> selectEff_;
    Ref<ITranControl> levelPanel_, qualityPanel_;
    Ref<EquipUpStarPanel> starPanel_;
};

} // namespace zizod
