/*
 * Hands out gifts for codes, a pack for the first top-up and VIP packs that are sold anew each
 * week. Codes and the first pack are marked in the account's `taken` list; the weekly packs have a
 * record that starts over with the week. Claiming the first pack and buying a weekly one build on
 * the methods that list them, so what a player is shown and what he is allowed come from the same
 * status.
 */
#include "connector/actions/party_action.h"
#include "practice/answers.h"
#include "practice/answers/requirements.h"
#include "practice/answers/shop/top_up.h"
#include "rules/states.h"

namespace zizod::practice {
namespace {

// Serves as the key in `taken`; with another text, earlier claims would no longer be found.
constexpr auto FIRST_PACK = "first top-up pack";

struct WeeklyPacksBought : Record {
    Many<int32_t> indexes;
    RECORD(WeeklyPacksBought, Record, "practice.WeeklyPacksBought", indexes)
};
SAVED_RECORDS(WeeklyPacksBought)

Ref<KeyRewardDto> redeem(Visit& visit, const std::string& code) {
    const auto gift = as<KeyRewardDto>(visit.world.readyReply("/party/getKeyReward", code));
    if (!gift) throw Refusal(Errors::KEY_NOT_EXIST, "兑换码不存在");
    // The prefix keeps a code apart from the other marks in `taken`, such as the first pack's.
    if (visit.hasTaken("code " + code)) throw Refusal(Errors::KEY_IS_USED, "兑换码已使用");
    visit.account().taken.push_back("code " + code);
    gift->petOrItemDto = visit.give(gift->petOrItemDto->addPackUnit);
    return gift;
}

int firstPackStatus(Visit& visit) {
    // Has to come first, since claiming doesn't take away the points that make the pack ready.
    if (visit.hasTaken(FIRST_PACK)) return FirstPackState::CLAIMED;
    return visit.player().vipDto->buyPoint > 0 ? FirstPackState::READY : FirstPackState::UNPAID;
}

Ref<FristPayPackDto> firstPack(Visit& visit) {
    const auto pack = visit.world.record<FristPayPackDto>(visit.world.ready("/party/fristPayPackDto"));
    pack->fristPayStatus = firstPackStatus(visit);
    return pack;
}

Ref<PetOrItemDto> claimFirstPack(Visit& visit) {
    const auto pack = firstPack(visit);
    if (pack->fristPayStatus == FirstPackState::UNPAID) throw Refusal(Errors::FRIST_PAY_NOT_FINISH, "尚未完成首充");
    if (pack->fristPayStatus == FirstPackState::CLAIMED) throw Refusal(Errors::FRIST_PAY_REWARDED, "首充礼包已领取");
    visit.account().taken.push_back(FIRST_PACK);
    return visit.give(pack->rewards);
}

Ref<VipWeekDto> weeklyPacks(Visit& visit) {
    const auto week = visit.world.record<VipWeekDto>(visit.world.ready("/party/vipWeekDto"));
    week->lastTime = visit.realm.clock.secondsUntilNewWeek();
    for (const auto& pack : week->rewards) {
        pack->finish = std::ranges::count(visit.thisWeek<WeeklyPacksBought>().indexes, pack->index);
        // `conditions[0]` is the VIP level that a pack needs and `conditions[1]` its price in
        // diamonds.
        pack->canReward = !pack->finish && vipRow(visit).lv >= pack->conditions[0];
    }
    return week;
}

Ref<GetVipWeekRewardDto> buyWeeklyPack(Visit& visit, int index) {
    const auto pack = findOrRefuse(weeklyPacks(visit)->rewards, index, &PartyRewardDto::index,
                                   {Errors::PARTY_REWARD_IS_NULL, "礼包不存在"});
    if (pack->finish) throw Refusal(Errors::PARTY_REWARD_HAS_REWARDED, "本周已购买过该礼包");
    requireVip(visit, pack->conditions[0]);
    const auto paid = visit.pay(DIAMONDS, pack->conditions[1]);
    // Follows the payment, so if that is refused the pack stays unbought.
    visit.thisWeek<WeeklyPacksBought>().indexes.push_back(index);
    const auto reply = make<GetVipWeekRewardDto>();
    reply->reward = visit.give(pack->rewards, paid);
    // Built again after the purchase is noted, so the reply shows the pack as finished.
    reply->vipWeekDto = weeklyPacks(visit);
    return reply;
}

const Feature giftPackAnswers("gift packs", [](Answers& answers) {
    answers.on(PartyAction::getKeyReward, redeem);
    answers.on(PartyAction::fristPayPackDto, firstPack);
    answers.on(PartyAction::getFristPayReward, claimFirstPack);
    answers.label(LabelDto::LabelEnum_FristPay,
                  [](Visit& visit) { return firstPackStatus(visit) == FirstPackState::READY; });
    answers.on(PartyAction::vipWeekDto, weeklyPacks);
    answers.on(PartyAction::getVipWeekReward, buyWeeklyPack);
});

} // namespace
} // namespace zizod::practice
