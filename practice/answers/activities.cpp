/*
 * Redeems gift codes, tells whether a sign-in reward is waiting, and adds the opening groups to
 * the player's summary. Only redeemed codes leave a mark on the account.
 */
#include "connector/actions/party_action.h"
#include "messages/opening.h"
#include "messages/sign_in.h"
#include "practice/answers.h"

namespace zizod::practice {
namespace {

Ref<KeyRewardDto> redeem(Visit& visit, const std::string& code) {
    const auto gift = as<KeyRewardDto>(visit.world.readyReply("/party/getKeyReward", code));
    // A reply of another class, or none, means that the code is unknown.
    if (!gift) throw Refusal(Errors::KEY_NOT_EXIST, "兑换码不存在");
    if (visit.hasTaken("code " + code)) throw Refusal(Errors::KEY_IS_USED, "兑换码已使用");
    // This must be the very text that is checked above, such as "code AILIN", or a code could be
    // redeemed again.
    visit.account().taken.push_back("code " + code);
    // The reply then shows what give returned, not the gift as written.
    gift->petOrItemDto = visit.give(gift->petOrItemDto->addPackUnit);
    return gift;
}

bool maySignIn(Visit& visit) {
    // The count becomes a bool: one enabled day or more lights the dot.
    return std::ranges::count(visit.kept<LogonRewardDto>("/login/logonRewardDtos").rewards,
                              DayRewardDto::RewardStatus_Enable, &DayRewardDto::rewardStatus);
}

void addOpeningDays(Visit& visit, PlayerSummaryDto& summary) {
    summary.createServerPartySummary = make<ListDto>();
    for (const Value& status : visit.world.ready("/createserverparty/createServerPartyStatus").items()) {
        const auto group = make<CreateServerPartySummaryDto>();
        group->group = status["group"].whole();
        summary.createServerPartySummary->items.push_back(group);
    }
}

const Feature feature("activities", [](Answers& answers) {
    answers.on(PartyAction::getKeyReward, redeem);
    answers.label(LabelDto::LabelEnum_SignIn, maySignIn);
    answers.amend<PlayerSummaryDto>(addOpeningDays);
});

} // namespace
} // namespace zizod::practice
