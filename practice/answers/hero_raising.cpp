/*
 * Strengthens a hero by stars, gear, quality steps, skill levels and experience, each paid from
 * the player's goods. An answer finds the player's own hero record, tests the conditions, takes
 * the price and then changes that record in place. The bundle that a payment returns travels on
 * into the reply, so the client learns of the hero and of what was spent together. Potions come in
 * by another way, through the item use registered here. Whenever a visit reports a change, the
 * main team's totals on the player are summed anew.
 */
#include "base/text.h"
#include "connector/actions/pet_action.h"
#include "practice/answers.h"
#include "practice/answers/item_use.h"
#include "practice/answers/requirements.h"
#include "practice/hero_levels.h"
#include "practice/hero_numbers.h"

namespace zizod::practice {
namespace {

// Call this after the hero has been changed, since the reply carries the record as it then stands.
// An empty paid is allowed and is what the skill answers pass.
template<class Reply> Ref<Reply> replyWith(Visit& visit, const Ref<PetDto>& hero, const Ref<PetOrItemDto>& paid) {
    const auto reply = make<Reply>();
    reply->petDto = hero;
    reply->backpackChange = heroChanged(visit, hero, paid)->backpackChange;
    return reply;
}

Ref<UpgradeStarDto> upgradeStar(Visit& visit, const std::string& heroId) {
    const auto hero = ownHero(visit, heroId);
    // The price belongs to the star after the present one, so it must be read before the star is
    // raised. No price means that there is no further star.
    const auto price = priceOfNextStar(*hero);
    if (!price) throw Refusal(Errors::PET_STAR_MAX_ERROR, "英雄已达最高星级");
    // Payment comes before the change, so a refusal thrown by it leaves the star as it was.
    const auto paid = visit.pay(price->staticId, price->count);
    ++hero->star->star;
    return replyWith<UpgradeStarDto>(visit, hero, paid);
}

Ref<PetOrItemDto> exchangeFragments(Visit& visit, const std::string& heroId, int times) {
    const auto hero = ownHero(visit, heroId);
    if (times < 1) throw Refusal(Errors::PARAM_IS_NULL_OR_ERROR, "参数错误");
    const int fragment = hero->scrapUse.at(0)->staticId;
    if (!takesFragments(*hero, visit.owned(fragment), times))
        throw Refusal(Errors::PET_STAR_MAX_ERROR, "英雄不需要这么多碎片");
    // The product is formed in double because it may exceed the range of int: 3,000,000 times
    // 1,000 is 3,000,000,000.
    const int price = toWhole(double(times) * hero->starAllPowerful);
    // The inner payment runs first and its bundle is handed to give, so one reply shows both the
    // items spent and the fragments gained.
    return visit.give(fragment, times, visit.pay(visit.config().PET_STAR_ALL_POWERFUL_ITEM, price));
}

/// Slots count from 1.
Ref<PetOrItemDto> fillSlot(Visit& visit, PetDto& hero, int slot, const Ref<PetOrItemDto>& bundle = {}) {
    // The slot is not checked here, so callers must keep it between 1 and the number of slots.
    PackRuneDto& gear = *hero.quality->needRune[slot - 1];
    const auto paid = visit.pay(gear.staticId, 1, bundle);
    gear.rune->index = slot;
    return paid;
}

Ref<WearRuneDto> wearRune(Visit& visit, const std::string& heroId, int runeId, int slot) {
    const auto hero = ownHero(visit, heroId);
    const auto& slots = hero->quality->needRune;
    // The range is tested first because the last test indexes with slot - 1, which for slot 0
    // would reach before the list.
    if (slot < 1 || slot > std::ssize(slots) || slots[slot - 1]->rune->id != runeId)
        throw Refusal(Errors::PET_RUNE_INDEX_LIMIT_ERROR, "装备位置错误");
    if (isWorn(slots[slot - 1])) throw Refusal(Errors::PET_RUNE_INDEX_EXIST, "该位置已有装备");
    if (hero->grade < slots[slot - 1]->rune->heroGrade)
        throw Refusal(Errors::PET_RUNE_GREAD_LIMIT_ERROR, "英雄等级不足");
    return replyWith<WearRuneDto>(visit, hero, fillSlot(visit, *hero, slot));
}

// One bundle is passed from slot to slot and gathers all payments. If it is still empty after the
// loop, nothing was put on and the request is refused.
Ref<WearRuneDto> wearAll(Visit& visit, const std::string& heroId) {
    const auto hero = ownHero(visit, heroId);
    Ref<PetOrItemDto> paid;
    for (int slot = 1; slot <= std::ssize(hero->quality->needRune); ++slot) {
        const auto& gear = hero->quality->needRune[slot - 1];
        // What he owns is asked anew for each slot, as two slots may want the same gear: with one
        // piece in the backpack, the first slot takes it and the second is passed over.
        if (!isWorn(gear) && hero->grade >= gear->rune->heroGrade && visit.owned(gear->staticId) > 0)
            paid = fillSlot(visit, *hero, slot, paid);
    }
    if (!paid) throw Refusal(Errors::RUNE_NOT_ENOUGH, "没有可穿戴的装备");
    return replyWith<WearRuneDto>(visit, hero, paid);
}

/// The step keeps the numbers of all gear that went into it, so that no hero is the weaker for advancing.
Ref<PetQualityDto> stepAfter(const World& world, const PetQualityDto& reached) {
    const auto& steps = world["growth"]["quality"].items();
    const auto next = make<PetQualityDto>(reached);
    // Quality counts from 1 and the list from 0, so the index reached.quality already points at
    // the following step: from quality 3, at(3) is the fourth entry. Callers must rule out the
    // highest quality first, as evolve does, since no entry follows it.
    next->needRune = world.list<PackRuneDto>(steps.at(reached.quality)["needRune"]);
    // The quality is raised within this comparison. With 10 steps, going from 9 to 10 sets
    // maxQuality.
    next->maxQuality = ++next->quality == std::ssize(steps);
    // The gear is read from the old step, because next already holds the empty slots of the new
    // one.
    for (const auto& slot : reached.needRune) {
        next->attack += slot->rune->attack;
        next->hp += slot->rune->hp;
        next->armor += slot->rune->armor;
        next->backHp += slot->rune->backHp;
    }
    return next;
}

Ref<EvolveDto> evolve(Visit& visit, const std::string& heroId) {
    const auto hero = ownHero(visit, heroId);
    if (hero->quality->maxQuality) throw Refusal(Errors::PET_QUALITY_MAX_ERROR, "英雄已达最高品质");
    if (!mayAdvance(*hero)) throw Refusal(Errors::PET_RUNE_NOT_FULL_ERROR, "装备尚未集齐");
    hero->quality = stepAfter(visit.world, *hero->quality);
    const auto reply = make<EvolveDto>();
    reply->petDto = hero;
    reply->petOrItemDto = heroChanged(visit, hero);
    return reply;
}

// Both refusals come before the gold is taken. The hero is reckoned last, so that his numbers are
// worked out with the raised grade.
void raiseSkill(Visit& visit, PetDto& hero, PetSkillDto& own) {
    if (own.skill->grade >= own.skill->maxGrade) throw Refusal(Errors::PET_SKILL_GRADE_IS_MAX, "技能已达最高等级");
    if (!mayRise(own, hero)) throw Refusal(Errors::PET_SKILL_GRADE_GREATE_PET, "技能等级不可以大于英雄等级");
    visit.pay(GOLD, own.needMoney);
    ++own.skill->grade;
    reckon(hero);
}

Ref<UpdateSkillDto> updateSkill(Visit& visit, const std::string& heroId, int skillId) {
    const auto hero = ownHero(visit, heroId);
    const auto own = findOrRefuse(hero->skills, skillId, [](auto& one) { return one->skill->id; },
                                  {Errors::SKILL_NOT_FOUND, "技能不存在"});
    raiseSkill(visit, *hero, *own);
    visit.happened(Event::skill);
    return replyWith<UpdateSkillDto>(visit, hero, {});
}

/// For as long as the hero's level and the gold allow.
Ref<UpdateSkillDto> updateAllSkills(Visit& visit, const std::string& heroId) {
    const auto hero = ownHero(visit, heroId);
    requireVip(visit, visit.config().VIP_LV_HERO_SKILL_BATCH_UP);
    auto next = nextToRise(*hero);
    if (!next) throw Refusal(Errors::PET_SKILL_GRADE_GREATE_PET, "技能等级不可以大于英雄等级");
    int levels = 0;
    // The first level is tried without looking at the gold, so a player who has too little hears
    // it from the payment. Later levels are tried just when affordable, so the run ends quietly
    // and keeps what was gained. With 250 gold and prices of 100, 120 and 140, two levels rise and
    // 30 gold stays.
    do {
        raiseSkill(visit, *hero, *next);
        ++levels;
        next = nextToRise(*hero);
    } while (next && next->needMoney <= visit.owned(GOLD));
    visit.happened(Event::skill, levels);
    return replyWith<UpdateSkillDto>(visit, hero, {});
}

Ref<ItemLogicResult> drinkPotions(Visit& visit, const Use& use) {
    const auto hero = ownHero(visit, use.with["petId"].text());
    // A hero who can take no experience is refused before any potion is spent.
    if (takesNoExperience(visit, *hero)) throw Refusal(Errors::PET_GRADE_GREATE_PLAYER, "不能大于召唤师等级");
    const auto paid = visit.pay(use.item.id, use.count);
    giveExperience(visit, *hero, toWhole(double(use.count) * use.item.petExpValue));
    visit.happened(Event::potions, use.count);
    return itemResult(heroChanged(visit, hero, paid));
}

const ItemUse potions([](auto& item) { return item.petExpValue > 0; }, drinkPotions);

void sumUpMainTeam(Visit& visit) {
    ZizodPlayerDto& player = visit.player();
    // The sums start from zero each time, so a hero who left the team leaves nothing behind in
    // them.
    player.capability = player.attackValue = player.maxHp = 0;
    for (const auto& hero : teamOf(visit.account())) {
        player.capability += hero->capability;
        player.attackValue += hero->attack;
        player.maxHp += hero->hp;
    }
}

const Feature heroRaisingAnswers("hero raising", [](Answers& answers) {
    answers.on(PetAction::upgradeStar, upgradeStar);
    answers.on(PetAction::allChipExchange, exchangeFragments);
    answers.on(PetAction::wearRune, wearRune);
    answers.on(PetAction::wearRuneAll, wearAll);
    answers.on(PetAction::evolve, evolve);
    answers.on(PetAction::updateSkill, updateSkill);
    answers.on(PetAction::batchUpdateSkill, updateAllSkills);
    answers.when(Visit::changed, sumUpMainTeam);
});

} // namespace
} // namespace zizod::practice
