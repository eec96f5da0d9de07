/*
 * Recommends heroes by role and whole line-ups, for the book or the contest. Two lists share the
 * window: one is a grid refilled for each role, the other is filled once from the pool's own
 * table. The upper tabs only switch which of them is visible. Taps on heroes lead to their cards,
 * and a line-up's button opens its description.
 */
#include "features/heroes/book/hero_referrer.h"

#include "controls/display_group.h"
#include "controls/tap.h"
#include "features/common/page.h"
#include "shell/layers.h"
#include "shell/records/game_info.h"
#include "shell/records/rows.h"

namespace zizod {
namespace {

/// A row of the tables says by its `uiType` whose heroes it names.
HeroPool poolOf(const auto& row) { return row.uiType == 0 ? HeroPool::book : HeroPool::contest; }

/// Of several rows for one role the last holds.
BookEntries recommended(int role, HeroPool pool) {
    std::string staticIds;
    // Each match overwrites the one before. Without a match the string stays empty.
    for (const auto& row : present(GameInfo::instance().staticRecommendHero))
        if (row->type == role && poolOf(*row) == pool) staticIds = row->heroId;
    return entriesOf(staticIds, pool);
}

Ref<DisplayObject> headOfScore(int score) {
    const auto head = make<UI10083_L_item_HeroReferrPanel>();
    // Ratings count from 1 and frames from 0, so a rating of 3 picks frame 2. Zero and below give
    // -1.
    head->scoreMc->select(std::max(score, 0) - 1);
    return head;
}

/// Each run of one rating is a group.
std::vector<BookGrid::Group> byScore(const BookEntries& entries) {
    std::vector<BookGrid::Group> groups;
    for (const auto& entry : entries) {
        // Compared with the last group alone, so the order of the table matters: ratings 5, 5, 3,
        // 5 make three groups, not two. A group gets its first entry right after it is made, which
        // keeps the inner back() valid.
        if (groups.empty() || groups.back().entries.back()->pet->score != entry->pet->score)
            groups.push_back({headOfScore(entry->pet->score), {}});
        groups.back().entries.push_back(entry);
    }
    return groups;
}

} // namespace

TeamItemPanel::TeamItemPanel(const Ref<StaticRecommendLineup>& lineUp) {
    title->text(lineUp->title);
    showEntryIcons(*petList, entriesOf(lineUp->heroId, poolOf(*lineUp)), poolOf(*lineUp));
    // The lambda holds the line-up itself, so the window can open without the panel's help.
    tap(infoBtn, [lineUp] { openWindow<TeamDecWin>(lineUp); });
}

void TeamDecWin::build() {
    view->title->text(lineUp_->title);
    view->decTxt->isHtmlText(true);
    view->decTxt->text(lineUp_->desc);
}

void HeroReferrer::build() {
    coverScene(*this);
    heroes_ = make<BookGrid>(view->myList, BookGrid::Style{.pool = pool_, .left = design(25)},
                             [this](const auto& entry) { meet(entry, pool_); });
    const GameInfo& tables = GameInfo::instance();
    lineUps_ = {view->myPetList, {.gapY = 22, .bottom = 22}, nullptr, nullptr};
    // The tables are separate for line-ups, while the recommended heroes share one and are told
    // apart by `uiType`.
    lineUps_.show(pool_ == HeroPool::book ? tables.staticRecommendLineup : tables.hegemonyStaticRecommendedLineup);

    view->typePanel->type->toggleGroup->addEventListener(scope(), "change", [this] { showTab(); });
    view->heroTypePanel->type->toggleGroup->addEventListener(scope(), "change", [this] { showHeroes(); });
    // Both run once here for the tabs that are selected at the start. The heroes are filled even
    // if their tab is hidden, so showTab has nothing to load.
    showTab();
    showHeroes();
}

void HeroReferrer::showTab() {
    const bool heroes = view->typePanel->type->heroBtn->isSelected();
    view->heroTypePanel->visible(heroes);
    view->myList->visible(heroes);
    view->myPetList->visible(!heroes);
}

// The tabs stand in the order of the roles' numbers.
void HeroReferrer::showHeroes() {
    const BookEntries entries = recommended(view->heroTypePanel->type->toggleGroup->selectedIndex(), pool_);
    // Book heroes stand under heads of their rating; contest heroes form one group without a head.
    heroes_->show(pool_ == HeroPool::book ? byScore(entries) : std::vector{BookGrid::Group{nullptr, entries}});
    view->myList->scrollToPosition(0, 0);
}

} // namespace zizod
