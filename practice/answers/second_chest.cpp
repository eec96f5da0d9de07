/*
 * Holds one offer of goods for each player in his live state: offerSecondChest puts it there, and
 * buyChest sells it for diamonds.
 */
#include "practice/answers/second_chest.h"

#include "connector/actions/pve_battle_action.h"
#include "practice/answers.h"

namespace zizod::practice {
namespace {

constexpr int SECOND_CHEST_DIAMONDS = 20;

struct SecondChest {
    Units goods;
};

Ref<PetOrItemDto> buyChest(Visit& player) {
    Units& goods = player.live<SecondChest>().goods;
    if (goods.empty()) throw Refusal(Errors::PARAM_IS_NULL_OR_ERROR, "没有可以打开的宝箱");
    // Paid before the goods are taken out, so a refusal thrown by the payment would leave the
    // offer standing.
    const auto paid = player.pay(DIAMONDS, SECOND_CHEST_DIAMONDS);
    // The exchange empties the offer, so a second request finds no goods and is refused.
    return player.give(std::exchange(goods, {}), paid);
}

const Feature secondChestAnswers("second chest",
                                 [](Answers& answers) { answers.on(PveBattleAction::tradeBattleResult, buyChest); });

} // namespace

Ref<PackUnitDto> offerSecondChest(Visit& player, const Units& goods) {
    player.live<SecondChest>().goods = goods;
    return player.world.unit(DIAMONDS, SECOND_CHEST_DIAMONDS);
}

} // namespace zizod::practice
