#pragma once

#include "features/heroes/book/book_entries.h"
#include "features/heroes/book/rune_pet_icon_call_panel.h"

#include <map>

namespace zizod {

/// Fills a list with book tiles, four to a line, in groups under heads. A hero's tile is made once and follows a
/// call-up.
class BookGrid : public Disposable {
public:
    struct Group {
        Ref<DisplayObject> head; ///< May be none.
        BookEntries entries;
    };
    struct Style {
        HeroPool pool = HeroPool::book;
        double tileScale = 1, left = 0;
    };
    using Picked = std::function<void(const Ref<PetbookVO>&)>;

    /// It ends with the list.
    BookGrid(Ref<List> list, Style style, Picked picked);

    /// A group without entries is left out. The list stays scrolled as it is.
    void show(const std::vector<Group>& groups);

private:
    /// One of the two is set.
    struct Cell {
        Ref<DisplayObject> head;
        Ref<PetbookVO> entry;
    };

    Ref<DisplayObject> tileOf(const Ref<PetbookVO>& entry);
    void dropHeads();
    void onDispose() override;

    Ref<List> list_;
    Style style_;
    std::vector<Cell> cells_;
    std::map<int, Ref<RunePetIconCallPanel>> tiles_;
};

} // namespace zizod
