#include "features/campaign/team/team_invitation.h"

#include "connector/actions/team_battle_action.h"
#include "connector/ask.h"
#include "display/text/markup.h"
#include "features/campaign/data/team_battle_datas.h"
#include "features/campaign/open_campaign.h"
#include "features/chat/data/chat_data_model.h"
#include "game/gates.h"
#include "rules/massage_data.h"
#include "shell/records/player_info.h"
#include "shell/session.h"
#include "ui/effects/common_util.h"
#include "ui/notice.h"

namespace zizod {
namespace {

constexpr double SECONDS_BETWEEN_INVITATIONS = 15;

bool mayInvite(const char* way) {
    if (CommonUtil::isDelayPass(way, SECONDS_BETWEEN_INVITATIONS)) return true;
    green("发一次邀请需要等待15秒");
    return false;
}

std::string invitationTo(const HaveTeamDto& room) {
    const std::string words =
        gettext("快来加入挑战<font color='#ed5000'>{0}</font>的队伍，一起组队刷起吧！", escapeMarkup(room.name));
    const MassagePart link{gettext("点击加入"), ChatLink::TEAM_BATTLE_WORLD_INVITE, MassagePart::INVITATION_COLOR};
    return zMsg(*PlayerInfo::playerDto(), {{words}, link}, Value::map({{"roomId", room.roomId}}));
}

Callback<> confirming(Callback<> sent = {}) {
    return {Session::scope(), [sent] {
                green("已发送邀请");
                sent();
            }};
}

} // namespace

void inviteWorld(const HaveTeamDto& room) {
    if (mayInvite(CommonUtil::TEAMBATTLE_WORLD_INVITE)) ChatDataModel::sendMsgToWorld(invitationTo(room), confirming());
}

void inviteFriend(const HaveTeamDto& room, const std::string& friendId, Callback<> sent) {
    if (mayInvite(CommonUtil::TEAMBATTLE_FRIEND_INVITE))
        ChatDataModel::sendMsgToWhi(friendId, invitationTo(room), confirming(std::move(sent)));
}

void followTeamInvitation(const Value& link) {
    const std::string roomId = link["roomId"].toText();
    if (!PlayerInfo::playerDto() || roomId.empty()) return;
    if (TeamBattleDatas::haveTeamDto()) return red("你已拥有自己房间");
    if (!levelReached(teamBattleGate.level(), "{0}级开启诸神之战")) return;
    ask(TeamBattleAction::joinTargetTeamRoom(roomId), "获取组度信息").then(Session::scope(), [](HaveTeamDto& room) {
        openTeamRoom(&room);
    });
}

} // namespace zizod
