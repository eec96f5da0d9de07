/*
 * Offers the bet stakes or the contest tickets from the game config in one window. `bet_`, fixed
 * at construction, selects the texts, the rules, the list and the kind of line-up that follows. A
 * tap on a row's button leads to choose(), which checks the player's means before it opens the
 * formation.
 */
#include "features/arena/contest/bet_pk_win.h"

#include "controls/display_group.h"
#include "controls/tap.h"
#include "features/arena/hub/pk_modes.h"
#include "features/heroes/open_heroes.h"
#include "game/price.h"
#include "shell/gettext.h"
#include "shell/records/game_info.h"

namespace zizod {

void BetPkWin::openBetPk(Type type) { openWindow<BetPkWin>(type); }

BetPkWin::BetPkWin(Type type) : Window({.closeOutside = true}), bet_(type == TYPE_BET) {}

void BetPkWin::build() {
    view->lbl_title->text(gettext(bet_ ? "精英PK赛" : "8人争霸赛"));
    view->promptTxt->text(gettext(bet_ ? "选择你的赌注" : "选择你的门票"));
    view->lbl_des->text(gettext(bet_ ? "注：胜方将获得双方参赛的钻石，系统会扣除5%的费用。"
                                     : "注：冠军将获得所有参赛的奖金，系统会扣除5%的费用。"));
    tap(view->btn_preview, openContestRecommendations);
    tap(view->btn_tips, [this] { openRules(bet_ ? PkMode::bet : PkMode::contest); });

    const Flow flow{.gapY = 36, .top = 20, .across = Side::middle};
    rows_ = {view->itemList, flow, {}, [this](auto& row, auto& stake) { fillRow(*row, *stake); }};
    // The condition picks one of two functions, which is then called with the config. Row wraps a
    // copy of each stake in a counted object, as the kept list holds its records by reference
    // count.
    for (const Stake& stake : (bet_ ? betStakes : contestTickets)(GameInfo::config())) rows_.add(make<Row>(stake));
}

void BetPkWin::fillRow(UI10103_L_PkBet_BetItem& row, const Stake& stake) {
    row.name("stake" + std::to_string(stake.amount));
    row.iconGroup->select(stake.icon);
    // The handler has its own copy of the stake and so doesn't depend on the record behind the
    // row.
    tap(row.btn_go, [this, stake] { choose(stake); });
    if (bet_) {
        row.lbl_name->text(stake.name);
        row.lbl_cost->text(std::to_string(stake.amount) + gettext("钻"));
        row.lbl_des->text(gettext("下注"));
    } else {
        // Ticket names are read as markup, unlike the names of bets.
        row.lbl_name2->isHtmlText(true);
        row.lbl_name2->text(stake.name);
    }
}

// The check follows the stake's currency: 100 in VirtualItem_Point needs 100 diamonds, and in
// VirtualItem_Money 100 gold. A stake in another currency passes unchecked, and a failed check
// leaves the window open for another choice.
void BetPkWin::choose(const Stake& stake) const {
    if (stake.currency == ZizodItemDto::VirtualItem_Money && !canPay(gold(stake.amount), {.text = "金币不足"})) return;
    if (stake.currency == ZizodItemDto::VirtualItem_Point && !canPay(diamonds(stake.amount), {.text = "钻石不足"}))
        return;
    if (bet_) return openFormation({.type = FormationType::bet, .stake = stake.amount});
    openFormation({.type = FormationType::contest, .ticketType = stake.ticketType});
}

} // namespace zizod
