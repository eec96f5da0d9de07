#pragma once

#include "connector/request.h"
#include "controls/kept_list.h"
#include "messages/backpack.h"
#include "views/ui100816.h"

namespace zizod {

/// A stack with how many of it are chosen, "2/5", and a minus while any is.
class PlusItemIconPanel : public UI100816_L_upgrade_PlusItemIcon {
public:
    void update(const Ref<PackUnitDto>& stack, int selectCount);
};

/// What the backpack holds for enchanting, as tiles: a tap chooses one more, the minus takes one back.
class EnchantMaterials {
public:
    /// `takesMore` is asked before each unit, and `changed` runs after each that was chosen or taken back.
    EnchantMaterials(Ref<List> list, std::function<bool()> takesMore, std::function<void()> changed);
    EnchantMaterials(const EnchantMaterials&) = delete;

    /// Fills the list the first time. Later on the tiles keep their order, and only follow their stacks.
    void fill();
    void followBackpack();
    void dropChoice();

    /// The counts by pack id; none is 0.
    const CountMap& chosen() const { return chosen_; }
    double experience() const;

private:
    void fillTile(PlusItemIconPanel& tile, const Ref<PackUnitDto>& stack);
    void choose(const Ref<PackUnitDto>& stack, int more);
    int countOf(const PackUnitDto& stack) const;

    KeptList<PackUnitDto, PlusItemIconPanel, std::string> tiles_;
    std::function<bool()> takesMore_;
    std::function<void()> changed_;
    CountMap chosen_;
    bool filled_ = false;
};

} // namespace zizod
