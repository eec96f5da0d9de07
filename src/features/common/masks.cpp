/*
 * Builds masks from flat quads laid around open places. Each show() discards the old quads and
 * covers its areas anew, directly or cell by cell, and all of them end in coverAround(). The quads
 * are the mask's children, which reshape() moves later.
 */
#include "features/common/masks.h"

#include "display/quad.h"

#include <algorithm>

namespace zizod {

Mask::Mask(uint32_t colour, double alpha) : colour_(colour), coverAlpha_(alpha) { touchGroup(true); }

void Mask::cover(Rect area) {
    if (area.empty()) return;
    const auto quad = make<Quad>(area.width, area.height, colour_);
    quad->place(area.x, area.y);
    quad->alpha(coverAlpha_);
    add(quad);
}

void Mask::reshape(const std::function<Point(Point)>& moved) {
    for (const auto& part : children()) {
        const Rect area = part->bounds();
        // Both corners are computed before the part is changed, as its size follows from the
        // distance between them.
        const Point from = moved({area.x, area.y}), to = moved({area.right(), area.bottom()});
        part->place(from.x, from.y);
        part->width(to.x - from.x);
        part->height(to.y - from.y);
    }
}

// Four quads surround the hole without overlapping, as an overlap would look darker. For an area
// of 100 by 100 and a hole of 20 by 20 at 40, 40 with padding 5, the opening is 30 by 30 at 35,
// 35: the top quad is 100 by 35, the left 35 by 65, the bottom 65 by 35 and the right 35 by 30.
void Mask::coverAround(Rect area, std::optional<Rect> hole, double padding) {
    const Rect open = hole ? hole->grown(padding, padding).intersected(area) : Rect{};
    if (open.empty()) return cover(area);
    cover({area.x, area.y, area.width, open.y - area.y});
    cover({area.x, open.y, open.x - area.x, area.bottom() - open.y});
    cover({open.x, open.bottom(), area.right() - open.x, area.bottom() - open.bottom()});
    cover({open.right(), open.y, area.right() - open.right(), open.height});
}

void GridMask::show(Ref<Container> parent, Rect area, std::optional<Rect> hole, double padding) {
    removeAll(true);
    coverAround(area, hole, padding);
    if (parent && parent != this->parent()) parent->add(this);
}

void GridsMask::show(Ref<Container> parent, const std::vector<Rect>& areas,
                     const std::vector<std::optional<Rect>>& holes, double padding) {
    removeAll(true);
    for (size_t i = 0; i < areas.size(); ++i)
        coverAround(areas[i], i < holes.size() ? holes[i] : std::nullopt, padding);
    if (parent) parent->add(this);
}

void CellMask::coverStrip(Rect strip, const std::vector<int>& open) {
    // A strip 300 wide with 3 cells gives cells at 0, 100 and 200. With no cells the divisor
    // becomes 1 and nothing is covered.
    Rect cell = strip;
    (direction_ == H ? cell.width : cell.height) /= std::max(cells_, 1);
    for (int i = 0; i < cells_; ++i) {
        if (std::ranges::count(open, i) == 0) coverAround(cell, {}, 0);
        direction_ == H ? cell.x = cell.right() : cell.y = cell.bottom();
    }
}

void UnitGridMask::show(Ref<Container> parent, Rect strip, const std::vector<int>& open) {
    removeAll(true);
    coverStrip(strip, open);
    if (parent && parent != this->parent()) parent->add(this);
}

void UnitGridsMask::show(Ref<Container> parent, const std::vector<Rect>& strips,
                         const std::vector<std::vector<int>>& open) {
    removeAll(true);
    // Strips beyond the number given at construction are ignored.
    for (int i = 0; i < strips_ && i < std::ssize(strips); ++i)
        coverStrip(strips[i], i < std::ssize(open) ? open[i] : std::vector<int>());
    if (parent) parent->add(this);
}

} // namespace zizod
