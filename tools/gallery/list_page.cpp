/*
 * Shows three ways to scroll: a long ranking, tiles turned page by page, and a strip that moves
 * sideways. The ranking makes its 10,000 records up front and leaves it to a KeptList to pair them
 * with rows. The other two get their tiles from the index alone.
 */
#include "parts.h"

#include "controls/kept_list.h"
#include "shell/assets.h"

namespace zizod::gallery {

namespace {

struct Rank : Counted {
    explicit Rank(int place) : place(place) {}
    int place;
};

class RankRow : public Container {
public:
    explicit RankRow(Ref<Rank> rank) {
        const char* names[] = {"霜语", "晨曦旅人", "夜风", "铁砧", "星落", "青岚", "白鸦"};
        // The texts and the hero go on top of both skins, so the mark of a chosen row never covers
        // them.
        add(skin("row", 630, 88));
        add(chosen);
        put(this, words(std::to_string(rank->place), 100, 26, emphasis, Side::middle), 4, 22);
        // The remainder keeps the quality within 2 to 7: place 10 gives 7 - 4 = 3.
        put(this, heroTile(rank->place * 7, 7 - rank->place % 6, 70), 108, 7);
        put(this, words(names[rank->place % std::size(names)], 220, 26), 196, 22);
        // Place 10,000 still has 99,000 - 90,000 = 9,000, so the number stays positive to the last
        // row.
        put(this, words("战力 " + std::to_string(99'000 - 9 * rank->place), 200, 22, quiet, Side::end), 406, 25);
    }

    // Public because RankList shows and hides it from outside.
    const Ref<DisplayObject> chosen = skin("chosen", 630, 86);
};

class RankList : public Container {
public:
    RankList() {
        const auto list = put(this, make<List>(), 0, 0);
        list->size(648, 400);
        list->bars(Bars::always);
        ranks_ = {list, {.gapY = 4, .left = 2}, &Rank::place, [this](auto& row, auto& rank) {
                      row->chosen->visible(ranks_.selected() == rank);
                  }};
        std::vector<Ref<Rank>> all;
        for (int place = 1; place <= 10'000; ++place) all.push_back(make<Rank>(place));
        ranks_.show(all);
        // A pick changes two rows, the old choice and the new, so the visibility set above has to
        // be worked out again.
        ranks_.onPick([this] { ranks_.refresh(); });
    }

private:
    KeptList<Rank, RankRow> ranks_;
};

void addPages(Page& page) {
    const auto area = page.section("分页的格子", 270);
    const auto items = put(area, make<List>(), 8, 8, "pages");
    items->size(644, 222);
    // Six tiles with five gaps take 630 of the 644 units across, and two lines take 206 of the 222
    // down.
    items->flow({.kind = Flow::tilesAcross, .lines = 2, .gapX = 6, .gapY = 6, .across = Side::middle});
    items->pages(true);
    items->rows(42, [](int index) {
        const auto tile = make<Container>();
        tile->add(skin("slot" + std::to_string(index / 7), 100, 100));
        put(tile, picture(Assets::getIconPath(80101 + index), 80), 10, 10);
        return tile;
    });
    const auto number = put(area, words("", Page::WIDTH, 20, quiet, Side::middle), 0, 232, "pageNumber");
    // "created" fills in the number before anyone has scrolled. The list is held by a plain
    // pointer, since a Ref in its own listener would keep it alive.
    for (const char* event : {"created", "scroll"})
        items->addEventListener(items->scope(), event, [number, own = items.get()] {
            number->text(std::to_string(own->page() + 1) + " / " + std::to_string(own->pageCount()));
        });
}

} // namespace

Ref<DisplayObject> listPage() {
    const auto page = make<Page>();
    put(page->section("一万行：只有看得见的行在舞台上", 420), make<RankList>(), 8, 10, "ranks");
    addPages(*page);

    const auto strip = put(page->section("横向滚动框", 156), make<ScrollBox>(), 8, 14, "strip");
    strip->size(644, 138);
    strip->flow({.kind = Flow::row, .gapX = 8, .left = 6, .right = 6});
    strip->bars(Bars::floating);
    for (int i = 0; i < 16; ++i) strip->content().add(heroTile(i + 10, 1 + i % 7, 122));
    return page;
}

} // namespace zizod::gallery
