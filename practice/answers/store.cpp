/*
 * Sells stamina and backpack room for VirtualItem_Point, and answers pet draws and requests for a
 * single occult store. Both sales check their limits first, then pay, and only then raise what was
 * bought, so a refusal leaves the purchase undone.
 */
#include "connector/actions/store_action.h"
#include "practice/answers.h"
#include "rules/prices.h"

namespace zizod::practice {
namespace {

void buyStrength(Visit& visit) {
    ZizodPlayerDto& player = visit.player();
    if (player.strength >= player.maxStrength) throw Refusal(Errors::STENGTH_IS_FULL, "体力已满！");
    // The limit comes from his VIP grade's row, so a higher grade can allow more purchases at the
    // same count.
    if (player.buyStrengthTimes >= player.vipDto->buyStrengthMaxTimes)
        throw Refusal(Errors::STORE_BUY_STENGTH_TIMES_OUT, "体力购买次数已用完!");
    // The price depends on the purchases made so far, so it must be taken before the increment:
    // the first one is priced with 0.
    visit.pay(ZizodItemDto::VirtualItem_Point, staminaPrice(visit.config(), player.buyStrengthTimes));
    ++player.buyStrengthTimes;
    visit.give({visit.world.unit(ZizodItemDto::VirtualItem_Strength, visit.config().BUY_STRENGTH_VALUE)});
}

Ref<BuyCapacityDto> buyCapacity(Visit& visit) {
    if (visit.account().capacity >= visit.config().PET_COLUMN_MAX)
        throw Refusal(Errors::BACKPACK_CAPACITY_MAX, "背包已达上限");
    visit.pay(ZizodItemDto::VirtualItem_Point, visit.config().PET_COLUMN_NEET_POINT);
    const auto reply = make<BuyCapacityDto>();
    // Adds the step and replies with the new total, not with what was added.
    reply->capacity = visit.account().capacity += visit.config().ADD_PET_COLUMN_COUNT;
    return reply;
}

// Looks through the stores kept for this player and refuses when none has the group.
Ref<OccultStoreDto> oneStore(Visit& visit, int group) {
    for (const auto& store : visit.kept<ListDto>("/store/occultStoreDto").itemsOf<OccultStoreDto>())
        if (store->storeGroup == group) return store;
    throw Refusal(Errors::OCCULT_STORE_NOT_OPEN, "商店未开放");
}

/// Draws have no rules yet, but the two kinds have replies of different classes.
Ref<GeneralResponse> draw(Visit&, int type) {
    constexpr int TUTORIAL = -1;
    if (type == TUTORIAL) return make<BuyPetForNewbieDto>();
    return make<BuyPetDto>();
}

} // namespace

void answerStore(Answers& answers) {
    answers.on(StoreAction::buyStrength, buyStrength);
    answers.on(StoreAction::buyCapacity, buyCapacity);
    answers.on(StoreAction::buyPet, draw);
    answers.on(StoreAction::singleOccultStoreDto, oneStore);
}

} // namespace zizod::practice
