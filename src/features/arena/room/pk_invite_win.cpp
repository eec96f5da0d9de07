/*
 * Keeps a list of received invitations in step with TitleMatchData, which holds them: its update
 * event shows the list anew, so refusing here only tells TitleMatchData. The two kinds part on
 * acceptance: a bet leads to a question about the stake, a duel straight to the waiting room.
 */
#include "features/arena/room/pk_invite_win.h"

#include "connector/actions/pvp_qualifying_action.h"
#include "controls/zizod_button.h"
#include "features/arena/data/title_match_data.h"
#include "features/arena/room/bet_invitation.h"
#include "features/arena/room/duellist_row.h"
#include "features/arena/room/pvp_arena_wait_win.h"
#include "shell/gettext.h"
#include "shell/on.h"

namespace zizod {

void PkInviteWin::build() {
    list_ = {view->itemList, duellistFlow, {}, [this](auto& row, auto& invitation) { fillRow(*row, invitation); }};
    nowAndOn(scope(), {TitleMatchData::UPDATE_PK_INVITE}, [this] {
        list_.show(TitleMatchData::InviteList());
        view->emptyTxt->visible(!TitleMatchData::hasPkInvite());
    });
}

void PkInviteWin::fillRow(Row& row, const Ref<InviteBattleNotify>& invitation) {
    const BattleMemberDto& sender = *invitation->sender;
    const bool bet = invitation->type == InviteBattleNotify::InviteType_Bet;
    showRowHead(*row.roleContainer)->icon(sender.icon);
    showDuellist(row, sender, sender.name);
    row.lbl_betDes->isHtmlText(true);
    row.lbl_betDes->text(
        bet ? gettext("<font color = '#C9B6F2'>好友下注：</font><font color = '#1DABDB'>{0}钻</font>", invitation->bet)
            : "");
    tap(row.btn_refuse, [id = sender.id] { TitleMatchData::handleInviteBattle(id, false); });
    tap(row.btn_invite, [this, invitation, bet] {
        // This window is not closed for a bet, as the player may still refuse the stake.
        if (bet) return offerBet(invitation);
        acceptDuel(invitation->sender->id);
        close();
    });
}

void PkInviteWin::acceptDuel(const std::string& senderId) {
    // The room opens first and sends the request itself, since it has to close again if the
    // request fails.
    PvpArenaWaitWin::openPvpWait({WaitOrigin::invitation})
        ->accept(senderId, PvpQualifyingAction::handleInviteBattle(senderId, true), "处理邀请");
}

} // namespace zizod
