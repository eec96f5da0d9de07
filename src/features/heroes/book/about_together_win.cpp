/*
 * Shows the ties of one hero, with a strip for turning to another. `hero_` is what both lists go
 * by: `pages_` holds it as its single row, and each strip tile compares itself with it to look
 * selected. So select sets it before it refreshes the strip.
 */
#include "features/heroes/book/about_together_win.h"

#include "features/common/page.h"
#include "features/heroes/book/cover_windows.h"
#include "game/data/hero_events.h"
#include "game/data/pet_util.h"
#include "shell/on.h"

namespace zizod {

void AboutTogetherWin::build() {
    if (!hero_) return close();
    page(this, {Counter::power, Counter::diamonds, Counter::gold},
         {.gap = 3, .holder = view->Common, .close = [this] { close(); }});
    coverWindows(*this);

    pages_ = {view->decList, {}, &PetDto::staticId, nullptr};
    strip_ = {view->autoBttom->myPetList,
              {.kind = Flow::row, .gapX = -14},
              &PetDto::staticId,
              [this](auto& tile, auto& hero) {
                  tile->update(hero);
                  tile->isSelected(hero->staticId == hero_->staticId);
              }};
    strip_.show(PetUtil::getPetListAndSort());
    strip_.select(hero_->staticId);
    // If nothing is selected the index is negative, and the strip goes to its first row.
    view->autoBttom->myPetList->scrollToRow(std::max(0, view->autoBttom->myPetList->selectedIndex()));
    strip_.onPick([this] {
        if (const auto hero = strip_.selected(); hero && hero->staticId != hero_->staticId) select(hero);
    });
    on(scope(), HeroEvent::CALLED_HERO, [this] {
        strip_.show(PetUtil::getPetListAndSort());
        // The hero's key is the same as before, so the kept row is dropped first to be made anew.
        pages_.clear();
        pages_.show({hero_});
    });
    select(hero_);
}

void AboutTogetherWin::select(Ref<PetDto> hero) {
    hero_ = std::move(hero);
    strip_.refresh();
    pages_.show({hero_});
    view->decList->scrollToPosition(0, 0);
}

} // namespace zizod
