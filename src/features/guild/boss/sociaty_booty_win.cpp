/*
 * Shows the spoils of one guild boss and carries an allotment through a chain of windows. A picked
 * spoil leads to a count, the count to a fetch of the damage ranking, the ranking to a recipient,
 * and a confirmed question to the request. Spoil and count travel along as copies in the lambdas,
 * while the callbacks that lead back here are bound to the main window's scope. The reply to an
 * allotment holds the spoils that are left, which replace the old list.
 */
#include "features/guild/boss/sociaty_booty_win.h"

#include "controls/way_out.h"
#include "display/text/markup.h"
#include "messages/pet.h"
#include "ui/icon.h"
#include "ui/icons/zizod_icon_win_manager.h"
#include "ui/tip_win.h"

namespace zizod {
namespace {

// The cell is named after the unit id, as in "spoil7" for unit 7. A spoil without a pack unit
// still gets its cell, and bg is visible just then.
void fillCell(const Ref<UI1003_L_sociaty_BootyItem>& cell, const SociatyBootyWin::Spoil& spoil) {
    const char* skin = as<PetDto>(spoil->packUnit) ? "" : PackIconPanel::ITEM_ICON_PANEL_LINK;
    cell->name("spoil" + std::to_string(spoil->unitId));
    cell->bg->visible(!spoil->packUnit);
    showIcon(cell->iconContainer, spoil->packUnit, {.scale = 0.95, .number = true, .skin = skin});
}

void fillLine(const Ref<UI1003_L_sociaty_RecordItem>& row, const Ref<RewardAllotRecodeDto>& line) {
    row->lbl_des->isHtmlText(true);
    // The field reads its text as markup, so a "<" in a name must be escaped or it would be taken
    // for a tag.
    row->lbl_des->text(escapeMarkup(line->name) + "<font color='#4c92b6'>" + escapeMarkup(line->items) + "</font>");
    row->lbl_time->text(line->data);
}

} // namespace

void SociatyBootyWin::openBootyWin(Scope& owner, int bossId, std::function<void()> opened) {
    // The window opens before `opened` runs, so a caller can close itself there.
    const auto open = [=](std::vector<Spoil> spoils) {
        openWindow<SociatyBootyWin>(bossId, spoils);
        if (opened) opened();
    };
    SociatyData::requestBooty(bossId, {owner, open});
}

void SociatyBootyWin::build() {
    spoils_ = {view->bootyList,
               {.kind = Flow::tiles, .lines = 4, .gapX = 40, .gapY = 30, .top = 15, .across = Side::middle},
               &SociatyBossRewardUnitDto::unitId,
               fillCell};
    // The list has to be assigned first, because show() fills it.
    show(first_);
    spoils_.onPick([this] { pick(spoils_.selected()); });
    wayOut(view->btn_close, [this] { close(); });
    tap(view->btn_help, [this] {
        SociatyData::requestBootyRecord({scope(), openWindow<AllotRecordWin, AllotRecordWin::Lines>});
    });
}

void SociatyBootyWin::show(std::vector<Spoil> spoils) {
    const auto boss = SociatyData::getBossDataById(bossId_);
    // first_ keeps the spoils the window was opened with. A list emptied by allotting here
    // therefore still counts as dropped, while a window opened empty depends on the boss's state.
    const bool dropped = !first_.empty() || (boss && boss->state == SociatyBossDto::SociatyBossState_Die);
    const char* whyEmpty = dropped ? "战利品已分完" : "击杀首领后，战利品会出现在这里";
    view->lbl_hint->text(gettext(spoils.empty()                  ? whyEmpty
                                 : SociatyData::myRights().leads ? "点选一件，分配给出力的同伴"
                                                                 : "由英灵长分配给出力的同伴"));
    spoils_.show(std::move(spoils));
}

void SociatyBootyWin::pick(const Spoil& spoil) {
    // An empty selection, a spoil without a pack unit and a player who is not in the member list
    // all end here.
    if (!spoil || !spoil->packUnit || !SociatyData::myMember()) return;
    if (SociatyData::myRights().leads)
        openWindow<SpoilCountWin>(spoil->packUnit,
                                  Callback<int>(scope(), [this, spoil](int count) { chooseRecipient(spoil, count); }));
    else
        ZizodIconWinManager::instance().openWinToPopupsByPackUnitDto(spoil->packUnit, false);
}

void SociatyBootyWin::chooseRecipient(const Spoil& spoil, int count) {
    const RecipientWin::Picked picked(scope(), [=, this](Ref<SociatyBossRankDto> recipient) {
        const std::string goods = spoil->packUnit->name + "*" + std::to_string(count);
        TipWin::confirm(gettext("确定要把{0}发送给{1}？", goods, recipient->name),
                        Callback<>(scope(), [=, this] { allot(spoil, count, *recipient); }));
    });
    SociatyData::requestHurtRankById(bossId_,
                                     {scope(), [picked](auto ranks) { openWindow<RecipientWin>(ranks, picked); }});
}

void SociatyBootyWin::allot(const Spoil& spoil, int count, const SociatyBossRankDto& recipient) {
    // The recipient list closes only with the reply, so after a declined question another member
    // can still be picked.
    const auto showRest = [this](std::vector<Spoil> rest) {
        show(std::move(rest));
        if (const auto chooser = openedWindow<RecipientWin>()) chooser->close();
    };
    SociatyData::allotBooty(bossId_, spoil->unitId, count, recipient.playerId, {scope(), showRest});
}

void SpoilCountWin::build() {
    showIcon(view->iconContainer, unit_);
    view->lbl_name->text(unit_->name);
    // At least 1, so that a unit with a count of 0 doesn't put the maximum below the minimum.
    view->nsSkin->maximum(std::max(unit_->count, 1));
    view->nsSkin->minimum(1);
    view->nsSkin->value(1);
    tap(view->btn_max, [this] { view->nsSkin->value(view->nsSkin->maximum()); });
    tap(view->btn_allot, [this] {
        chosen_.once(toWhole(view->nsSkin->value()));
        close();
    });
}

void RecipientWin::build() {
    using Row = DamageRow<UI1003_L_sociaty_BootyItem2>;
    // Each row keeps its own copy of the rank. The list object below is a temporary, as the ranks
    // are shown once and not updated.
    const auto wire = [this](const Ref<Row>& row, const auto& rank) { tap(row, [this, rank] { picked_(rank); }); };
    KeptList<SociatyBossRankDto, Row>(view->bootyList, Row::FLOW, {}, wire).show(ranks_);
    wayOut(view->btn_close, [this] { close(); });
}

void AllotRecordWin::build() {
    view->lbl_empty->visible(lines_.empty());
    KeptList<RewardAllotRecodeDto, UI1003_L_sociaty_RecordItem>(view->recordList, {.gapY = 20}, {}, fillLine)
        .show(lines_);
    wayOut(view->btn_close, [this] { close(); });
}

} // namespace zizod
