/*
 * Keeps the realm's open invitations in one list and lets players send, list, answer and withdraw
 * them. Entries need no timer of their own, because openInvitations drops the expired ones
 * whenever the list is asked for. Accepting a duel seats both in a room: the sender's, or a new
 * one of the invited player when one of the people sent it. People also invite and accept by
 * themselves, and one of them takes a host's free seat when no friend is expected.
 */
#include "practice/answers/arena/invitations.h"

#include "connector/actions/pvp_qualifying_action.h"
#include "connector/actions/sns_action.h"
#include "practice/answers.h"
#include "practice/answers/arena/room.h"
#include "practice/answers/cards.h"
#include "practice/answers/friendships.h"
#include "practice/answers/requirements.h"
#include "practice/battle/challenges.h"
#include "rules/gate_level.h"

namespace zizod::practice {
namespace {

constexpr int SECONDS_TO_ANSWER = 60, SECONDS_TO_CHOOSE = 20;
constexpr int FRIEND_ROOM = BattleRoomDto::RoomType_InviteBattle;

struct Invitation {
    Visit *sender, *invited;
    Ref<InviteBattleNotify> notice;
    // A time on the realm's clock, in seconds. This decides when the invitation ends; the notice's
    // lastTime only tells the client what is left.
    int64_t endsAt;
};

struct Invitations {
    std::vector<Invitation> all;
};

// Saved, so that these invitations are filed once for an account and not again after a restart.
struct WrittenInvitations : Record {
    bool delivered = false;
    RECORD(WrittenInvitations, Record, "practice.WrittenInvitations", delivered)
};
SAVED_RECORDS(WrittenInvitations)

std::vector<Invitation>& openInvitations(Realm& realm) {
    // This is the shared list itself, and a call may erase from it, so no iterator can be kept
    // across code that may come back here.
    auto& all = realm.live<Invitations>().all;
    std::erase_if(all, [&](const Invitation& one) { return one.endsAt <= realm.clock.now(); });
    return all;
}

auto between(const Visit& sender, const Visit& invited) {
    return [&](const Invitation& one) { return one.sender == &sender && one.invited == &invited; };
}

void file(Visit& sender, Visit& invited, const Ref<InviteBattleNotify>& notice) {
    // An invitation filed at 1000 with 60 seconds ends at 1060, and at 1060 it is already dropped.
    openInvitations(sender.realm).push_back({&sender, &invited, notice, sender.realm.clock.now() + notice->lastTime});
}

// Invitations from people keep roomId at 0, as accept reads the id only when the sender is an
// account.
void invite(Visit& sender, Visit& invited, int roomId = 0, int stake = 0) {
    // A sender can have one open invitation to the same player, whatever the room or stake. One in
    // the other direction doesn't count.
    if (std::ranges::any_of(openInvitations(sender.realm), between(sender, invited)))
        throw Refusal(Errors::INVITE_BATTLE_HAS_SEND, "已经邀请过这位好友了");
    const auto notice = make<InviteBattleNotify>();
    notice->lastTime = SECONDS_TO_ANSWER;
    notice->sender = memberOf(sender);
    notice->roomId = roomId;
    notice->type = stake > 0 ? InviteBattleNotify::InviteType_Bet : InviteBattleNotify::InviteType_General;
    notice->bet = stake;
    file(sender, invited, notice);
    invited.push(notice);
}

/// He looks through his friends for one to invite.
struct Choosing {
    int64_t endsAt = 0;
};

std::vector<std::string> idsInvitedBy(Visit& sender) {
    std::vector<std::string> ids;
    for (const Invitation& one : openInvitations(sender.realm))
        if (one.sender == &sender) ids.push_back(one.invited->id());
    return ids;
}

/// The list of friends asks for this when it opens.
Ref<ListDto> listSent(Visit& visit) {
    // For the next 20 seconds awaitPerson keeps the seat free, even though nobody has been invited
    // yet.
    visit.live<Choosing>().endsAt = visit.realm.clock.now() + SECONDS_TO_CHOOSE;
    return listOf(idsInvitedBy(visit));
}

Ref<ListDto> listReceived(Visit& visit) {
    // The flag is set only for a veteran, since the exchange is not reached for others; it is set
    // before the list is read.
    if (visit.isVeteran() && !std::exchange(visit.state<WrittenInvitations>().delivered, true))
        for (const auto& notice :
             visit.world.list<InviteBattleNotify>(visit.world.ready("/pvpqualifying/accpetInviteDto")))
            file(visit.realm.player(notice->sender->id), visit, notice);
    return listOf(invitationsTo(visit));
}

void sendInvite(Visit& visit, const std::string& friendId) {
    const auto room = Room::of(visit);
    if (!room || room->rules.type != FRIEND_ROOM) throw Refusal(Errors::OUT_WAITING_ROOM, "您不在房间中");
    inviteInto(*room, friendId);
}

void seatInvited(Room& room, Visit& guest) {
    room.join(guest, duelChallenge(BattleKind::invitation, room.host(), guest));
}

void accept(Visit& visit, Visit& sender, const InviteBattleNotify& notice) {
    // Thrown before answer erases the entry, so the invitation stays open.
    if (notice.type == InviteBattleNotify::InviteType_Bet)
        throw Refusal(Errors::NOT_BATTLE_ROOM_INVITE, "请先选择出战英雄");
    if (sender.isPerson()) {
        // An invitation from one of the people names no room, so the invited player becomes the
        // host of a new one, and the sender takes its free seat after the wait in awaitPerson.
        const auto senderComes = [&sender](Room& room) {
            awaitPerson(room, sender.config().*GateLevel::pk, [&room, &sender] { seatInvited(room, sender); });
        };
        Room::open(visit, {.type = FRIEND_ROOM, .seatIsFree = senderComes});
        return;
    }
    const auto room = Room::withId(visit.realm, notice.roomId);
    if (!room) throw Refusal(Errors::OUT_WAITING_ROOM, "对方已离开房间");
    seatInvited(*room, visit);
}

void answer(Visit& visit, const std::string& senderId, bool accepted) {
    Visit& sender = visit.realm.player(senderId);
    auto& all = openInvitations(visit.realm);
    const auto found = std::ranges::find_if(all, between(sender, visit));
    // Who declines a call in the world's chat has none either.
    if (found == all.end() && !accepted) return;
    if (found == all.end()) throw Refusal(Errors::INVITE_BATTLE_NULL, "邀请已失效");
    if (accepted) {
        // Seating a player may change the list and destroy the entry, so an extra reference keeps
        // the notice alive until accept returns.
        accept(visit, sender, *Ref(found->notice));
    } else {
        const auto refusal = make<RefuseInviteBattleNotify>();
        refusal->refuser = visit.player().nickname;
        sender.push(refusal);
    }
    // Searched for anew, because found may no longer be valid after accept.
    std::erase_if(all, between(sender, visit));
}

void refuseAll(Visit& visit) {
    // invitationsTo returns a list of its own, so the erasing in answer doesn't disturb this loop.
    for (const auto& notice : invitationsTo(visit)) answer(visit, notice->sender->id, false);
}

void personIsInvitedToDuel(Visit& person, InviteBattleNotify& notice) {
    if (notice.type != InviteBattleNotify::InviteType_General) return;
    // The sender's id is copied, because the answer is given three seconds later. It goes through
    // the same action as a client's answer.
    person.after(
        3s, [&person, from = notice.sender->id] { person.act(PvpQualifyingAction::handleInviteBattle(from, true)); });
}

void personInvites(Visit& visit) {
    // at(0) throws when there is nobody to choose, and invite refuses while this person's earlier
    // invitation is still open.
    invite(*visit.realm.peopleNear(visit.player().capability, visit.config().*GateLevel::pk).at(0), visit);
}

void befriend(Visit& visit, Words& words) {
    Visit* const other = visit.realm.withNickname(words.next());
    if (!other) throw std::runtime_error("nobody has this nickname");
    // Both sides act through the ordinary friend actions, the request first, because the reply
    // answers it.
    visit.act(SnsAction::sendInviteFriend(other->player().nickname));
    other->act(SnsAction::replyInviteFriend(visit.id(), 1));
}

const Feature invitationAnswers("invitations", [](Answers& answers) {
    answers.on(PvpQualifyingAction::accpetInviteDto, listReceived);
    answers.on(PvpQualifyingAction::sendInviteDto, listSent);
    answers.on(PvpQualifyingAction::sendInvite, sendInvite);
    answers.on(PvpQualifyingAction::handleInviteBattle, answer);
    answers.on(PvpQualifyingAction::refuseAllInvite, refuseAll);
    answers.on(PvpQualifyingAction::inWaitingFriendRoom,
               [](Visit& visit) { Room::open(visit, {.type = FRIEND_ROOM}); });
    answers.on(PvpQualifyingAction::outWaitingFriendRoom, leaveRoom);
    answers.whenPersonGets<InviteBattleNotify>(personIsInvitedToDuel);
    answers.unasked(10min, [](Visit& visit) {
        if (visit.player().grade >= visit.config().*GateLevel::pk && !isFighting(visit)) personInvites(visit);
    });
    answers.command("invite                  one of the people invites the player to a duel",
                    [](Visit& visit, Words&) { personInvites(visit); });
    answers.command("befriend NICKNAME       makes the two friends", befriend);
});

} // namespace

void awaitPerson(Room& room, int level, std::function<void()> seat) {
    Visit& host = room.host();
    // When the time is up, the host is looked at again. If he opened his list of friends within
    // the last 20 seconds, or still has an open invitation to anyone, the whole wait starts over;
    // otherwise seat runs. The room is captured by reference, so the timer hangs on its vacancy
    // and must not outlive it.
    host.realm.clock.after(room.vacancy(), host.realm.waitForAccounts(host, level), [&room, level, seat] {
        Visit& waiting = room.host();
        const bool mayInvite = waiting.live<Choosing>().endsAt > waiting.realm.clock.now();
        mayInvite || !idsInvitedBy(waiting).empty() ? awaitPerson(room, level, seat) : seat();
    });
}

void inviteInto(const Room& room, const std::string& friendId) {
    Visit &host = room.host(), &invited = host.realm.player(friendId);
    if (room.isFull()) throw Refusal(Errors::BATTLE_ROOM_FULL, "房间已满");
    if (!areFriends(host, invited)) throw Refusal(Errors::FRIENDID_NOT_EXIST, "对方不是您的好友");
    if (!seemsOnline(invited)) throw Refusal(Errors::INVITEE_NOT_ONLINE, "对方不在线");
    // The level checked is the invited player's, while the limit comes from the host's
    // configuration.
    requireLevel(invited, host.config().*GateLevel::pk, "对方等级不足");
    if (isFighting(invited)) throw Refusal(Errors::HAS_IN_BATTLE, "对方正在战斗中");
    // The room's stake decides the kind: above 0 it becomes a bet's invitation, which accept turns
    // down.
    invite(host, invited, room.id, room.rules.stake);
}

std::vector<Ref<InviteBattleNotify>> invitationsTo(Visit& player) {
    std::vector<Ref<InviteBattleNotify>> notices;
    for (const Invitation& one : openInvitations(player.realm)) {
        if (one.invited != &player) continue;
        // The stored notice is rewritten at each call: 15 seconds into a 60-second invitation it
        // says 45. Expired entries are gone by now, so the value stays above 0.
        one.notice->lastTime = int32_t(one.endsAt - player.realm.clock.now());
        notices.push_back(one.notice);
    }
    return notices;
}

void withdrawInvitations(Visit& sender, int roomId) {
    const auto notice = make<DeleteInviteBattleNotify>();
    notice->inviterId = sender.id();
    std::erase_if(openInvitations(sender.realm), [&](const Invitation& one) {
        // The room has to match too, so what he has sent for another room stays open.
        const bool withdrawn = one.sender == &sender && one.notice->roomId == roomId;
        if (withdrawn) one.invited->push(notice);
        return withdrawn;
    });
}

} // namespace zizod::practice
