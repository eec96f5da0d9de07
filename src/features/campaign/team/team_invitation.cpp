#include "features/campaign/team/team_invitation.h"

#include "connector/actions/team_battle_action.h"
#include "connector/ask.h"
#include "features/campaign/data/team_battle_datas.h"
#include "features/campaign/open_campaign.h"
#include "game/gates.h"
#include "shell/records/player_info.h"
#include "shell/session.h"
#include "ui/notice.h"

namespace zizod {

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
