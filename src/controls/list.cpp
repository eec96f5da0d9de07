/*
 * Keeps views only for the rows in or near sight and reckons the rest from a typical size. Changes
 * mark rows stale or the plan outdated and invalidate the list. arrange then plans the grid if
 * needed, fetches and measures rows until they leave the viewport, and lets showOnly match the
 * children to them. A view function may change the list while it is being asked; planned_ turns
 * false then, and the pass stops early. sizes_ has one entry per row, empty until the row is
 * measured.
 */
#include "controls/list.h"

#include "controls/finger.h"

#include <algorithm>
#include <cmath>

namespace zizod {

namespace {

/// How far a row stands out of its room, along the flow.
double overhangOf(const Ref<DisplayObject>& row, Point room, bool sideways) {
    if (!row) return 0;
    // Measured from the row's origin at both ends; the larger one counts.
    const Rect bounds = row->bounds();
    return sideways ? std::max(row->x() - bounds.x, bounds.right() - row->x() - room.x)
                    : std::max(row->y() - bounds.y, bounds.bottom() - row->y() - room.y);
}

} // namespace

List::List() {
    flow({});
    addEventListener(scope(), "touch", [this](TouchEvent& touch) { rowTouched(touch); });
    // "created" is posted only on the stage, so a list laid out earlier needs another layout once
    // it gets there.
    addEventListener(scope(), "addedToStage", [this] { invalidate(); });
}

void List::rows(int count, View view) {
    if (disposed()) return;
    // Reads the view before the next line moves it away.
    total_ = view ? std::max(0, count) : 0;
    view_ = std::make_shared<View>(std::move(view));
    shown_.erase(shown_.lower_bound(total_), shown_.end());
    renewAll();
    relayout();
    // Comes last, so that listeners to "change" find the new rows in place.
    selectedIndex(-1);
}

void List::inserted(int index) {
    if (!view_ || index < 0 || index > total_) return;
    // An empty size marks the new row as not measured yet.
    sizes_.emplace(sizes_.begin() + index);
    renumber(index, 1);
}

void List::erased(int index) {
    if (index < 0 || index >= total_) return;
    // Rows in sight stay where they are.
    if (!shown_.empty() && index < shown_.begin()->first && !flow().tiled()) {
        // Scrolls back by the room of the lost row and its gap, using the typical size if it was
        // never measured.
        const Point size = sizes_[index].value_or(typical_);
        shift(flow().sideways() ? Point{-size.x - flow().gapX, 0} : Point{0, -size.y - flow().gapY});
    }
    const bool wasSelected = selected_ == index;
    if (wasSelected) selected_ = -1;
    shown_.erase(index);
    sizes_.erase(sizes_.begin() + index);
    renumber(index + 1, -1);
    // Posted only when all indexes are right again.
    if (wasSelected) dispatchEventWith("change");
}

void List::renumber(int from, int by) {
    total_ += by;
    // Rebuilds the map under the new indexes: a row inserted at 2 turns 1, 2, 3 into 1, 3, 4.
    for (auto& [index, row] : std::exchange(shown_, {})) shown_[index < from ? index : index + by] = row;
    if (selected_ >= from) selected_ += by;
    planned_ = false;
    invalidate();
}

void List::renew(int index) {
    if (const auto row = shown_.find(index); row != shown_.end()) row->second.stale = true;
    invalidate();
}

void List::renewAll() {
    for (auto& [index, row] : shown_) row.stale = true;
    invalidate();
}

void List::relayout() {
    // The views stay, but their room is read again, because fetch returns the stored size for rows
    // that aren't stale.
    for (auto& [index, row] : shown_) row.size = roomFor(row.view);
    sizes_.assign(total_, std::nullopt);
    typical_ = {};
    planned_ = false;
    invalidate();
}

void List::selectedIndex(int index) {
    if (index < 0 || index >= total_ || !canSelect_) index = -1;
    if (std::exchange(selected_, index) != index) dispatchEventWith("change");
}

void List::selectable(bool on) {
    canSelect_ = on;
    // Selecting the same row again clears it if selection has just been turned off.
    selectedIndex(selected_);
}

void List::wide(std::function<bool(int)> test) {
    isWide_ = std::move(test);
    relayout();
}

void List::scrollToRow(int index, double seconds) {
    scrollTo(
        [this, index] {
            const bool sideways = flow().sideways();
            const double page = sideways ? width() : height(), start = grid_.startOf(index);
            // With pages of 300, a row that starts at 710 scrolls to 600. Without pages, the start
            // of row 0 is taken off, so that the leading margin of 10 gives 700.
            const double at = pages() && page > 0 ? std::floor(start / page) * page : start - grid_.startOf(0);
            return sideways ? Point{at, 0} : Point{0, at};
        },
        seconds);
}

int List::rowOf(Ref<DisplayObject> inside) const {
    for (const auto& [index, row] : shown_)
        if (inside && row.view && inside->isInside(*row.view)) return index;
    return -1;
}

void List::rowTouched(TouchEvent& touch) {
    if (touch.phase != Phase::ended || !isEnabled() || !belongsTo(touch, *this)) return;
    const int index = rowOf(touch.object());
    if (index < 0 || !touch.over(shown_[index].view)) return;
    // Selects first, so that a listener to "triggered" finds the new selection. A second tap on
    // the same row posts "triggered" but no "change".
    selectedIndex(index);
    dispatchEventWith("triggered", false, index);
}

void List::planGrid() {
    // Set before any row is fetched, so that a change made by the view function can turn it off
    // again.
    planned_ = true;
    plannedViewport_ = viewport();
    if (typical_ == Point{} && total_ > 0) {
        // Samples the first row in sight, passing over wide rows, whose size says nothing about a
        // tile.
        int sample = shown_.empty() ? 0 : shown_.begin()->first;
        while (isWide_ && sample + 1 < total_ && isWide_(sample)) ++sample;
        typical_ = fetch(sample);
    }
    grid_ = FlowGrid({flow(), viewport(), typical_, total_, pages(), isWide_});
    // A new grid knows only the typical size, so the sizes measured so far are handed over.
    for (int index = 0; index < total_; ++index)
        if (sizes_[index]) grid_.measure(index, *sizes_[index]);
}

Point List::fetch(int index) {
    if (const auto row = shown_.find(index); row != shown_.end() && !row->second.stale) return row->second.size;
    const auto ask = view_; // The answer may give the list other rows.
    const auto object = (*ask)(index);
    // The list may have shrunk during the call, and sizes_ would then have no such entry.
    if (index >= total_) return typical_;

    // A row that is still to grow from nothing takes the room of the others.
    const Point measured = roomFor(object), size = measured.x > 0 && measured.y > 0 ? measured : typical_;
    overhang_ = std::max(overhang_, std::round(overhangOf(object, size, flow().sideways())));
    if (object && object->parent() != &content()) arrivals_.insert(index);
    // If the plan was dropped during the call, the row starts out stale and is asked for again.
    shown_[index] = {object, size, !planned_};
    sizes_[index] = size;
    return size;
}

Point List::arrange() {
    const int anchor = shown_.empty() ? 0 : shown_.begin()->first;
    if (!planned_ || plannedViewport_ != viewport()) planGrid();
    const bool sideways = flow().sideways();
    const auto along = [sideways](Point point) { return sideways ? point.x : point.y; };

    // Starts early by the largest overhang seen, so that rows whose drawing still reaches into
    // view are kept.
    const int first = grid_.firstAfter(along(position()) - overhang_);
    const auto inSight = [&](int row) {
        return grid_.startOf(row) < along(position()) + along(viewport()) + overhang_;
    };
    int index = first;
    for (; planned_ && index < total_ && inSight(index); ++index) {
        const double growth = grid_.measure(index, fetch(index));
        // A row above the former first one pushes the rest along as it grows; scrolling by the
        // same amount keeps the rows in sight still. At the very start the list stays put.
        if (index < anchor && position() != Point{}) shift(sideways ? Point{growth, 0} : Point{0, growth});
    }
    if (planned_) showOnly(first, index);
    return grid_.extent();
}

void List::showOnly(int first, int last) {
    std::erase_if(shown_, [=](const auto& entry) { return entry.first < first || entry.first >= last; });
    std::vector<Ref<DisplayObject>> views;
    for (const auto& [index, row] : shown_) {
        if (!row.view) continue;
        const Point at = grid_.place(index, row.size);
        row.view->place(at.x, at.y);
        views.push_back(row.view);
    }
    // Runs over a copy, since removing changes the children.
    for (const auto& child : std::vector(content().children()))
        if (std::ranges::find(views, child) == views.end()) content().remove(child);
    // Puts the views in row order, touching only those at the wrong depth.
    for (int depth = 0; depth < std::ssize(views); ++depth)
        if (content().at(depth) != views[depth]) content().addAt(views[depth], depth);
}

void List::layout() {
    ScrollBox::layout();
    // Rows are announced after they have been placed. One that was fetched only as a sample may be
    // gone by now and is skipped.
    for (const int index : std::exchange(arrivals_, {}))
        if (shown_.contains(index)) dispatchEventWith("rowAdded", false, index);
    if (onStage() && !std::exchange(created_, true)) dispatchEventWith("created");
}

void List::onDispose() {
    // With no rows and no view, later calls to inserted and erased return at once.
    total_ = 0;
    selected_ = -1;
    shown_.clear();
    view_ = nullptr;
    isWide_ = nullptr;
    content().removeAll();
}

} // namespace zizod
