#pragma once

#include "features/common/touch_slide.h"
#include "features/growth/affection/food_panel.h"
#include "shell/records/petbook_vo.h"
#include "ui/animation/skeletal_loader.h"
#include "ui/window.h"

#include <optional>

namespace zizod {

/// One hero's affection for the player, which rises with the food that he likes. A hero who isn't owned shows his
/// fragments instead. Arrows and swipes lead through all heroes who can be met.
class BeforeHandMessScene : public Window<UI1012_L_win_BeforehandGlassWin> {
public:
    /// Opens on the hero with this static id.
    explicit BeforeHandMessScene(int heroId) : Window({.back = Back::node}), heroId_(heroId) {}

private:
    void build() override;
    /// The nearest hero on that side who can be met or called up; none at the end.
    Ref<PetbookVO> neighbour(int by) const;
    void turn(int by);
    void select(Ref<PetbookVO> entry);

    void refresh();
    void showBond(const PetDto* own);
    void showOwned(Ref<PetDto> own);
    void showFragments();
    void showButton(const char* label, std::function<void()> step);
    void onDispose() override;

    int heroId_;
    std::vector<Ref<PetbookVO>> heroes_;
    Ref<PetbookVO> entry_;
    std::optional<int> shownGrade_; ///< The affection level of the hero on show, if he is the player's.
    Ref<SkeletalLoader> figure_;
    Ref<TouchSlide> swipe_;
    Ref<FoodPanel> foods_;
    Ref<DisplayObject> callLight_;
};

} // namespace zizod
