/*
 * Holds the team room of the session and applies the server's pushes to it. Joining and leaving
 * both go through `seat`, which writes one place in the member list, while a change of seats
 * replaces the whole list. The player's own seat is searched for on demand, so it stays right
 * after either.
 */
#include "features/campaign/data/team_battle_datas.h"

#include "shell/on.h"
#include "shell/records/game_info.h"
#include "shell/records/player_info.h"
#include "shell/records/rows.h"
#include "shell/session.h"
#include "ui/notice.h"

namespace zizod {

namespace {

constexpr int seats = 3;

struct TeamRoom {
    Ref<HaveTeamDto> room;
};

void seat(int index, Ref<MemberUnitDto> member) {
    const auto room = TeamBattleDatas::haveTeamDto();
    if (!room || index < 0 || index >= seats) return;
    // Places in between stay null: seating someone at index 2 in a list of one makes three places,
    // with the middle one empty.
    if (index >= std::ssize(room->members)) room->members.resize(index + 1);
    room->members[index] = std::move(member);
    post(TeamBattleDatas::TEAMBATTLE_UPDATE);
}

} // namespace

Ref<HaveTeamDto> TeamBattleDatas::haveTeamDto() { return Session::get<TeamRoom>().room; }

void TeamBattleDatas::haveTeamDto(Ref<HaveTeamDto> room) {
    Session::get<TeamRoom>().room = room;
    if (room) post(TEAMBATTLE_UPDATE);
}

Ref<MemberUnitDto> TeamBattleDatas::ownSeat() {
    const auto room = haveTeamDto();
    const auto holder = [](const MemberUnitDto& seat) { return seat.member ? seat.member->id : ""; };
    return room && PlayerInfo::playerDto() ? firstWith(room->members, holder, PlayerInfo::playerDto()->id) : nullptr;
}

bool TeamBattleDatas::isOpen() { return ownSeat() && ownSeat()->locked; }

bool TeamBattleDatas::isFinish() { return ownSeat() && ownSeat()->winCount == GameInfo::config().TEAM_BATTLE_QUOTA; }

void TeamBattleDatas::memberJoined(Ref<JoinTeamRoomNotify> push) {
    if (push->member) seat(push->member->index, push->member);
}

void TeamBattleDatas::memberLeft(Ref<LeaveTeamRoomNotify> push) {
    const auto own = ownSeat();
    // Another member's leaving only empties his seat. When it is the player's own, the whole room
    // is dropped.
    if (!own || own->index != push->index) return seat(push->index, nullptr);
    haveTeamDto(nullptr);
    red("你久未参战，已离开队伍");
    // Needed here because storing a null room posts nothing by itself.
    post(TEAMBATTLE_UPDATE);
}

void TeamBattleDatas::seatsChanged(Ref<ChangeMemberIndexNotify> push) {
    const auto room = haveTeamDto();
    if (!room) return;
    room->members = push->members;
    post(TEAMBATTLE_UPDATE);
}

} // namespace zizod
