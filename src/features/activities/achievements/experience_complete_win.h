#pragma once

#include "base/scope.h"
#include "messages/achievement.h"
#include "ui/window.h"
#include "views/ui3019.h"

namespace zizod {

/// Congratulates on finished achievements: a card for each, the newest on top of the others. It takes no touches and
/// goes with its last card.
class ExperienceCompleteWin : public Window<UI3019> {
public:
    ExperienceCompleteWin() : Window({.modal = false, .centred = false}) {}

    /// `done` runs when its card has gone, however that comes.
    void addItem(Ref<ExperienceDto> achievement, Callback<> done = {});

private:
    /// An achievement, and the slot of the stack that its card fills.
    struct News {
        Ref<ExperienceDto> achievement;
        Ref<Container> slot;
    };

    void build() override;
    void resize() override;
    void showCard(const News& news);
    void reveal(Container& slot, UI3019_L_CompleteItem& card);
    void take(Container& slot);
    double placeOf(int index) const;

    std::vector<News> waiting_;             // For the layout.
    std::vector<Ref<DisplayObject>> slots_; // Their slots, the oldest first.
    double cardHeight_ = 0;
};

} // namespace zizod
