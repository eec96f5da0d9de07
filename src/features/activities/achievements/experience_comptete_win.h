#pragma once

#include "base/scope.h"
#include "messages/achievement.h"
#include "ui/window.h"
#include "views/ui3019.h"

namespace zizod {

/// Congratulates on finished achievements: a card for each, the newest on top of the others. It takes no touches and
/// goes with its last card.
class ExperienceCompteteWin : public Window<UI3019> {
public:
    ExperienceCompteteWin() : Window({.modal = false, .centred = false}) {}

    /// `done` runs when its card has gone.
    void addItem(Ref<ExperienceDto> achievement, Callback<> done = {});

private:
    struct News {
        Ref<ExperienceDto> achievement;
        Callback<> done;
    };

    void build() override;
    void resize() override;
    void showCard(const News& news);
    void reveal(Ref<UI3019_L_CompleteItem> card, Callback<> done);
    void take(Ref<UI3019_L_CompleteItem> card, Callback<> done);
    double placeOfOldest() const;
    double placeOf(int index) const;

    std::vector<News> waiting_;             // For the layout.
    std::vector<Ref<DisplayObject>> cards_; // The oldest first.
    double cardHeight_ = 0;
};

} // namespace zizod
