#pragma once

#include "features/common/feeder.h"
#include "features/growth/affection/food_icon.h"
#include "messages/pet.h"

namespace zizod {

/// The food that one hero likes, and the bar of his affection, which fills while a finger holds a food.
class FoodPanel : public Disposable {
public:
    using View = UI1012_L_win_BeforehandGlassWin_autoButtom;

    /// `hero` only tells what he likes.
    FoodPanel(Ref<View> view, const PetDto& hero);

    /// Shows the player's own record and the backpack's present counts; none while the hero isn't owned.
    void serve(Ref<PetDto> own);

private:
    Feeder::Rules rules();
    bool admits(const Ref<ZizodPackItemDto>& food);
    bool takesMore();
    /// There is no higher step.
    bool atTop() const { return own_->closeDto->closeGrade >= own_->closeDto->maxCloseGrade; }
    bool tooYoung() const { return own_->grade < own_->closeDto->limitPetGrade; }
    void playEating();
    void onDispose() override;

    Ref<View> view_;
    Ref<PetDto> own_;
    std::vector<Ref<FoodIcon>> icons_;
    Ref<Feeder> feeder_;
    int held_ = 0; ///< The id of the food under the finger.
    bool eating_ = false;
};

} // namespace zizod
