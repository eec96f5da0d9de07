/*
 * Answers small requests of the city: which unlocked functions were already shown, buying stamina
 * and changing the nickname. Each works directly on the visitor's account or player. The number of
 * stamina purchases sets both their price and their limit, and starts again from 0 with each new
 * day.
 */
#include "base/text.h"
#include "connector/actions/newbie_action.h"
#include "connector/actions/player_action.h"
#include "connector/actions/store_action.h"
#include "practice/answers.h"
#include "practice/answers/nickname.h"
#include "rules/prices.h"

namespace zizod::practice {
namespace {

Ref<OpenFunctionStateDto> unlocksShown(Visit& visit) {
    const auto reply = make<OpenFunctionStateDto>();
    reply->stateStr = visit.account().unlocksShown;
    return reply;
}

// The flags are kept as one text parted by semicolons: index 1 turns 0;0;0 into 0;1;0. An index
// outside the list is refused, so the list never grows here.
Ref<OpenFunctionStateDto> markShown(Visit& visit, int index) {
    auto flags = split(visit.account().unlocksShown, ';');
    if (index < 0 || index >= std::ssize(flags)) throw Refusal(Errors::PARAM_IS_NULL_OR_ERROR, "参数错误");
    flags[index] = std::string("1");
    visit.account().unlocksShown = join(flags, ";");
    return unlocksShown(visit);
}

void buyStrength(Visit& visit) {
    ZizodPlayerDto& player = visit.player();
    if (player.strength >= player.maxStrength) throw Refusal(Errors::STENGTH_IS_FULL, "体力已满！");
    if (player.buyStrengthTimes >= player.vipDto->buyStrengthMaxTimes)
        throw Refusal(Errors::STORE_BUY_STENGTH_TIMES_OUT, "体力购买次数已用完!");
    // The price depends on the purchases already made today, so the count goes up only after
    // paying. Raised earlier, it would charge the price of the next purchase.
    visit.pay(DIAMONDS, staminaPrice(visit.config(), player.buyStrengthTimes));
    ++player.buyStrengthTimes;
    visit.give(STAMINA, visit.config().BUY_STRENGTH_VALUE);
}

void changeNickName(Visit& visit, const std::string& typed) {
    // The name is checked before paying, so a name that is turned down costs nothing.
    const std::string nickname = acceptedNickname(visit, typed);
    visit.pay(DIAMONDS, visit.config().CHANGE_NICK_NAME_NEED_POINT);
    visit.player().nickname = nickname;
}

const Feature cityAnswers("city", [](Answers& answers) {
    answers.on(NewbieAction::openFunctionEffectState, unlocksShown);
    answers.on(NewbieAction::clickOpenFunction, markShown);
    answers.on(StoreAction::buyStrength, buyStrength);
    answers.on(PlayerAction::changeNickName, changeNickName);
    answers.when(Visit::newDay, [](Visit& visit) { visit.player().buyStrengthTimes = 0; });
});

} // namespace
} // namespace zizod::practice
