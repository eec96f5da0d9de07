/*
 * Turns joined static ids into book entries, and entries into icons that lead to hero cards. The
 * pool goes along through all the steps, because it decides where an entry comes from, whether a
 * lock is checked on a tap and whether the score shows.
 */
#include "features/heroes/book/book_entries.h"

#include "base/text.h"
#include "controls/tap.h"
#include "features/heroes/book/hero_callup_win.h"
#include "game/data/hero_events.h"
#include "game/data/pet_team_data.h"
#include "game/data/pet_util.h"
#include "shell/on.h"
#include "shell/records/rows.h"
#include "ui/icon.h"
#include "ui/icons/hero_icon_controls.h"
#include "ui/notice.h"

namespace zizod {
namespace {

// Wraps a contest hero in an entry of its own, marked as owned. An unknown id gives null, which
// entriesOf then drops.
Ref<PetbookVO> lentEntry(int staticId) {
    const auto hero = PetUtil::getPetFromContestStaticPetDto(staticId);
    if (!hero) return {};
    const auto entry = make<PetbookVO>(hero);
    entry->isHave = true;
    return entry;
}

} // namespace

BookEntries entriesOf(const std::string& staticIds, HeroPool pool) {
    BookEntries entries;
    for (const int id : wholeNumbers(staticIds, ','))
        entries.push_back(pool == HeroPool::book ? PetTeamData::getPetbookVo(id) : lentEntry(id));
    return present(entries);
}

bool mayMeet(const PetbookVO& entry) {
    if (entry.isLocked()) red("召唤师{0}级解锁此英雄", entry.pet->limitPlayerGrade);
    return !entry.isLocked();
}

void meet(const Ref<PetbookVO>& entry, HeroPool pool) {
    // Passes the hero and not the entry, so the card gets no fragment count and its button only
    // closes it. No lock is checked here.
    if (pool == HeroPool::contest) return HeroCallupWin::openSelf(entry->pet)->ui()->hideIconScore();
    if (mayMeet(*entry)) HeroCallupWin::openSelf(entry);
}

Ref<DisplayObject> entryIcon(const Ref<PetbookVO>& entry, HeroPool pool) {
    const auto icon = showIcon(nullptr, entry);
    icon->name("hero" + std::to_string(entry->pet->staticId));
    tap(icon, [entry, pool] { meet(entry, pool); });
    if (const auto control = as<PetIconControl>(icon->control()); control && pool == HeroPool::contest)
        control->hideScore();
    // The listener holds a plain pointer, since it lives in the icon's own scope and a Ref there
    // would keep the icon alive by itself. It runs for any hero's call-up and sets the same entry
    // again to redraw it.
    on(icon->scope(), HeroEvent::CALLED_HERO, [icon = icon.get(), entry] { icon->setData(entry); });
    return icon;
}

void showEntryIcons(List& list, const BookEntries& entries, HeroPool pool) {
    std::vector<Ref<DisplayObject>> icons;
    for (const auto& entry : present(entries)) icons.push_back(entryIcon(entry, pool));
    list.flow({.kind = Flow::row, .gapX = 15});
    list.draggable(false);
    // The copy in the lambda keeps the icons alive after this function returns.
    list.rows(int(icons.size()), [icons](int index) { return icons[index]; });
}

} // namespace zizod
