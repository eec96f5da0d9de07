/*
 * Builds the chat line that invites others to a team room, and handles a touch on its link. The
 * world channel and a whisper to a friend get the same line from `invitationTo`. The room's id
 * travels in the line's data, and `followTeamInvitation` takes it out again to ask for that room.
 */
#include "features/campaign/team/team_invitation.h"

#include "connector/actions/team_battle_action.h"
#include "connector/ask.h"
#include "display/text/markup.h"
#include "features/campaign/data/team_battle_datas.h"
#include "features/campaign/open_campaign.h"
#include "features/chat/data/invitations.h"
#include "game/gates.h"
#include "rules/massage_data.h"
#include "shell/records/player_info.h"
#include "ui/notice.h"

namespace zizod {
namespace {

std::string invitationTo(const HaveTeamDto& room) {
    // The sentence is itself markup, so the name is escaped lest a "<" in it be read as a tag.
    const std::string words =
        gettext("快来加入挑战<font color='#ed5000'>{0}</font>的队伍，一起组队刷起吧！", escapeMarkup(room.name));
    const MassagePart link{gettext("点击加入"), ChatLink::TEAM_BATTLE_WORLD_INVITE, MassagePart::INVITATION_COLOR};
    return zMsg(*PlayerInfo::playerDto(), {{words}, link}, Value::map({{"roomId", room.roomId}}));
}

} // namespace

void inviteWorld(const HaveTeamDto& room) { inviteByWorldChannel(invitationTo(room)); }

void inviteFriend(const HaveTeamDto& room, const std::string& friendId, Callback<> sent) {
    inviteByWhisper(friendId, invitationTo(room), std::move(sent));
}

void followTeamInvitation(const Value& link) {
    const std::string roomId = link["roomId"].toText();
    // Without a player or a room id the touch does nothing, and no message appears. The later
    // refusals tell the player why.
    if (!PlayerInfo::playerDto() || roomId.empty()) return;
    if (TeamBattleDatas::haveTeamDto()) return red("你已拥有自己房间");
    if (!levelReached(teamBattleGate.level(), "{0}级开启诸神之战")) return;
    enterTeamRoom(TeamBattleAction::joinTargetTeamRoom(roomId));
}

} // namespace zizod
