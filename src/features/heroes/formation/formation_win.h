#pragma once

#include "controls/kept_list.h"
#include "features/heroes/formation/formation_kinds.h"
#include "views/ui10062.h"

namespace zizod {

/// The team for a battle of any kind: five slots above the heroes to choose from, and the button that goes on.
class FormationWin : public Window<UI10062> {
public:
    /// The name under which the tutorial hangs its circle on the window.
    static constexpr auto NB_EFFECT_NAME = "NB_EFFECT_FIGHT";
    static constexpr int YA_SE_KING_ID = 11026;

    explicit FormationWin(FormationRequest request);

    FormationType type() const { return request_.type; }

    // For the tutorial. The icons are those of the roster, and are scrolled into sight.
    bool hasYaSeKing() const { return team_.holds(YA_SE_KING_ID); }
    /// Of the first hero who isn't in the team.
    Ref<DisplayObject> getNbIcon();
    Ref<DisplayObject> getNbIconById(int staticId);
    Ref<DisplayObject> getFightBtn() const;

private:
    using Tile = UI10062_L_petItem;
    using Tiles = KeptList<PetDto, Tile>;

    void build() override;
    void buildLists();
    void buildButtons();
    void pairWith(DisplayObject& button, bool onTheLeft);
    void fillTile(Tile& tile, const Ref<PetDto>& hero, bool inRoster) const;
    bool isHeldByVanguard(const PetDto& hero) const;
    bool isFree(const PetDto& hero) const;

    void reload();
    void showTeam();
    void showSlots();
    void showPrice();
    void toggle(const Ref<PetDto>& hero);
    bool makeRoomFor(const PetDto& hero);
    void takeStyle(int style);
    void confirm(std::function<void()> next);

    const FormationRequest request_;
    const FormationKind& kind_;
    LineUp team_;
    bool edited_ = false;
    Tiles roster_, slots_;
};

} // namespace zizod
