/*
 * Brings a bet to the question whether the player will stake the diamonds. A received invitation
 * can go straight to offerBet(); a link from the chat is first turned into an invitation, checked
 * here and then at the server, and ends in the same question. Accepting goes on to the line-up
 * with the invitation attached, refusing is passed to TitleMatchData.
 */
#include "features/arena/room/bet_invitation.h"

#include "base/text.h"
#include "connector/actions/bet_pvp_action.h"
#include "connector/ask.h"
#include "features/arena/data/title_match_data.h"
#include "features/arena/open_arena.h"
#include "features/heroes/open_heroes.h"
#include "game/gates.h"
#include "game/price.h"
#include "shell/records/game_info.h"
#include "shell/records/player_info.h"
#include "ui/notice.h"
#include "ui/scenes.h"
#include "ui/tip_win.h"

namespace zizod {

void offerBet(const Ref<InviteBattleNotify>& invitation) {
    const auto accept = [invitation] {
        // The purse is checked when the player accepts. If it falls short, the invitation is
        // neither accepted nor refused.
        if (canPay(diamonds(invitation->bet), {.text = "钻石不足"}))
            openFormation({.type = FormationType::bet, .invitation = invitation});
    };
    const auto refuse = [invitation] { TitleMatchData::handleInviteBattle(invitation->sender->id, false); };
    TipWin::confirm(gettext("本次PK需要{0}钻石，是否接受？", invitation->bet), accept, refuse,
                    {.label = gettext("接受")}, {.label = gettext("拒绝")});
}

void followBetInvitation(const Value& link) {
    // Another player's client wrote the link.
    const auto bet = make<InviteBattleNotify>();
    // A room number that can't be read becomes -1 and is dropped by the check below, while 0
    // passes it.
    bet->roomId = toWhole(link["roomId"].toText(), -1);
    bet->bet = toWhole(link["betValue"].toText());
    bet->sender = make<BattleMemberDto>();
    bet->sender->id = link["playerID"].toText();
    if (!PlayerInfo::playerDto() || bet->roomId < 0 || bet->bet <= 0 || bet->sender->id.empty()) return;

    if (!vipReached(GameInfo::config().CONTEST_1VS1_VIP_LIMIT, "Vip{0}开放功能！")) return;
    if (!levelReached(pkGate.level(), "{0}级精英PK赛")) return;
    if (bet->sender->id == PlayerInfo::playerDto()->id) return red("不能加入自己的PK邀请");
    ask(BetPvpAction::beforeJoin(bet->roomId), "加入Pk精英賽前检查房间").then(Scenes::stay(), [bet] { offerBet(bet); });
}

} // namespace zizod
