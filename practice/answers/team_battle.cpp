/*
 * Answers the requests of team battles: finding, opening, joining and leaving a room, changing
 * seats, and fighting for it. The rooms themselves live in TeamRoom; the handlers here check the
 * player's level, place and quota and then let the room change and tell its members. A seat
 * decides which figure of the player is raised, both in the preview of his heroes and in the
 * battle. A fight locks his seat when it begins, and a win is counted when the battle ends.
 */
#include "connector/actions/team_battle_action.h"
#include "practice/answers.h"
#include "practice/answers/requirements.h"
#include "practice/answers/team_rooms.h"
#include "practice/battle/challenges.h"
#include "practice/hero_numbers.h"
#include "rules/gate_level.h"

#include <cmath>

namespace zizod::practice {
namespace {

/// What a seat raises, in a battle and in the figures that are shown before it.
struct Gift {
    // Pointers to members, so that one row can pick the percent from the config and the figure to
    // raise from a battle unit or a hero.
    int32_t ZizodConfigDto::*percent;
    int32_t BattleMemberUnitDto::*inBattle;
    int32_t PetDto::*shown;
};

// The index is the seat: 0 raises attack, 1 hp, 2 armor. Reordering the rows would change what
// each seat gives.
constexpr Gift GIFTS[TeamRoom::SEATS] = {
    {&ZizodConfigDto::TEAM_BATTLE_ATTACK_BUFF, &BattleMemberUnitDto::attack, &PetDto::attack},
    {&ZizodConfigDto::TEAM_BATTLE_HP_BUFF, &BattleMemberUnitDto::hp, &PetDto::hp},
    {&ZizodConfigDto::TEAM_BATTLE_ARMOR_BUFF, &BattleMemberUnitDto::armor, &PetDto::armor},
};

void requireEntry(const Visit& visit) {
    requireLevel(visit, visit.config().*GateLevel::teamBattle, "{0}级开启诸神之战", Errors::TEAM_BATTLE_NEED_GRADE);
}

void requireRoomless(Visit& visit) {
    requireEntry(visit);
    if (TeamRoom::of(visit)) throw Refusal(Errors::TEAM_ROOM_HAS_EXIST, "你已经在队伍中了");
}

/// His room, and his seat in it.
std::pair<Ref<TeamRoom>, int> placeOf(Visit& visit) {
    // A room found by `of` has him on a seat, so the seat returned is never -1 and callers may
    // index with it.
    const auto room = TeamRoom::of(visit);
    if (!room) throw Refusal(Errors::TEAM_ROOM_IS_NULL, "你已不在队伍中");
    return {room, room->seatOf(visit.id())};
}

Ref<NotHaveTeamDto> lobby(const Visit& visit) { return as<NotHaveTeamDto>(visit.world.readyReply("/teambattle/dto")); }

Ref<TeamBattleDto> roomOrLobby(Visit& visit) {
    requireEntry(visit);
    if (const auto room = TeamRoom::of(visit)) return room->asSeen(visit.realm);
    return lobby(visit);
}

Ref<HaveTeamDto> enterRoom(Visit& visit, const Ref<TeamRoom>& room, bool invited = false) {
    // The seat can be one that a person holds; `sit` then puts the player in his place.
    const int seat = room->seatForAccount(visit.realm, invited);
    if (seat < 0) throw Refusal(Errors::TEAM_ROOM_IS_FULL, "队伍已满");
    room->sit(visit, seat);
    return room->asSeen(visit.realm);
}

Ref<HaveTeamDto> createRoom(Visit& visit, int monsterId) {
    // Has to come before `open`, which adds the new room to the day's list at once.
    requireRoomless(visit);
    return enterRoom(visit, TeamRoom::open(visit, monsterId, false));
}

// Takes the first room for this monster that has a seat for someone uninvited, and only without
// one opens a room with the world's people in it.
Ref<HaveTeamDto> joinAnyRoom(Visit& visit, int monsterId) {
    requireRoomless(visit);
    for (const auto& room : TeamRoom::all(visit.realm))
        if (room->monsterId == monsterId && room->seatForAccount(visit.realm) >= 0) return enterRoom(visit, room);
    return enterRoom(visit, TeamRoom::open(visit, monsterId, true));
}

// Being invited, he may also get the seat of a person who has fought, as long as no account in the
// room has. A room opened from a person's invitation gets a new id, not the one asked for.
Ref<HaveTeamDto> joinRoom(Visit& visit, const std::string& roomId) {
    requireRoomless(visit);
    for (const auto& room : TeamRoom::all(visit.realm))
        if (room->id == roomId) return enterRoom(visit, room, true);
    // The people invite into the world's own rooms.
    for (const auto all = lobby(visit); const auto& monster : all->monsters)
        if (visit.world.ready("/teambattle/joinTeamRoom")[std::to_string(monster->monsterId)]["roomId"] == roomId)
            return enterRoom(visit, TeamRoom::open(visit, monster->monsterId, true));
    throw Refusal(Errors::TEAM_ROOM_NOT_EXIST, "队伍已经解散了");
}

/// Who has been sent away for idling meanwhile gets the lobby as well.
Ref<NotHaveTeamDto> leaveRoom(Visit& visit, int /*monsterId*/) {
    if (const auto room = TeamRoom::of(visit)) {
        const int seat = room->seatOf(visit.id());
        // The lock is set when a fight begins, so even someone who has lost his only fight must
        // stay.
        if (room->seats[seat]->locked) throw Refusal(Errors::TEAM_ROOM_HAS_LOCK, "参战后不能再退出队伍");
        room->leave(visit.realm, seat);
    }
    return lobby(visit);
}

Ref<HaveTeamDto> changeSeat(Visit& visit, int wanted) {
    const auto [room, seat] = placeOf(visit);
    // The range is checked before the seat is read. His own seat is refused too, since it isn't
    // free.
    if (wanted < 0 || wanted >= TeamRoom::SEATS || !room->seats[wanted]->playerId.empty())
        throw Refusal(Errors::TEAM_ROOM_INDEX_LOCK, "这个位置已经有人了");
    room->swap(visit.realm, seat, wanted);
    return room->asSeen(visit.realm);
}

/// The gift of his seat, while he has fights left.
const Gift& giftForFight(Visit& visit) {
    const auto [room, seat] = placeOf(visit);
    // Only wins use up the quota; a lost fight can be tried again.
    if (room->seats[seat]->wins >= visit.config().TEAM_BATTLE_QUOTA)
        throw Refusal(Errors::TEAM_BATTLE_QUOTA_USEOUT, "本日的挑战已完成");
    return GIFTS[seat];
}

Ref<ListDto> heroesOnSeat(Visit& visit) {
    const Gift& gift = giftForFight(visit);
    std::vector<Ref<TeamBattlePetUnit>> units;
    for (const auto& own : visit.account().pets) {
        // Works on a copy, so the hero in the account keeps his figures. An attack of 204 with a
        // gift of 10 percent is shown as 224, rounded from 224.4.
        const auto hero = make<PetDto>(*own);
        *hero.*gift.shown = std::lround(*hero.*gift.shown * (1 + visit.config().*gift.percent / 100.0));
        const auto unit = units.emplace_back(make<TeamBattlePetUnit>());
        unit->uniqueId = hero->uniqueId;
        unit->attack = hero->attack;
        unit->hp = hero->hp;
        unit->armor = hero->armor;
        unit->backHp = hero->backHp;
        // Reckoned from the raised copy, so the power shown includes the gift.
        unit->capability = powerOf(*hero);
    }
    return listOf(units);
}

Ref<PvpBattleDto> fight(Visit& visit) {
    const auto [room, seat] = placeOf(visit);
    // Asked before the quota and the duel check, so a repeated request gets its battle without
    // being measured against them.
    if (const auto battle = justEntered(visit, BattleKind::team, room->id)) return battle;
    const Gift& gift = giftForFight(visit);
    requireNoDuel(visit);
    const auto challenge = teamChallenge(visit, room->monsterId);
    // teamEnded compares this id with his room at the end of the battle.
    challenge->subject = room->id;
    raise(*challenge->mine, gift.inBattle, visit.config().*gift.percent);
    // Locks only once the challenge stands, so a refusal above leaves him free to go.
    room->lock(visit.realm, seat);
    return as<PvpBattleDto>(beginBattle(visit, challenge));
}

// By the end of the battle he may have no room or another one, as rooms last for a day; the win
// counts only in the room where the fight began.
const BattleEnd teamEnded(BattleKind::team, [](Visit& visit, const Outcome& outcome) {
    const auto room = TeamRoom::of(visit);
    if (outcome.won && room && outcome.challenge.subject == room->id) room->win(visit.realm, room->seatOf(visit.id()));
});

const Feature teamBattleAnswers("team battle", [](Answers& answers) {
    answers.on(TeamBattleAction::dto, roomOrLobby);
    answers.on(TeamBattleAction::createTeamRoom, createRoom);
    answers.on(TeamBattleAction::joinTeamRoom, joinAnyRoom);
    answers.on(TeamBattleAction::joinTargetTeamRoom, joinRoom);
    answers.on(TeamBattleAction::leaveTeamRoom, leaveRoom);
    answers.on(TeamBattleAction::changeMemberIndex, changeSeat);
    answers.on(TeamBattleAction::preStartBattle, heroesOnSeat);
    answers.on(TeamBattleAction::startBattle, fight);
});

} // namespace
} // namespace zizod::practice
