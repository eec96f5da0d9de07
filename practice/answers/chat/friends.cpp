/*
 * Answers the requests about friends and tells friends what changes in a player's life. A
 * friendship stands in the Circles of both players, so joining and parting each run once for
 * either side. An application waits in the Circle of the one who was asked until he replies to it.
 * Logins, departures and changes of level or look are pushed to friends who are online. The
 * world's people take part through the same requests: they accept applications after a short wait
 * and now and then apply by themselves.
 */
#include "connector/actions/sns_action.h"
#include "messages/fashion.h"
#include "practice/answers.h"
#include "practice/answers/cards.h"
#include "practice/answers/chat/circle.h"
#include "rules/membership.h"

namespace zizod::practice {
namespace {

constexpr int ACCEPT = 1;
// With this many applications already waiting, from whomever they come, nobody applies of his own
// accord.
constexpr size_t MOST_UNASKED_APPLICANTS = 3;

Ref<SnsDto> snsDto(Visit& visit) {
    const auto sns = make<SnsDto>();
    const Gifts& gifts = visit.today<Gifts>();
    for (Visit* one : friendsOf(visit)) sns->friends.push_back(asFriend(*one));
    sns->acceptFriends = visit.state<Circle>().givers;
    sns->presentFriends = gifts.givenTo;
    // What is left of the day's allowance: with a maximum of 10 and 3 names in givenTo, 7 gifts
    // can still be given.
    sns->lavePresent = visit.config().PRESENT_STRENGTH_MAX - int(gifts.givenTo.size());
    sns->laveAccept = visit.config().ACCEPT_STRENGTH_MAX - gifts.taken;
    return sns;
}

// friendWithId refuses a stranger here, so only a friend's team can be looked at. The team and the
// experience come from his card, because asFriend leaves the team out.
Ref<FriendPlayerDto> friendInfo(Visit& visit, const std::string& id) {
    Visit& other = friendWithId(visit, id);
    const auto row = asFriend(other);
    const auto card = cardOf(other);
    row->battleMemberDto = card->battleMemberDto;
    row->experienceDto = card->experienceDto;
    return row;
}

Ref<InviteDto> applicationOf(const Visit& applicant) {
    const ZizodPlayerDto& player = applicant.player();
    const auto application = make<InviteDto>();
    application->inviterId = player.id;
    application->inviterName = player.nickname;
    application->inviterIcon = player.roleId;
    application->inviterGrade = player.grade;
    copyMembership(player, *application);
    return application;
}

Ref<ListDto> inviteList(Visit& visit) {
    std::vector<Ref<InviteDto>> waiting;
    // An id that the realm can't find is passed over, so one lost applicant doesn't spoil the
    // whole list.
    for (const auto& id : visit.state<Circle>().applicants)
        if (const Visit* applicant = visit.realm.find(id)) waiting.push_back(applicationOf(*applicant));
    return listOf(waiting);
}

/// People take any number of friends.
bool isFull(Visit& player) {
    return !player.isPerson() && std::ssize(friendsOf(player)) >= player.config().MAX_FRIEND_COUNT_KEY;
}

// Both lists must have room, as a friendship adds a row to each. It is asked when somebody applies
// and again when he is accepted, since either list may have filled up in between.
void checkRoom(Visit& visit, Visit& other) {
    if (isFull(visit)) throw Refusal(Errors::FRIENDNUM_REACH_MAX, "好友数量已达上限");
    if (isFull(other)) throw Refusal(Errors::FRIENDNUM_REACH_MAX, "对方好友数量已达上限");
}

// All refusals come before the first change, so a refused application leaves no trace. The check
// of the applicants keeps an id from waiting twice in the same list.
void sendInviteFriend(Visit& visit, const std::string& nickname) {
    Visit* other = visit.realm.withNickname(nickname);
    if (!other) throw Refusal(Errors::PLAYER_NOT_EXIST, "玩家不存在");
    if (other == &visit) throw Refusal(Errors::PARAM_IS_NULL_OR_ERROR, "不能添加自己为好友");
    if (areFriends(visit, *other)) throw Refusal(Errors::HAS_INVITE_AGAIN, "对方已经是你的好友");
    auto& applicants = other->state<Circle>().applicants;
    if (holds(applicants, visit.id())) throw Refusal(Errors::HAS_INVITE_AGAIN, "已经申请过了，请等待对方同意");
    checkRoom(visit, *other);
    applicants.push_back(visit.id());
    other->push(applicationOf(visit));
}

// Writes one side only, so replyInviteFriend calls it a second time with the players swapped. If A
// and B had applied to each other, the two calls clear both applications. The look into the
// friends keeps an id from being listed twice.
void addFriend(Visit& player, Visit& added) {
    Circle& circle = player.state<Circle>();
    std::erase(circle.applicants, added.id());
    if (!holds(circle.friends, added.id())) circle.friends.push_back(added.id());
    const auto push = make<NewFriendNotify>();
    push->friendPlayerDto = asFriend(added);
    player.push(push);
}

Ref<GeneralResponse> replyInviteFriend(Visit& visit, const std::string& id, int action) {
    auto& applicants = visit.state<Circle>().applicants;
    if (!holds(applicants, id)) throw Refusal(Errors::FRIENDID_NOT_EXIST, "好友申请不存在");
    // Every action but ACCEPT declines. The applicant isn't looked up or told of it.
    if (action != ACCEPT) {
        std::erase(applicants, id);
        return make<SuccessResponse>();
    }
    Visit& applicant = visit.realm.player(id);
    // A refusal here leaves the application waiting, so it can be accepted once there is room.
    checkRoom(visit, applicant);
    // For a person, 0 means that he is online. It is set before addFriend builds the rows that
    // both players are sent.
    for (Visit* one : {&visit, &applicant})
        if (one->isPerson()) one->state<Circle>().lastSeen = 0;
    addFriend(visit, applicant);
    addFriend(applicant, visit);
    return applicationOf(applicant);
}

// One side only, like addFriend. A gift not yet taken goes too: acceptStrength refuses the gift of
// somebody who is no friend, so his id would stay among the givers for good and keep the label
// lit.
void dropFriend(Visit& player, const Visit& dropped) {
    std::erase(player.state<Circle>().friends, dropped.id());
    std::erase(player.state<Circle>().givers, dropped.id());
}

// The other player learns of it from the push, the one who asked from the ids in the reply.
Ref<ListDto> removeFriends(Visit& visit, const std::string& id) {
    Visit& other = friendWithId(visit, id);
    dropFriend(visit, other);
    dropFriend(other, visit);
    const auto push = make<RemoveFriendNotify>();
    push->friendId = visit.id();
    other.push(push);
    return listOf(std::vector{id});
}

void tellFriends(Visit& visit, const Ref<Record>& push) {
    for (Visit* one : friendsOf(visit))
        if (one->online()) one->push(push);
}

// The time of the visit is noted first, then the friends who are online are told.
void tellStatus(Visit& visit, int status) {
    wasHere(visit);
    const auto push = make<FriendStatusNotify>();
    push->friendId = visit.id();
    push->friendStatus = status;
    tellFriends(visit, push);
}

/// A player's level and look as his friends were last told them.
struct Told {
    // It can't be made without a visit, so it starts from a real level and look and not from
    // zeros.
    explicit Told(Visit& visit) : grade(visit.player().grade), roleId(visit.player().roleId) {}
    int grade, roleId;
};

void tellChanges(Visit& visit) {
    // The new values are stored as the old ones are taken out, so each change is told once. From
    // level 10 to 11 the friends get one push with 11, and the next call finds 11 on both sides
    // and stays silent.
    const Told now(visit), before = std::exchange(visit.live<Told>(), now);
    if (now.grade != before.grade) {
        const auto push = make<FriendUpgradeNotify>();
        push->id = visit.id();
        push->grade = now.grade;
        tellFriends(visit, push);
    }
    if (now.roleId != before.roleId) {
        const auto push = make<ChangeFashionNotify>();
        push->friendId = visit.id();
        push->inUseFashionId = now.roleId;
        tellFriends(visit, push);
    }
}

// The person who is picked goes through the ordinary request, so one who is a friend already or
// has already applied is turned away by its checks.
void somebodyApplies(Visit& visit) {
    if (visit.state<Circle>().applicants.size() >= MOST_UNASKED_APPLICANTS) return;
    visit.realm.chance.pick(visit.realm.people())->act(SnsAction::sendInviteFriend(visit.player().nickname));
}

const Feature friendAnswers("friends", [](Answers& answers) {
    answers.on(SnsAction::snsDto, snsDto);
    answers.on(SnsAction::friendInfo, friendInfo);
    answers.on(SnsAction::inviteList, inviteList);
    answers.on(SnsAction::sendInviteFriend, sendInviteFriend);
    answers.on(SnsAction::replyInviteFriend, replyInviteFriend);
    answers.on(SnsAction::removeFriends, removeFriends);
    answers.label(LabelDto::LabelEnum_Chat, [](Visit& visit) { return !visit.state<Circle>().applicants.empty(); });
    answers.when(Visit::logsIn, [](Visit& visit) { tellStatus(visit, FriendStatusNotify::FriendStatus_Logon); });
    answers.when(Visit::leaves, [](Visit& visit) { tellStatus(visit, FriendStatusNotify::FriendStatus_Logout); });
    answers.when(Visit::changed, tellChanges);
    // People accept whoever applies, three seconds later. The id is copied into the delayed call,
    // which therefore doesn't need the application to live that long.
    answers.whenPersonGets<InviteDto>([](Visit& person, InviteDto& application) {
        person.after(3s,
                     [&person, id = application.inviterId] { person.act(SnsAction::replyInviteFriend(id, ACCEPT)); });
    });
    answers.unasked(20min, somebodyApplies);
});

} // namespace
} // namespace zizod::practice
