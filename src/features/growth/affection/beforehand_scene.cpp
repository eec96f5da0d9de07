/*
 * Shows the book of heroes as tiles, four to a line, above the total initiative. The sorted book
 * fills the list, and a tap passes the chosen entry on if it is opened. The total is written at
 * once and again after each backpack update, while the order is set when the screen is built.
 */
#include "features/growth/affection/beforehand_scene.h"

#include "controls/tap.h"
#include "features/common/page.h"
#include "features/growth/affection/before_hand_mess_scene.h"
#include "features/growth/affection/beforehand_explain_win.h"
#include "game/data/pack_list_event.h"
#include "game/data/pet_team_data.h"
#include "game/data/pet_util.h"
#include "shell/on.h"
#include "ui/notice.h"

namespace zizod {
namespace {

constexpr double TILE_SCALE = 0.95;

} // namespace

std::vector<Ref<PetbookVO>> BeforehandScene::heroesInOrder() {
    auto book = PetTeamData::petbook();
    // Sorts by the player's own record where he has one, since the book's record lacks his
    // progress. Being stable, the sort leaves heroes that rank equal in the book's order.
    std::ranges::stable_sort(book, PetUtil::petSort, [](const auto& entry) { return heroOf(*entry); });
    return book;
}

void BeforehandScene::build() {
    page(this, {Counter::power, Counter::diamonds, Counter::gold}, {.gap = 3, .holder = view->Common});
    heroes_ = {view->myPetList,
               {.kind = Flow::tiles, .lines = 4, .gapX = 8, .bottom = 10, .across = Side::middle},
               [](const PetbookVO& entry) { return entry.pet->staticId; },
               [](auto& tile, auto&) { tile->scale(TILE_SCALE); }};
    heroes_.show(heroesInOrder());
    heroes_.onPick([this] { openHero(*heroes_.selected()); });
    tap(view->title->helpBtn, [] { openWindow<BeforehandExplainWin>(); });
    nowAndOn(scope(), {PackListEvent::BACK_UPDATED}, [this] {
        view->autoButtom->allTxt->text(gettext("总先手值：") + std::to_string(PetUtil::getAllBeforehandvalue()));
    });
}

void BeforehandScene::openHero(const PetbookVO& entry) {
    if (!entry.isOpened()) return red("召唤师{0}级解锁此英雄", entry.pet->limitPlayerGrade);
    openWindow<BeforeHandMessScene>(entry.pet->staticId);
}

} // namespace zizod
