/*
 * Lets a player feed a hero the foods it likes, which raises its affection. `feedHero` refuses
 * what can't count before anything is paid, then `giveAffection` turns the experience into steps.
 */
#include "practice/answers.h"
#include "practice/answers/item_use.h"
#include "practice/hero_numbers.h"

namespace zizod::practice {
namespace {

/// A full bar waits for the level that the hero needs for the next step.
void giveAffection(const World& world, PetDto& hero, double experience) {
    experience += hero.closeDto->closeExp;
    const auto mayRise = [&](const CloseDto& now) {
        return experience >= now.closeUpdateExp && now.closeGrade < now.maxCloseGrade &&
               hero.grade >= now.limitPetGrade;
    };
    // With 30 stored, 100 given and 100 needed, the hero rises one step and keeps 30. Each step
    // puts in a new record, so the next round is checked against that step's needs.
    while (mayRise(*hero.closeDto)) {
        experience -= hero.closeDto->closeUpdateExp;
        const auto step = Value::map({{"closeGrade", hero.closeDto->closeGrade + 1}});
        hero.closeDto = world.record<CloseDto>(step);
    }
    // Experience beyond a full bar is dropped.
    hero.closeDto->closeExp = int32_t(std::min<double>(experience, hero.closeDto->closeUpdateExp));
}

Ref<ItemLogicResult> feedHero(Visit& visit, const Use& use) {
    const auto hero = ownHero(visit, use.with["petId"].text());
    // Refers to the record that `giveAffection` may replace, so it is only good until then.
    const CloseDto& now = *hero->closeDto;
    if (std::ranges::count(hero->closeItems, use.item.id, &PackUnitDto::staticId) == 0)
        throw Refusal(Errors::ZIZOD_ITEM_CAN_NOT_USE, "英雄不喜欢这种美食");
    if (now.closeGrade >= now.maxCloseGrade && now.closeExp >= now.closeUpdateExp)
        throw Refusal(Errors::PET_CLOSE_GRADE_IS_MAX, "已经最大等级");
    if (hero->grade < now.limitPetGrade)
        throw Refusal(Errors::PLAYER_GRADE_LIMIT, "需要英雄等级" + std::to_string(now.limitPetGrade) + "级");
    const auto paid = visit.pay(use.item.id, use.count);
    giveAffection(visit.world, *hero, double(use.count) * use.item.closeExpValue);
    return itemResult(heroChanged(visit, hero, paid));
}

const ItemUse foods([](auto& item) { return item.closeExpValue > 0; }, feedHero);

} // namespace
} // namespace zizod::practice
