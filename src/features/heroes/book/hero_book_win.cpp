/*
 * Shows the book in three shelves, owned, obtainable and locked, for all camps or the one of the
 * chosen tab. `entries_` is sorted once and keeps that order, except that a called-up hero moves
 * to its front. Each fill sorts it into shelves again for the grid, and a tap opens a pager over
 * the cards.
 */
#include "features/heroes/book/hero_book_win.h"

#include "features/common/paging_list.h"
#include "features/heroes/book/cover_windows.h"
#include "features/heroes/book/hero_callup_win.h"
#include "game/data/hero_events.h"
#include "game/data/pet_team_data.h"
#include "game/data/pet_util.h"
#include "shell/gettext.h"
#include "shell/on.h"
#include "shell/records/game_info.h"

#include <algorithm>

namespace zizod {
namespace {

/// The first tab. The others stand in the order of the camps' numbers.
constexpr int ALL_CAMPS = 0;

struct Shelves {
    BookEntries owned, wanted, locked;
};

Shelves shelve(const BookEntries& entries, int camp) {
    Shelves shelves;
    for (const auto& entry : entries) {
        // The tab's index is compared directly with the camp's number. Owned is asked before
        // locked, so an owned hero never lands on the locked shelf.
        if (camp != ALL_CAMPS && entry->pet->temple != camp) continue;
        (entry->isHave ? shelves.owned : entry->isLocked() ? shelves.locked : shelves.wanted).push_back(entry);
    }
    return shelves;
}

Ref<DisplayObject> head(const char* words) {
    const auto view = make<UI10081_L_hero_petbookLabel>();
    view->label->text(gettext(words));
    return view;
}

} // namespace

void HeroBookWin::build() {
    coverWindows(*this);
    entries_ = PetTeamData::petbook();
    std::ranges::sort(entries_, PetUtil::petBookSort);
    grid_ = make<BookGrid>(view->myPetList, BookGrid::Style{.tileScale = 0.95, .left = 20},
                           [this](const auto& entry) { browse(entry); });
    view->menuToggleGroup->toggleGroup->addEventListener(scope(), "change", [this] {
        fill();
        // Only a change of tab scrolls to the top; a refill after a call-up leaves the player
        // where he was.
        view->myPetList->scrollToPosition(0, 0);
    });
    on(scope(), HeroEvent::CALLED_HERO, [this](const HeroEvent& called) { moveToFront(called.herobookVo); });
    fill();
}

void HeroBookWin::fill() {
    const Shelves shelves = shelve(entries_, view->menuToggleGroup->toggleGroup->selectedIndex());
    grid_->show({{nullptr, shelves.owned}, {head("未获得英雄"), shelves.wanted}, {head("未解锁英雄"), shelves.locked}});
}

void HeroBookWin::moveToFront(const Ref<PetbookVO>& entry) {
    if (!entry) return;
    // Matched by static id, since the event may carry another object than the one in the list. As
    // shelve keeps the order, the hero then comes first among the owned.
    std::erase_if(entries_, [&](const auto& one) { return one->pet->staticId == entry->pet->staticId; });
    entries_.insert(entries_.begin(), entry);
    fill();
}

void HeroBookWin::browse(const Ref<PetbookVO>& first) {
    if (!mayMeet(*first)) return;
    // The pager runs through the heroes of all camps, whichever tab is open. Locked ones have no
    // page.
    const Shelves shelves = shelve(entries_, ALL_CAMPS);
    BookEntries pages = shelves.owned;
    pages.insert(pages.end(), shelves.wanted.begin(), shelves.wanted.end());
    const List::View card = [pages](int index) { return make<HeroCard>(pages[index]); };
    // The pager starts at the tapped hero: with five owned, the second of the wanted ones is page
    // 5 + 1 = 6, counted from 0.
    openWindow<PagingWin>(int(pages.size()), card, int(std::ranges::find(pages, first) - pages.begin()));
}

void HeroBookWin::newcomer() {
    const auto king = PetTeamData::getPetbookVo(GameInfo::instance().kingId);
    if (king && king->canCall()) HeroCallupWin::openSelf(king);
}

} // namespace zizod
