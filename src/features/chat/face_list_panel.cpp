/*
 * Shows the range of chat emoticons in a paged list and marks the current page with a row of dots.
 * The dots are added on the list's "created" event, when its pages can be counted, and every
 * scroll then moves the mark.
 */
#include "features/chat/face_list_panel.h"

#include "ui/builder/common_uis.h"

#include <algorithm>
#include <cmath>

namespace zizod {
namespace {

constexpr double FACE_GAP = 24, DOT_STEP = 24, DOTS_ABOVE_EDGE = 34;

} // namespace

FaceListPanel::FaceListPanel(FaceList::Picked picked) : faces_(myList, 1, std::move(picked)) {
    name("faces");
    myList->flow({.kind = Flow::tilesAcross, .lines = 3, .gapX = FACE_GAP, .gapY = FACE_GAP});
    faces_.show(FaceUtil::CHAT_EMOTICON_START_COUNT, FaceUtil::CHAT_EMOTICON_END_COUNT);
    myList->addEventListener(scope(), "created", [this] { addDots(); });
    myList->addEventListener(scope(), "scroll", [this] { markPage(); });
}

void FaceListPanel::addDots() {
    const int pages = myList->pageCount();
    // Centres the row: at a width of 480, five pages take 120, so the first dot stands at 180 and
    // the next at 204.
    const Point first{std::trunc((width() - pages * DOT_STEP) / 2), height() - DOTS_ABOVE_EDGE};
    for (int page = 0; page < pages; ++page) {
        const auto dot = as<DisplayGroup>(CommonUIs::createUI("face.Page"));
        if (!dot) return;
        dot->place(first.x + page * DOT_STEP, first.y);
        add(dots_.emplace_back(dot));
    }
    markPage();
}

void FaceListPanel::markPage() {
    // The page is held to the last dot. Without dots `current` is -1 and the loop doesn't run.
    const int count = int(dots_.size()), current = std::min(myList->page(), count - 1);
    for (int page = 0; page < count; ++page) dots_[page]->select(page == current);
}

} // namespace zizod
