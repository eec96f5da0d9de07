#pragma once

#include "game/pack_icon_count_panel.h"
#include "messages/pet.h"
#include "ui/window.h"
#include "views/ui101.h"

namespace zizod {

/// How a rune is made. A tap on a material shows that one's own recipe or its sources, and the row at the top leads
/// back. Opened for a hero's slot it also merges, and hands the slot's rune over to be worn.
class RuneTogetherWin : public Window<UI101_L_win_RuneTogetherWin> {
public:
    static constexpr int MAX_TOGETHER_COUNT = 4;

    RuneTogetherWin(Ref<PackRuneDto> rune, Ref<PetDto> wearer, int slot);

    /// Merges, or leads back from a list of sources.
    Ref<ZizodButton> togetherBtn() const { return view ? view->togetherBtn : nullptr; }

private:
    void build() override;
    void drillDown(Ref<PackUnitDto> material);
    void backTo(int level);
    void fill();
    void showPath();
    void showRecipe(const RuneDto& rune);
    void showMaterials(const std::vector<Ref<PackUnitDto>>& materials);
    void showCost();

    void onButton();
    void merge();
    void playMerge(std::function<void()> done);
    void gatherIn(Point target, std::function<void()> done);
    void merged(const PetOrItemDto& reply);

    int level() const { return static_cast<int>(path_.size()) - 1; }
    bool showsRecipe() const { return view->togetherShow->visible(); }

    std::vector<Ref<PackUnitDto>> path_; ///< From the rune that it was opened for to the unit on display.
    Ref<PetDto> wearer_;
    int slot_;
    int cost_ = 0;
    std::vector<Ref<PackIconCountPanel>> materials_;
    Ref<Container> flying_ = make<Container>(); ///< The copies of the materials' icons during a merge.
};

} // namespace zizod
