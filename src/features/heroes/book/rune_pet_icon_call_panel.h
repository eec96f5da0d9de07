#pragma once

#include "features/common/exp_bar_control.h"
#include "shell/records/petbook_vo.h"
#include "views/ui101.h"

namespace zizod {

/// A hero of the book as a tile: in colour when owned, grey over a bar of its fragments when not, or locked.
class RunePetIconCallPanel : public UI101_L_hero_CallheroIcon {
public:
    explicit RunePetIconCallPanel(Ref<PetbookVO> entry);

    void setData(Ref<PetbookVO> entry);
    Ref<PetbookVO> getData() const { return entry_; }
    /// For good, whatever is shown later.
    void hideScore();

private:
    void showFragments();
    void showScore(bool shown);
    void onDispose() override;

    Ref<PetbookVO> entry_;
    Ref<ExpBarControl> bar_;
    bool rated_ = true;
};

} // namespace zizod
