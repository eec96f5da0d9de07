#include "controls/list.h"

#include "controls/finger.h"

#include <algorithm>

namespace zizod {

List::List() {
    flow({});
    addEventListener(scope(), "touch", [this](TouchEvent& touch) { rowTouched(touch); });
    addEventListener(scope(), "addedToStage", [this] { invalidate(); });
}

void List::rows(int count, View view) {
    if (disposed()) return;
    total = view ? std::max(0, count) : 0;
    this->view = std::make_shared<View>(std::move(view));
    shown.erase(shown.lower_bound(total), shown.end());
    renewAll();
    relayout();
    selectedIndex(-1);
}

void List::inserted(int index) {
    if (!view || index < 0 || index > total) return;
    sizes.emplace(sizes.begin() + index);
    renumber(index, 1);
}

void List::erased(int index) {
    if (index < 0 || index >= total) return;
    const bool wasSelected = selected == index;
    if (wasSelected) selected = -1;
    shown.erase(index);
    sizes.erase(sizes.begin() + index);
    renumber(index + 1, -1);
    if (wasSelected) dispatchEventWith("change");
}

void List::renumber(int from, int by) {
    total += by;
    for (auto& [index, row] : std::exchange(shown, {})) shown[index < from ? index : index + by] = row;
    if (selected >= from) selected += by;
    planned = false;
    invalidate();
}

void List::renew(int index) {
    if (const auto row = shown.find(index); row != shown.end()) row->second.stale = true;
    invalidate();
}

void List::renewAll() {
    for (auto& [index, row] : shown) row.stale = true;
    invalidate();
}

void List::relayout() {
    for (auto& [index, row] : shown) row.size = extentOf(row.view);
    sizes.assign(total, std::nullopt);
    typical = {};
    planned = false;
    invalidate();
}

void List::selectedIndex(int index) {
    if (index < 0 || index >= total || !canSelect) index = -1;
    if (std::exchange(selected, index) != index) dispatchEventWith("change");
}

void List::selectable(bool on) {
    canSelect = on;
    selectedIndex(selected);
}

void List::wide(std::function<bool(int)> test) {
    isWide = std::move(test);
    relayout();
}

void List::scrollToRow(int index, double seconds) {
    scrollTo(
        [this, index] {
            const bool sideways = flow().sideways();
            const double page = sideways ? width() : height(), start = grid.startOf(index);
            const double at = pages() && page > 0 ? std::floor(start / page) * page : start - grid.startOf(0);
            return sideways ? Point{at, 0} : Point{0, at};
        },
        seconds);
}

int List::rowOf(Ref<DisplayObject> inside) const {
    for (const auto& [index, row] : shown)
        if (inside && row.view && inside->isInside(*row.view)) return index;
    return -1;
}

void List::rowTouched(TouchEvent& touch) {
    if (touch.phase != Phase::ended || !isEnabled() || !belongsTo(touch, *this)) return;
    const int index = rowOf(touch.object());
    if (index < 0 || !touch.over(shown[index].view)) return;
    selectedIndex(index);
    dispatchEventWith("triggered", false, index);
}

void List::planGrid() {
    planned = true;
    plannedViewport = viewport();
    if (typical == Point{} && total > 0) {
        int sample = shown.empty() ? 0 : shown.begin()->first;
        while (isWide && sample + 1 < total && isWide(sample)) ++sample;
        typical = fetch(sample);
    }
    grid = FlowGrid({flow(), viewport(), typical, total, pages(), isWide});
    for (int index = 0; index < total; ++index)
        if (sizes[index]) grid.measure(index, *sizes[index]);
}

Point List::fetch(int index) {
    if (const auto row = shown.find(index); row != shown.end() && !row->second.stale) return row->second.size;
    const auto ask = view; // The answer may give the list other rows.
    const auto object = (*ask)(index);
    if (index >= total) return typical;

    // A row that is still to grow from nothing takes the room of the others.
    const Point measured = extentOf(object), size = measured.x > 0 && measured.y > 0 ? measured : typical;
    if (object && object->parent() != &content()) arrivals.insert(index);
    shown[index] = {object, size, !planned};
    sizes[index] = size;
    return size;
}

Point List::arrange() {
    const int anchor = shown.empty() ? 0 : shown.begin()->first;
    if (!planned || plannedViewport != viewport()) planGrid();
    const bool sideways = flow().sideways();
    const auto along = [sideways](Point point) { return sideways ? point.x : point.y; };

    const int first = grid.firstAfter(along(position()));
    int index = first;
    for (; planned && index < total && grid.startOf(index) < along(position()) + along(viewport()); ++index) {
        const double growth = grid.measure(index, fetch(index));
        if (index < anchor && position() != Point{}) shift(sideways ? Point{growth, 0} : Point{0, growth});
    }
    if (planned) showOnly(first, index);
    return grid.extent();
}

void List::showOnly(int first, int last) {
    std::erase_if(shown, [=](const auto& entry) { return entry.first < first || entry.first >= last; });
    std::vector<Ref<DisplayObject>> views;
    for (const auto& [index, row] : shown) {
        if (!row.view) continue;
        const Point at = grid.place(index, row.size);
        row.view->place(at.x, at.y);
        views.push_back(row.view);
    }
    for (const auto& child : std::vector(content().children()))
        if (std::ranges::find(views, child) == views.end()) content().remove(child);
    for (int depth = 0; depth < std::ssize(views); ++depth)
        if (content().at(depth) != views[depth]) content().addAt(views[depth], depth);
}

void List::layout() {
    ScrollBox::layout();
    for (const int index : std::exchange(arrivals, {}))
        if (shown.contains(index)) dispatchEventWith("rowAdded", false, index);
    if (onStage() && !std::exchange(created, true)) dispatchEventWith("created");
}

void List::onDispose() {
    total = 0;
    selected = -1;
    shown.clear();
    view = nullptr;
    isWide = nullptr;
    content().removeAll();
}

}
