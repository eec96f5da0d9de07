/*
 * Lists the applicants by level or power, narrowed by name, and accepts them. A search, a change
 * of tab and an acceptance all end in `fill()`, which starts from the whole held list each time,
 * so their order does not matter.
 */
#include "features/guild/hall/sociaty_apply_win.h"

#include "controls/tap_at_enter.h"
#include "controls/way_out.h"

namespace zizod {

SociatyApplyWin::Row::Row(const Ref<SociatyApplyJoinDto>& applicant) {
    name(applicant->id);
    addHead(*roleContainer, applicant->roleId, 0.84, {-15, -15});
    lbl_name->text(applicant->name);
    ZeltVipPanel::getSelf(*this, lbl_name, applicant);
    lbl_level->text(levelText(applicant->grade));
    lbl_power->text(gettext("战力：{0}", applicant->capability));
    tap(btn_agree, [id = applicant->id] { SociatyData::ratifyJoin(id); });
}

void SociatyApplyWin::build() {
    applicants_ = {view->applyList, {.gapY = 8, .left = 10, .top = 8}, &SociatyApplyJoinDto::id, {}};
    wayOut(view->btn_close, [this] { close(); });
    tap(view->btn_search, [this] { search(); });
    tapAtEnter(view->lbl_search, view->btn_search);
    view->tabs->toggleGroup->addEventListener(scope(), "change", [this] { fill(); });
    on(scope(), SociatyData::RATIFY_JOIN, [this] { fill(); });
    fill();
}

void SociatyApplyWin::fill() {
    // A copy, so that filtering and sorting leave the held list as it is.
    auto shown = SociatyData::sociatyApplyList();
    // An empty query is found in every name and keeps everyone.
    std::erase_if(shown, [this](const auto& one) { return one->name.find(query_) == std::string::npos; });
    const bool byLevel = view->tabs->btn_sortByLevel->isSelected();
    // Highest first; equals keep the order of the held list.
    std::ranges::stable_sort(shown, std::greater(),
                             byLevel ? &SociatyApplyJoinDto::grade : &SociatyApplyJoinDto::capability);
    applicants_.show(shown);
    // Tests the unfiltered list, so a search without a match does not claim that nobody has
    // applied.
    view->lbl_empty->visible(SociatyData::sociatyApplyList().empty());
}

void SociatyApplyWin::search() {
    // Kept as a field, so the filter still holds when an acceptance redraws the list.
    query_ = view->lbl_search->text();
    const auto find = [this] {
        fill();
        return !applicants_.records().empty();
    };
    tryTwice(scope(), find, SociatyData::applyList, "该玩家没进行过申请");
}

} // namespace zizod
