#pragma once

#include "features/battle/scene/battle_pet_icon_panel.h"

namespace zizod {

class BattleScene;

/// The icons of a side's heroes: the player's from the left, the other side's from the right.
class HeroRow {
public:
    HeroRow(BattleScene& scene, Who who, Ref<DisplayObject> anchor);

    const std::vector<Ref<BattlePetIconPanel>>& icons() const { return icons_; }
    /// None when no hero of this side has that unique id.
    Ref<BattlePetIconPanel> find(const std::string& petId) const;

    /// The corner of the first icon, and what one of them or all cover, at rest.
    Point anchor() const;
    Rect areaOf(const BattlePetIconPanel& icon) const;
    Rect area() const;
    /// Where the middle of an icon is at rest, and when it has stepped forward to the table's edge.
    Point restingPlace(const BattlePetIconPanel& icon) const;
    Point frontPlace(const BattlePetIconPanel& icon) const;

    /// The seconds that the next two take.
    static constexpr double FORWARD_SECONDS = 0.3, BACK_SECONDS = 0.2;
    void stepForward(const Ref<BattlePetIconPanel>& icon);
    void stepBack(const Ref<BattlePetIconPanel>& icon);

    void showPetEffectId(HandleStyle style);

    /// Builds the icons anew.
    void show(const std::vector<Ref<BattleMemberUnitDto>>& heroes);
    /// Ends whatever they do, and puts them in their row.
    void lineUp();
    /// The stage has changed its size. Who has stepped forward stays there.
    void followStage();

private:
    BattleScene& scene_;
    Who who_;
    Ref<DisplayObject> anchor_;
    std::vector<Ref<BattlePetIconPanel>> icons_, inFront_;
};

} // namespace zizod
