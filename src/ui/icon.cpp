/*
 * Shows records as icons, one in a holder or a row over a place. showIcon looks for the icon that
 * an earlier call left in the holder and refills it if the style is equal; otherwise it makes a
 * new one. showIcons makes free icons through the same function, measures them, and puts them into
 * a scroll box that replaces the former row of that place.
 */
#include "ui/icon.h"

#include "controls/scroll_box.h"

namespace zizod {
namespace {

/// An icon that remembers how it was asked for.
class StyledIcon : public PackIconPanel {
public:
    explicit StyledIcon(IconStyle style) : style(std::move(style)) {
        name("shownIcon");
        scale(this->style.scale);
        setMoneyIcon(this->style.money);
        showInfo(this->style.info);
    }

    void show(const Ref<Counted>& record) {
        if (!isSameKind(record)) clear();
        setDataWithLink(record, style.skin, style.skin);
        // Comes after the record is set, so that the style has the last word. An unset option
        // leaves what the kind shows.
        if (style.number) *style.number ? control()->showNum() : control()->hideNum();
        if (style.name) *style.name ? control()->showTxt() : control()->hideTxt();
    }

    // Scale, money and info are applied in the constructor alone, so another style needs another
    // icon.
    const IconStyle style;
};

/// The row over one place.
class IconRow : public ScrollBox {
public:
    explicit IconRow(DisplayObject& over) : over(&over) { name("icons"); }

    const Weak<DisplayObject> over;
};

template<class Kind, class Test> Ref<Kind> childThat(const Container& parent, const Test& test) {
    for (const Ref<DisplayObject>& child : parent.children())
        if (const auto found = as<Kind>(child); found && test(*found)) return found;
    return {};
}

// In the place's own coordinates, where the design size counts before what is drawn.
Rect roomInside(const Ref<DisplayObject>& place) {
    const auto size = place->designSize();
    return size ? Rect{0, 0, size->x, size->y} : place->ownBounds();
}

} // namespace

Ref<PackIconPanel> showIcon(Ref<Container> holder, Ref<Counted> record, IconStyle style) {
    auto icon = holder ? childThat<StyledIcon>(*holder, [](auto&) { return true; }) : nullptr;
    if (!icon || icon->style != style) {
        if (icon) icon->dispose();
        icon = make<StyledIcon>(std::move(style));
        if (holder) holder->add(icon);
    }
    icon->show(record);
    return icon;
}

void showIcons(Ref<DisplayObject> place, std::vector<Ref<PackUnitDto>> units, double gap, IconStyle style) {
    if (!place) return;
    // A container without a size of its own takes the row inside; anything else gets it in the
    // parent, just above itself.
    const bool holds = as<Container>(place) && !place->hasOwnSize();
    const Ref<Container> holder = holds ? as<Container>(place) : place->parent();
    if (!holder) return;
    // One parent may hold rows for several places, so the row is matched by its place.
    if (const auto former = childThat<IconRow>(*holder, [&](IconRow& row) { return row.over.lock() == place; }))
        former->dispose();

    const auto row = make<IconRow>(*place);
    Point extent;
    std::erase(units, Ref<PackUnitDto>());
    for (const Ref<PackUnitDto>& unit : units) {
        const Ref<PackIconPanel> icon = showIcon(nullptr, unit, style);
        // Three icons 80 wide with a gap of 10 give 80, 170, 260. The count is read before the
        // icon is added, so the first brings no gap.
        extent = {extent.x + icon->width() + (row->content().count() ? gap : 0), std::max(extent.y, icon->height())};
        row->content().add(icon);
    }

    const Rect room = holds ? roomInside(place) : place->bounds();
    row->flow({.kind = Flow::row, .gapX = gap, .across = Side::middle});
    // In a room 200 wide a row of 260 becomes 200 and scrolls; without a width it stays 260.
    row->size(room.width > 0 ? std::min(room.width, extent.x) : extent.x, std::max(room.height, extent.y));
    // Icons taller than the room stick out evenly: 80 in a room of 60 moves the row up by 10.
    // Lower ones are centred by the flow.
    row->place(room.x, room.y + (room.height > 0 ? std::min(0.0, room.height - extent.y) / 2 : 0));
    row->scrollsX(extent.x > row->width());
    holder->addAt(row, holds ? holder->count() : holder->indexOf(place) + 1);
}

Ref<ZizodItemDto> pictured(int icon, int quality) {
    const auto item = make<ZizodItemDto>();
    item->icon = icon;
    item->quality = quality;
    return item;
}

} // namespace zizod
