/*
 * Lets two players stake diamonds on a duel with lent heroes. An offer takes the host's stake and
 * opens a room, which is filled by another host waiting with the same stake, by someone who
 * accepts, or by one of the realm's people. Stakes lie in a deposit until the battle ends and are
 * then spent, with a prize for the winner; they go back if the room breaks up unfought or the
 * contest calls a player away. `offerWith` finds both open rooms and the world's written duels, so
 * checks and joins share one look-up.
 */
#include "practice/answers/arena/bets.h"

#include "connector/actions/bet_pvp_action.h"
#include "messages/contest.h"
#include "messages/qualifying.h"
#include "practice/answers.h"
#include "practice/answers/arena/contest_room.h"
#include "practice/answers/arena/deposit.h"
#include "practice/answers/arena/invitations.h"
#include "practice/answers/arena/lent_heroes.h"
#include "practice/answers/arena/room.h"
#include "practice/answers/requirements.h"
#include "rules/gate_level.h"
#include "rules/stakes.h"

namespace zizod::practice {
namespace {

constexpr int32_t BET_ROOM = BattleRoomDto::RoomType_Contest1v1;

/// The line-up with which he waits in his room.
struct LentTeam {
    Heroes heroes;
};

struct Offer {
    Visit& host;
    int stake;
    Ref<Room> room = {}; ///< None where one of the people waits for whoever comes.
};

/// The one look-up: what it finds is what a link names and what is taken.
std::optional<Offer> offerWith(Realm& realm, int roomId) {
    // A room of another type isn't taken here and falls through to the written duels, whose stake
    // is the key they are listed under.
    if (const auto room = Room::withId(realm, roomId); room && room->rules.type == BET_ROOM)
        return Offer{room->host(), room->rules.stake, room};
    for (const auto& [stake, rooms] : realm.world["arenas"]["duels"].members())
        for (const Value& room : rooms.items())
            if (room["roomId"].whole() == roomId)
                return Offer{realm.player(room["roomPlayer1"]["playerId"].text()), toWhole(stake)};
    return {};
}

void requireBettor(Visit& visit, int level) {
    if (visit.isPerson()) return;
    requireLevel(visit, level, "{0}级开放");
    requireVip(visit, visit.config().CONTEST_1VS1_VIP_LIMIT, "Vip{0}开放功能！");
    requireNoDuel(visit);
}

/// His stake of a room that he leaves for this one comes back first.
void putUp(Visit& player, int stake) {
    Room::leave(player);
    Deposit::forBet(player).take(player, {DIAMONDS, stake});
}

void seatBettor(Room& room, Visit& guest, const Heroes& heroes) {
    const auto challenge =
        lentChallenge(BattleKind::bet, {room.host(), room.host().live<LentTeam>().heroes}, {guest, heroes});
    challenge->stake = room.rules.stake;
    putUp(guest, room.rules.stake);
    room.join(guest, challenge);
}

void seekOpponent(Room& room) {
    Visit& host = room.host();
    Realm& realm = host.realm;
    // If someone already waits with the same stake, the host joins him instead. That takes him out
    // of his own room, so the search ends at once and `room` isn't used again.
    for (const auto& other : Room::waiting(realm, BET_ROOM))
        if (other != &room && other->rules.stake == room.rules.stake)
            return seatBettor(*other, host, host.live<LentTeam>().heroes);

    awaitPerson(room, host.config().*GateLevel::bet, [&realm, &room] {
        const Value bettor =
            realm.chance.pick(realm.world["arenas"]["duels"][std::to_string(room.rules.stake)].items());
        seatBettor(room, realm.player(bettor["roomPlayer1"]["playerId"].text()), drawLentHeroes(realm));
    });
}

Ref<Room> openBet(Visit& host, int stake, const std::string& heroIds, std::function<void(Room&)> seatIsFree) {
    // Heroes are looked up before the stake is taken, so if that is refused he keeps his diamonds
    // and his old room.
    const Heroes heroes = lentHeroes(heroIds);
    putUp(host, stake);
    // Set before the room opens, because seating an opponent reads the host's team from here.
    host.live<LentTeam>().heroes = heroes;
    const auto giveBack = [](Visit& player) { Deposit::forBet(player).giveBack(player); };
    return Room::open(host, {.type = BET_ROOM,
                             .stake = stake,
                             .endsWithHost = true,
                             .seatIsFree = std::move(seatIsFree),
                             .leftUnfought = giveBack});
}

Ref<BattleRoomDto> offer(Visit& visit, int stake, const std::string& heroIds) {
    requireBettor(visit, visit.config().*GateLevel::bet);
    if (std::ranges::count(betStakes(visit.config()), stake, &Stake::amount) == 0)
        throw Refusal(Errors::PARAM_IS_NULL_OR_ERROR, "没有这一档赌注");
    return openBet(visit, stake, heroIds, seekOpponent)->record();
}

/// Who is invited may be younger than who offers.
Offer offerToTake(Visit& visit, int roomId) {
    requireBettor(visit, visit.config().*GateLevel::pk);
    const auto offer = offerWith(visit.realm, roomId);
    if (!offer) throw Refusal(Errors::BATTLE_ROOM_NOT_EXIST, "房间不存在");
    // Relies on each player having a single `Visit`, as addresses are compared.
    if (&offer->host == &visit) throw Refusal(Errors::BATTLE_ROOM_FULL, "不能加入自己的PK邀请");
    if (offer->room && offer->room->isFull()) throw Refusal(Errors::BATTLE_ROOM_FULL, "房间已满");
    return *offer;
}

// Runs the checks of a join and drops the offer, so nothing is staked yet.
void checkBet(Visit& visit, int roomId) { offerToTake(visit, roomId); }

void joinBet(Visit& visit, int roomId, const std::string& heroIds) {
    const Offer offer = offerToTake(visit, roomId);
    if (offer.room)
        return seatBettor(*offer.room, visit, visit.isPerson() ? drawLentHeroes(visit.realm) : lentHeroes(heroIds));
    // A written duel has no room, so the roles turn: the visitor opens one with its stake, and its
    // host comes as the guest. The capture binds to the host's `Visit` and not to the local
    // `offer`, which may be gone when the seat is filled.
    const auto comes = [&person = offer.host](Room& room) { seatBettor(room, person, drawLentHeroes(person.realm)); };
    openBet(visit, offer.stake, heroIds, comes);
}

void inviteFriend(Visit& visit, const std::string& friendId) {
    const auto room = Room::of(visit);
    if (!room || room->rules.type != BET_ROOM) throw Refusal(Errors::BATTLE_ROOM_NOT_EXIST, "房间不存在");
    const Visit& invited = visit.realm.player(friendId);
    if (!invited.isPerson()) requireVip(invited, visit.config().CONTEST_1VS1_VIP_LIMIT, "对方VIP等级不足");
    inviteInto(*room, friendId);
}

void personIsInvitedToBet(Visit& person, InviteBattleNotify& notice) {
    if (notice.type != InviteBattleNotify::InviteType_Bet) return;
    // The id is copied because the notice may be gone after three seconds. The hero list is empty
    // since `joinBet` draws heroes for people.
    person.after(3s, [&person, roomId = notice.roomId] { person.act(BetPvpAction::joinRoom(roomId, "")); });
}

bool isCalledToContest(Visit& player) {
    const auto contest = ContestRoom::of(player);
    return contest && contest->isPlaying(player);
}

const BattleEnd betEnded(BattleKind::bet, [](Visit& visit, const Outcome& outcome) {
    const auto reward = as<BetPvp2RewardResult>(outcome.reward);
    // A match of the contest takes its player from the bet, which then has no winner.
    if (isCalledToContest(visit) || isCalledToContest(visit.realm.player(outcome.enemy.member->id))) {
        // Zeroed so that the result shows no prize; returning here keeps the stake from being
        // spent.
        reward->winPoint = reward->lostPoint = 0;
        return Deposit::forBet(visit).giveBack(visit);
    }
    // The winner's own deposit is spent too; what he gets is `winPoint` alone.
    Deposit::forBet(visit).spend();
    if (outcome.won) visit.give(DIAMONDS, reward->winPoint);
});

const Feature betAnswers("bets", [](Answers& answers) {
    answers.on(BetPvpAction::createRoom, offer);
    answers.on(BetPvpAction::beforeJoin, checkBet);
    answers.on(BetPvpAction::joinRoom, joinBet);
    answers.on(BetPvpAction::inviteToFriend, inviteFriend);
    answers.whenPersonGets<InviteBattleNotify>(personIsInvitedToBet);
});

} // namespace

int stakeOffered(const Visit& host, int roomId) {
    const auto offer = offerWith(host.realm, roomId);
    // 0 stands for no such room as well as for one that another player hosts.
    return offer && &offer->host == &host ? offer->stake : 0;
}

} // namespace zizod::practice
