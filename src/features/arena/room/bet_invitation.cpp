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
#include "shell/session.h"
#include "ui/notice.h"
#include "ui/tip_win.h"

namespace zizod {

namespace {

struct Bet {
    int roomId, stake;
    std::string inviter;
};

void accept(const Bet& bet) {
    if (!canPay(diamonds(bet.stake), {.text = "钻石不足"})) return;
    const auto invitation = make<InviteBattleNotify>();
    invitation->roomId = bet.roomId;
    invitation->sender = make<BattleMemberDto>();
    invitation->sender->id = bet.inviter;
    openFormation({.type = FormationType::bet, .invitation = invitation});
}

void offer(const Bet& bet) {
    TipWin::confirm(gettext("本次PK需要{0}钻石，是否接受？", bet.stake),
                    Callback<>(Session::scope(), [bet] { accept(bet); }),
                    Callback<>(Session::scope(), [bet] { TitleMatchData::handleInviteBattle(bet.inviter, false); }),
                    {.label = gettext("接受")}, {.label = gettext("拒绝")});
}

} // namespace

void followBetInvitation(const Value& link) {
    // Another player's client wrote the link.
    const Bet bet{toWhole(link["roomId"].toText(), -1), toWhole(link["betValue"].toText()), link["playerID"].toText()};
    if (!PlayerInfo::playerDto() || bet.roomId < 0 || bet.stake <= 0 || bet.inviter.empty()) return;

    if (!vipReached(GameInfo::config().CONTEST_1VS1_VIP_LIMIT, "Vip{0}开放功能！")) return;
    if (!levelReached(pkGate.level(), "{0}级精英PK赛")) return;
    if (bet.inviter == PlayerInfo::playerDto()->id) return red("不能加入自己的PK邀请");
    ask(BetPvpAction::beforeJoin(bet.roomId), "加入Pk精英賽前检查房间").then(Session::scope(), [bet] { offer(bet); });
}

} // namespace zizod
