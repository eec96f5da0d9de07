/*
 * Redeems gift codes: the world's ready reply for a code holds its gift, and the account's `taken`
 * list stops a second use.
 */
#include "connector/actions/party_action.h"
#include "practice/answers.h"

namespace zizod::practice {
namespace {

Ref<KeyRewardDto> redeem(Visit& visit, const std::string& code) {
    const auto gift = as<KeyRewardDto>(visit.world.readyReply("/party/getKeyReward", code));
    if (!gift) throw Refusal(Errors::KEY_NOT_EXIST, "兑换码不存在");
    if (visit.hasTaken("code " + code)) throw Refusal(Errors::KEY_IS_USED, "兑换码已使用");
    // The prefix keeps codes apart from other entries of this list, such as those beginning with
    // "chest ".
    visit.account().taken.push_back("code " + code);
    gift->petOrItemDto = visit.give(gift->petOrItemDto->addPackUnit);
    return gift;
}

} // namespace

void answerParty(Answers& answers) { answers.on(PartyAction::getKeyReward, redeem); }

} // namespace zizod::practice
