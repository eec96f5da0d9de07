/*
 * Shows cards one at a time in a horizontal list that two buttons turn. A tap goes through
 * stepBy() to turnTo(), which moves the selection and scrolls; the list's own "change" then brings
 * invalidate() to set which buttons are seen. PagingWin builds the view, sizes it by the card
 * shown first and hands list and buttons to a PagingList. Cards are made on demand by card() and
 * kept in cards_ until the window is disposed.
 */
#include "features/common/paging_list.h"

#include "controls/tap.h"
#include "shell/layers.h"
#include "shell/on.h"
#include "views/ui10081.h"

#include <algorithm>

namespace zizod {
namespace {

constexpr double TURN_SECONDS = 0.3;
constexpr int HERO_LAYOUT = 10081;

WindowStyle styleWith(std::vector<int> layouts) {
    // build() makes its view from this layout, so it joins whatever the caller wants loaded for
    // the cards.
    layouts.push_back(HERO_LAYOUT);
    return {.alsoLoads = std::move(layouts)};
}

/// The buttons stand beside the card, and reach over it where the stage is too narrow for that.
void fitAround(UI10081_L_list_PagingList& view, Point card) {
    const double button = view.nextBtn->width();
    // With room to spare the margin is a full button width, and the next button starts exactly
    // where the card ends. With none it is 0, and both buttons lie inside the card's edges.
    const double margin = std::clamp((Layers::SCENE_DESIGN_WIDTH - card.x) / 2, 0.0, button);
    const double y = (card.y - view.nextBtn->height()) / 2;
    view.myList->place(margin, 0);
    view.myList->size(card.x, card.y);
    view.previousBtn->place(0, y);
    view.nextBtn->place(card.x + 2 * margin - button, y);
}

} // namespace

PagingList::PagingList(Ref<List> list, Ref<DisplayObject> previousBtn, Ref<DisplayObject> nextBtn)
    : list_(std::move(list)), previous_(std::move(previousBtn)), next_(std::move(nextBtn)) {
    tap(previous_, Callback<>(scope(), [this] { stepBy(-1); }));
    tap(next_, Callback<>(scope(), [this] { stepBy(1); }));
    list_->addEventListener(scope(), "change", [this] { invalidate(); });
    invalidate();
}

void PagingList::invalidate() {
    previous_->visible(list_->selectedIndex() > 0);
    // An index on the last row hides the button: with 3 rows, 2 < 2 fails.
    next_->visible(list_->selectedIndex() < list_->rowCount() - 1);
}

bool PagingList::turnTo(int index, double seconds) {
    // The refusal also keeps stepBy() from posting "change" for a step that did not happen.
    if (index < 0 || index >= list_->rowCount()) return false;
    list_->selectedIndex(index);
    list_->scrollToRow(index, seconds);
    return true;
}

void PagingList::stepBy(int rows) {
    if (turnTo(list_->selectedIndex() + rows, TURN_SECONDS)) dispatchEventWith("change");
}

PagingWin::PagingWin(int count, List::View factory, int first, std::vector<int> alsoLoads)
    : WindowBase(styleWith(std::move(alsoLoads))), factory_(std::move(factory)), first_(first),
      cards_(std::max(count, 0)) {}

void PagingWin::build() {
    // Nothing has been built at this point, so pager_ stays null; onDispose() allows for that.
    if (cards_.empty()) return close();
    if (first_ < 0 || first_ >= std::ssize(cards_)) first_ = 0;
    const auto view = make<UI10081_L_list_PagingList>();
    add(view);
    // This makes the first card before the list asks for it. card() keeps it, so the list later
    // gets the same object.
    fitAround(*view, roomFor(card(first_)));
    view->myList->flow({.kind = Flow::row});
    view->myList->draggable(false);
    view->myList->rows(int(cards_.size()), [this](int index) { return card(index); });
    pager_ = make<PagingList>(view->myList, view->previousBtn, view->nextBtn);
    pager_->select(first_);
    on(scope(), PagingList::PAGING_CLOSE, [this] { close(); });
}

Ref<DisplayObject> PagingWin::card(int index) {
    if (!cards_[index]) cards_[index] = factory_(index);
    return cards_[index];
}

void PagingWin::onDispose() {
    if (pager_) pager_->dispose();
    // Cards that were never seen are still null.
    for (const auto& made : cards_)
        if (made) made->dispose();
    // Lets go of whatever the factory has captured.
    factory_ = nullptr;
}

} // namespace zizod
