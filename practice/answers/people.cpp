/*
 * Answers requests about other players, friends, the guild and duel invitations. Cards of other
 * players come from the world's data, while friends, friend requests, guild and invitations are
 * records kept for the visit, which the handlers read or change in place. A missing player,
 * friend, request or guild ends in a `Refusal`.
 */
#include "connector/actions/player_action.h"
#include "connector/actions/pvp_qualifying_action.h"
#include "connector/actions/sns_action.h"
#include "connector/actions/sociaty_action.h"
#include "practice/answers.h"

namespace zizod::practice {
namespace {

Ref<TargetInfoDto> cardOf(Visit& visit, const std::string& playerId) {
    const auto card = visit.world.record<TargetInfoDto>(visit.world.card(playerId));
    if (!card) throw Refusal(Errors::PLAYER_NOT_EXIST, "玩家不存在");
    return card;
}

Ref<FriendPlayerDto> friendInfo(Visit& visit, const std::string& playerId) {
    const auto& friends = visit.kept<SnsDto>("/sns/snsDto").friends;
    const auto listed = std::ranges::find(friends, playerId, &FriendPlayerDto::id);
    if (listed == friends.end()) throw Refusal(Errors::FRIENDID_NOT_EXIST, "好友不存在");
    const auto card = cardOf(visit, playerId);
    // A copy of the listed friend, so that the card's details go into the reply and not into the
    // kept friend list.
    const auto full = make<FriendPlayerDto>(**listed);
    full->battleMemberDto = card->battleMemberDto;
    full->experienceDto = card->experienceDto;
    return full;
}

Ref<GeneralResponse> answerFriendRequest(Visit& visit, const std::string& playerId, int accept) {
    auto& waiting = visit.kept<ListDto>("/sns/inviteList").items;
    const auto found =
        std::ranges::find(waiting, playerId, [](const Value& one) { return as<InviteDto>(one)->inviterId; });
    if (found == waiting.end()) throw Refusal(Errors::FRIENDID_NOT_EXIST, "好友申请不存在");
    // The request must be fetched before the erase, which invalidates `found`.
    const auto request = as<InviteDto>(*found);
    waiting.erase(found);
    // Either answer uses up the request. With 0 nobody is added and a plain success goes back;
    // otherwise the reply is the request itself.
    if (!accept) return make<SuccessResponse>();
    const auto added = visit.world.record<FriendPlayerDto>(Value::map({{"id", playerId}}));
    visit.kept<SnsDto>("/sns/snsDto").friends.push_back(added);
    return request;
}

Ref<SociatyDto> ownGuild(Visit& visit) {
    if (visit.player().sociatyId.empty()) throw Refusal(Errors::SOCIATY_IS_NULL, "尚未加入英灵殿");
    // This hands out the kept guild record, not a copy of it.
    return &visit.kept<SociatyDto>("/sociaty/sociatyInfo");
}

/// Nobody challenges a player to whom the PvP hub is still closed.
Ref<ListDto> duelInvitations(Visit& visit) {
    // A grade equal to the limit already gets the kept list; below it the answer is an empty list,
    // not a refusal.
    if (visit.player().grade < visit.config().LV_LIMIT_12) return listOf(Value::Items());
    return &visit.kept<ListDto>("/pvpqualifying/accpetInviteDto");
}

} // namespace

void answerPeople(Answers& answers) {
    answers.on(PlayerAction::getBattleTarget,
               [](Visit& visit, int /*type*/, const std::string& id, int /*team*/) { return cardOf(visit, id); });
    answers.on(PvpQualifyingAction::accpetInviteDto, duelInvitations);
    answers.on(SnsAction::friendInfo, friendInfo);
    answers.on(SnsAction::replyInviteFriend, answerFriendRequest);
    answers.on(SociatyAction::sociatyInfo, ownGuild);
}

} // namespace zizod::practice
