/*
 * Answers the requests about friends: a player's card, a friend's details, and the reply to a
 * friend request. Cards come from the world, while the friend list and the waiting requests are
 * kept records of the visit, which a reply changes in place.
 */
#include "connector/actions/player_action.h"
#include "connector/actions/sns_action.h"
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
    // The row is copied before the card's parts are added, so the kept friend list stays as short
    // as it was.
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
    // Taken out before the erase, which makes the iterator invalid; it is also the reply when the
    // request is accepted.
    const auto request = as<InviteDto>(*found);
    waiting.erase(found);
    // A refused request is already gone from the list by now, so it can't be answered again.
    if (!accept) return make<SuccessResponse>();
    const auto added = visit.world.record<FriendPlayerDto>(Value::map({{"id", playerId}}));
    visit.kept<SnsDto>("/sns/snsDto").friends.push_back(added);
    return request;
}

const Feature feature("chat", [](Answers& answers) {
    answers.on(PlayerAction::getBattleTarget,
               [](Visit& visit, int /*type*/, const std::string& id, int /*team*/) { return cardOf(visit, id); });
    answers.on(SnsAction::friendInfo, friendInfo);
    answers.on(SnsAction::replyInviteFriend, answerFriendRequest);
});

} // namespace
} // namespace zizod::practice
