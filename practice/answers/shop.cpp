#include "connector/actions/store_action.h"
#include "practice/answers.h"

namespace zizod::practice {
namespace {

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

const Feature feature("shop", [](Answers& answers) {
    answers.on(StoreAction::buyPet, draw);
    answers.on(StoreAction::singleOccultStoreDto, oneStore);
});

} // namespace
} // namespace zizod::practice
