/*
 * Lives as a second account that sends its requests straight to the gateway. live() first takes
 * hold of the player, then either brings the friend back or now and then lets him act, and act()
 * sends one request. What he is in the midst of decides which: a hand game, then a duel, then a
 * round battle, and only then the ways to the player and his own ideas. self() reads here_, so
 * whatever calls it needs him to be present; comeBack() fills here_ and goAway() empties it.
 */
#include "features/random_friend.h"

#include "connector/actions/bet_pvp_action.h"
#include "connector/actions/contest_action.h"
#include "connector/actions/player_action.h"
#include "connector/actions/pvp_battle_action.h"
#include "connector/actions/pvp_match_action.h"
#include "connector/actions/pvp_qualifying_action.h"
#include "connector/actions/sns_action.h"
#include "connector/actions/sociaty_action.h"
#include "connector/actions/team_battle_action.h"
#include "practice/answers/arena/contest_room.h"
#include "practice/answers/arena/invitations.h"
#include "practice/answers/arena/room.h"
#include "practice/answers/team_rooms.h"
#include "practice/auto_play_fixture.h"
#include "practice/battle/duel.h"
#include "practice/battle/hand_game.h"
#include "practice/battle/round_battle.h"

namespace zizod {
namespace {

constexpr auto FRIENDS_NAME = "旅伴", LENT_TEAM = "11011,11021,11031,,";
constexpr const char* GIFTS[] = {"set grade 45", "topup 206", "give 1 100000000", "give 2 1000000"};
constexpr int STAKE = 50, TEAM_MONSTER = 7001, WORLD_BOSS = 2000, GUILD_BOSS = 5001, DRINK = 1, ACCEPT = 1;
constexpr int FULL_TURN = 30'000;
/// Not worth a line in the diary.
constexpr std::string_view ROUTINE[] = {"/pvpbattle/ready", "/pvpbattle/mora"};

/// A friend's room can't be joined without an invitation.
GeneralRequest requestToJoin(const practice::Room& room) {
    // Both queues are joined without naming the room; any other type is entered by its id, with a
    // team.
    switch (room.rules.type) {
    case BattleRoomDto::RoomType_PvpMatch: return PvpMatchAction::joinQueue();
    case BattleRoomDto::RoomType_PvpQualifying: return PvpQualifyingAction::joinQueue();
    default: return BetPvpAction::joinRoom(room.id, LENT_TEAM);
    }
}

} // namespace

void RandomFriend::live() {
    if (!player_) {
        const auto online = gateway_.realm().online();
        if (online.empty()) return;
        // The friend enters only after this, so he can't be taken for the player. The pointer is
        // kept for good and must stay valid as long as he lives.
        player_ = online.front();
    }
    // At ten calls a second he stays away for about five seconds on average.
    if (!here_) return dice_.oneIn(50) ? comeBack() : void();
    // A player who waits for an opponent soon gives up.
    const auto room = practice::Room::of(*player_);
    // In a room with a free place he acts at every second call on average, otherwise at every
    // tenth.
    if (dice_.oneIn(room && !room->isFull() ? 2 : 10)) act();
}

void RandomFriend::act() {
    watchDuels();
    if (dice_.oneIn(200)) return goAway();
    const auto request = chooseRequest();
    // Refused requests and the routine ones are sent all the same, but leave no line in the diary.
    if (!as<ErrorResponse>(here_->exchange(request)) && std::ranges::count(ROUTINE, request.action) == 0)
        tell_("  his friend: " + request.action);
}

void RandomFriend::goAway() {
    if (here_) tell_("  his friend goes away");
    here_.reset();
}

void RandomFriend::comeBack() {
    tell_("  his friend comes");
    // Asked before he enters, since by then the account is there. The gifts come only with the
    // first visit, not with each return.
    const bool isNew = !gateway_.account(FRIENDS_NAME);
    here_.emplace(gateway_, FRIENDS_NAME);
    if (isNew)
        for (const char* gift : GIFTS) gateway_.command(std::string("for ") + FRIENDS_NAME + " " + gift);
    here_->exchange(SnsAction::sendInviteFriend(player_->player().nickname));
    // The player's side accepts at once at the gateway, so the friendship doesn't wait for a tap.
    gateway_.run([this](practice::Realm&) { player_->act(SnsAction::replyInviteFriend(self().id(), ACCEPT)); });
}

void RandomFriend::watchDuels() {
    const Ref<practice::Duel> duel = practice::Duel::of(self());
    const bool now = duel && duel->isRunning() && practice::Duel::of(*player_) == duel;
    // Speaks only when the state changes: no, yes, yes, no gives two lines. A duel with somebody
    // else counts as no.
    if (std::exchange(duelling_, now) != now) tell_(now ? "  the two begin a duel" : "  their duel has ended");
}

GeneralRequest RandomFriend::chooseRequest() {
    if (practice::HandGame::of(self())) return PvpBattleAction::mora(int(dice_.below(4)));
    if (const Ref<practice::Duel> duel = practice::Duel::of(self()); duel && duel->isRunning())
        return chooseTurn(*duel);
    if (practice::RoundBattle::of(self()).isRunning())
        return dice_.oneIn(3) ? GeneralRequest(PveBattleAction::exitBattle()) : PveBattleAction::skip();
    if (const auto ways = waysToPlayer(); !ways.empty() && !dice_.oneIn(3)) return dice_.anyOf(ways);
    // In a room he mostly stays and invites; only one throw in twenty lets him turn to something
    // else.
    if (!practice::Room::of(self()) || dice_.oneIn(20))
        return dice_.oneIn(5) ? PvpQualifyingAction::inWaitingFriendRoom() : dice_.anyOf(ownIdeas());
    // Whoever has opened a room waits there for a while. Only one of the two fits it.
    const std::string& id = player_->id();
    return dice_.oneIn(2) ? PvpQualifyingAction::sendInvite(id) : BetPvpAction::inviteToFriend(id);
}

GeneralRequest RandomFriend::chooseTurn(practice::Duel& duel) {
    if (dice_.oneIn(30)) return PvpBattleAction::exitBattle();
    if (dice_.oneIn(20)) return PvpBattleAction::chat("好牌！");
    const auto battle = duel.state();
    // The clock stands still until both have seen the last turn.
    if (battle->actionId != self().id() || battle->restActionTime == FULL_TURN) return PvpBattleAction::ready();
    return practice::requestFor<PvpBattleAction>(BlindClient(battle, self().id()).chooseMove());
}

// Empty when there is nothing to join or answer. A bet's invitation is taken by entering its room;
// any other is answered to its sender, with yes three times in four. The player's contest and team
// room count only while the friend is in none himself, and the player's own room only while it has
// a free place.
std::vector<GeneralRequest> RandomFriend::waysToPlayer() {
    std::vector<GeneralRequest> ways;
    for (const auto& invitation : practice::invitationsTo(self()))
        if (invitation->type == InviteBattleNotify::InviteType_Bet)
            ways.push_back(BetPvpAction::joinRoom(invitation->roomId, LENT_TEAM));
        else
            ways.push_back(PvpQualifyingAction::handleInviteBattle(invitation->sender->id, !dice_.oneIn(4)));
    if (const auto room = practice::Room::of(*player_); room && !room->isFull()) ways.push_back(requestToJoin(*room));
    if (const auto contest = practice::ContestRoom::of(*player_);
        contest && contest->isFilling() && !practice::ContestRoom::of(self()))
        ways.push_back(ContestAction::joinContest(contest->ticket.ticketType, LENT_TEAM));
    if (const auto team = practice::TeamRoom::of(*player_); team && !practice::TeamRoom::of(self()))
        ways.push_back(TeamBattleAction::joinTargetTeamRoom(team->id));
    return ways;
}

// All of these are built at each call, so the seat is thrown even when another idea is taken. If
// the player has no guild the friend founds one, otherwise he applies to the player's.
std::vector<GeneralRequest> RandomFriend::ownIdeas() {
    const std::string &id = player_->id(), &guild = player_->player().sociatyId;
    return {PvpQualifyingAction::joinQueue(),
            PvpMatchAction::joinQueue(),
            PvpQualifyingAction::inWaitingFriendRoom(),
            PvpBattleAction::exitRoom(),
            BetPvpAction::createRoom(STAKE, LENT_TEAM),
            ContestAction::joinContest(ContestRoomDto::TicketType_GOLD_5W, LENT_TEAM),
            ContestAction::enterRoom(),
            ContestAction::exitRoom(),
            TeamBattleAction::createTeamRoom(TEAM_MONSTER),
            TeamBattleAction::changeMemberIndex(int(dice_.below(practice::TeamRoom::SEATS))),
            TeamBattleAction::startBattle(),
            TeamBattleAction::leaveTeamRoom(TEAM_MONSTER),
            PveBattleAction::enterWorldBossInstance(WORLD_BOSS),
            PveBattleAction::enterSociatyBoss(GUILD_BOSS),
            guild.empty() ? GeneralRequest(SociatyAction::createSociaty("同路人", 1)) : SociatyAction::applyJoin(guild),
            SociatyAction::drink(DRINK),
            SociatyAction::quit(),
            SociatyAction::ratifyJoin(id),
            SnsAction::presentStrength(id),
            SnsAction::removeFriends(id),
            SnsAction::sendInviteFriend(player_->player().nickname),
            SnsAction::replyInviteFriend(id, ACCEPT),
            PlayerAction::privateChat(id, player_->player().nickname, "来一局？")};
}

} // namespace zizod
