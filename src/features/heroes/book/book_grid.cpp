/*
 * Lays groups out as one flat run of cells, each a head or an entry. The width test, the tap
 * handler and the row maker all look up `cells_` by the list's index, so it must match the rows at
 * all times. Tiles are kept by static id from one show to the next, whereas heads are disposed of
 * with their cells.
 */
#include "features/heroes/book/book_grid.h"

#include "game/data/pack_list_event.h"
#include "shell/on.h"

namespace zizod {

BookGrid::BookGrid(Ref<List> list, Style style, Picked picked) : list_(std::move(list)), style_(style) {
    list_->flow({.kind = Flow::tiles, .lines = 4, .gapY = 6, .left = style.left, .top = 10, .bottom = 30});
    list_->wide([this](int index) { return !cells_.at(index).entry; });
    list_->addEventListener(scope(), "triggered", [this, picked = std::move(picked)] {
        // A head has no entry, so a tap on it does nothing.
        if (const auto entry = cells_.at(list_->selectedIndex()).entry) picked(entry);
    });
    // This Ref keeps the grid alive as long as its list.
    list_->scope().atEnd([self = Ref(this)] { self->dispose(); });
    on(scope(), PackListEvent::BACK_UPDATED, [this] { list_->renewAll(); });
}

void BookGrid::show(const std::vector<Group>& groups) {
    dropHeads();
    for (const auto& [head, entries] : groups) {
        // Three entries without a head, then a head with two, make six cells with the head at
        // index 3.
        if (head && !entries.empty()) cells_.push_back({head, nullptr});
        for (const auto& entry : entries) cells_.push_back({nullptr, entry});
    }
    list_->rows(int(cells_.size()), [this](int index) {
        const Cell& cell = cells_.at(index);
        return cell.entry ? tileOf(cell.entry) : cell.head;
    });
}

Ref<DisplayObject> BookGrid::tileOf(const Ref<PetbookVO>& entry) {
    // A new id gets an empty slot here, which the code below fills through the reference.
    auto& tile = tiles_[entry->pet->staticId];
    if (tile) {
        tile->setData(entry);
        return tile;
    }
    tile = make<RunePetIconCallPanel>(entry);
    tile->name("hero" + std::to_string(entry->pet->staticId));
    tile->scale(style_.tileScale);
    if (style_.pool == HeroPool::contest) tile->hideScore();
    return tile;
}

void BookGrid::dropHeads() {
    for (const Cell& cell : std::exchange(cells_, {}))
        if (cell.head) cell.head->dispose();
}

void BookGrid::onDispose() {
    dropHeads();
    for (const auto& [id, tile] : std::exchange(tiles_, {})) tile->dispose();
    list_ = nullptr;
}

} // namespace zizod
