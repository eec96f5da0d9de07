#pragma once

#include "controls/list.h"
#include "ui/window.h"

namespace zizod {

/// Steps the selection of a list with two buttons, each hidden at its end. Posts "change" after a step by a button.
class PagingList : public EventDispatcher {
public:
    /// The notification that closes every `PagingWin`.
    static constexpr auto PAGING_CLOSE = "PagingList.PAGING_CLOSE";

    PagingList(Ref<List> list, Ref<DisplayObject> previousBtn, Ref<DisplayObject> nextBtn);

    Ref<List> list() const { return list_; }
    /// Turns to a row at once; one that the list lacks changes nothing.
    void select(int index) { turnTo(index, 0); }
    /// After the number of rows has changed.
    void invalidate();

private:
    bool turnTo(int index, double seconds);
    void stepBy(int rows);

    Ref<List> list_;
    Ref<DisplayObject> previous_, next_;
};

/// A popup that shows one of several cards between the two buttons, and is as large as they are. It has no close
/// button: a card posts `PagingList::PAGING_CLOSE`.
class PagingWin : public WindowBase {
public:
    /// `factory` is asked once for each card, when that is first seen; the layouts of `alsoLoads` are there by then.
    PagingWin(int count, List::View factory, int first = 0, std::vector<int> alsoLoads = {});

    /// There from its build on.
    Ref<PagingList> pager() const { return pager_; }

private:
    void build() override;
    void onDispose() override;
    Ref<DisplayObject> card(int index);

    List::View factory_;
    int first_;
    std::vector<Ref<DisplayObject>> cards_;
    Ref<PagingList> pager_;
};

} // namespace zizod
