#pragma once

#include "features/heroes/book/book_grid.h"
#include "ui/window.h"
#include "views/ui10081.h"

namespace zizod {

/// Every hero of the game, or of one camp: the owned ones, those to be had, and the locked ones. A tap pages through
/// their cards.
class HeroBookWin : public Window<UI10081_L_hero_heroBookWin> {
public:
    /// Opens the card of the tutorial's king, if he can be called up.
    void newcomer();

    Ref<DisplayObject> getCloseBtn() const { return view->closeBtn; }

private:
    void build() override;
    void fill();
    void browse(const Ref<PetbookVO>& first);
    void moveToFront(const Ref<PetbookVO>& entry);

    BookEntries entries_;
    Ref<BookGrid> grid_;
};

} // namespace zizod
