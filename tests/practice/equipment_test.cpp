/*
 * Improves the equipment and gear of the veteran's heroes and compares each result with the prices
 * and formulas written out in the tests. The fixture logs in, keeps the numbers of that moment in
 * me and reads the present ones through visit. Its helpers find a hero, one of his pieces or a
 * stack in the pack, which the requests name by their ids. Heroes at different levels serve for
 * the different limits, and the last test checks that refusals leave the materials untouched.
 */
#include "connector/actions/equip_action.h"
#include "connector/actions/pet_action.h"
#include "connector/actions/player_action.h"
#include "practice/hero_numbers.h"
#include "practice/realm_fixture.h"

namespace zizod::practice {
namespace {

constexpr int BADGES = 12, DUST = 42021, STAR_DUST = 42031, STAR_RIVER = 42034, ENCHANT_DUST = 40022, STAR_CORE = 40025;

struct Equipment : RealmFixture {
    Ref<PetDto> hero(int staticId) { return ownHero(visit, staticId); }
    EquipDto& piece(int staticId, int part) { return *hero(staticId)->equips.at(part); }

    // The result of the search is used unchecked, so the item has to be in the pack. Call it anew
    // for every request, since a stack may be used up in between.
    std::string stack(int staticId) {
        return (*std::ranges::find(visit.account().packs, staticId, &PackUnitDto::staticId))->packId;
    }

    // Only builds the request. Nothing is used until it is passed to replyTo or errorOf.
    Request<ItemLogicResult> feed(int staticId, int part, int item, int count) {
        return PlayerAction::useItem(
            stack(item), item,
            {{"petId", hero(staticId)->packId}, {"part", std::to_string(part)}, {"itemCount", std::to_string(count)}});
    }

    // Must stay above visit, because the login has to happen before the visit is looked up. The
    // values in me don't follow later changes, so they serve as the state before.
    const Ref<ZizodPlayerDto> me = login();
    Visit& visit = visitOf("veteran");
};

TEST_F(Equipment, TheFormulaContinuesEveryPieceOfTheVeteran) {
    for (const auto& own : visit.account().pets)
        for (const auto& now : own->equips) {
            const auto next = replyTo(EquipAction::previewFactor(own->staticId, now->part))->equip;
            // A star changes neither the price nor the experience of the next grade.
            EXPECT_EQ(std::pair(next->updateMoney, next->updateExp), std::pair(now->updateMoney, now->updateExp));
            for (const auto number : {&EquipDto::attack, &EquipDto::hp, &EquipDto::armor, &EquipDto::backHp,
                                      &EquipDto::critAttack, &EquipDto::critHurt, &EquipDto::critDefend})
                EXPECT_NEAR(*next.*number, *now.*number * (11.0 + now->factorLv) / (10 + now->factorLv), 1.1);
        }
}

TEST_F(Equipment, OneKeyStopsAtTheCapTheHerosLevelOrTheLastGold) {
    const int power = visit.player().capability;
    EXPECT_EQ(replyTo(EquipAction::batchUpdateGeneralEquip(LEADER, WEAPON))->equip->grade, 40);
    EXPECT_GT(visit.player().capability, power);
    // The novice's weapon stays at grade 1, held there by the hero's level and not by the price.
    EXPECT_EQ(replyTo(EquipAction::batchUpdateGeneralEquip(NOVICE, WEAPON))->equip->grade, 1);

    // Of these 1023 gold, 272 + 340 = 612 are spent on two grades, and 411 remain.
    visit.player().money = 272 + 340 + 411;
    EXPECT_EQ(replyTo(EquipAction::batchUpdateGeneralEquip(YOUNG, WEAPON))->equip->grade, 5);
    EXPECT_EQ(visit.owned(GOLD), 411);
}

TEST_F(Equipment, ExperienceBeyondTheCapWaitsForTheNextQuality) {
    replyTo(feed(LEADER, JEWELRY, STAR_RIVER, 2));
    EXPECT_EQ(piece(LEADER, JEWELRY).grade, 20);
    // Three grades are paid from the 4000 experience, which leaves 1182 waiting at the cap of 20.
    EXPECT_EQ(piece(LEADER, JEWELRY).exp, 4000 - 853 - 938 - 1027);
    const auto advanced = replyTo(EquipAction::tensei(LEADER, JEWELRY))->equip;
    // The waiting experience counts as soon as the cap rises to 30, so the piece comes out at
    // grade 21 and not 20.
    EXPECT_EQ(std::tuple(advanced->quality, advanced->grade, advanced->gradeLimit), std::tuple(2, 21, 30));
    EXPECT_EQ(visit.owned(BADGES), 860 - 200);
}

TEST_F(Equipment, AStarTakenBackReturnsItsMaterialsAndNumbers) {
    const int attack = hero(LEADER)->attack, dust = visit.owned(DUST), gold = visit.owned(GOLD);
    const auto promised = replyTo(EquipAction::previewFactor(LEADER, WEAPON))->equip;
    // The preview and the real step have to agree on the new attack.
    EXPECT_EQ(replyTo(EquipAction::factor(LEADER, WEAPON))->equip->attack, promised->attack);
    EXPECT_GT(hero(LEADER)->attack, attack);
    EXPECT_EQ(visit.owned(DUST), dust - 12);
    replyTo(EquipAction::unFactor(LEADER, WEAPON));
    EXPECT_EQ(hero(LEADER)->attack, attack);
    // Of the whole round trip only the 12 dust come back. The 60000 gold and 50 diamonds stay
    // spent.
    EXPECT_EQ(std::tuple(visit.owned(DUST), visit.owned(GOLD), visit.owned(DIAMONDS)),
              std::tuple(dust, gold - 60000, me->point - 50));
}

TEST_F(Equipment, EnchantingClimbsLevelsThatGrowDearerAndEndsAtTheTop) {
    const auto id = hero(LEADER)->packId;
    const int attack = hero(LEADER)->attack;
    auto gear = replyTo(PetAction::upgradeRune(id, "50801", {{stack(STAR_CORE), 1}, {stack(50801), 1}}))->runeDto->rune;
    // The offerings bring 1200 and 400 experience, the two grades take 500 and 1000, and 100
    // remain towards the 1500 of the third.
    EXPECT_EQ(std::tuple(gear->grade, gear->exp, gear->updateExp), std::tuple(2, 1200 + 400 - 500 - 1000, 1500));
    // Each grade adds 19 to the base of 176: 214 now and 233 next.
    EXPECT_EQ(std::pair(gear->attack, gear->nextAttack), std::pair(176 + 2 * 19, 176 + 3 * 19));
    EXPECT_GT(hero(LEADER)->attack, attack);
    // Another hero's gear still shows the plain 176, so enchanting one piece mustn't write into
    // data that the heroes share.
    EXPECT_EQ(hero(11012)->quality->needRune[0]->rune->attack, 176);

    visit.give(STAR_CORE, 10);
    gear = replyTo(PetAction::upgradeRune(id, "50801", {{stack(STAR_CORE), 10}}))->runeDto->rune;
    // Ten more cores are far more than the way to grade 5 needs. What is left over isn't kept as
    // experience at the top.
    EXPECT_EQ(std::pair(gear->grade, gear->exp), std::pair(5, 0));
    EXPECT_EQ(errorOf(PetAction::upgradeRune(id, "50801", {{stack(STAR_CORE), 1}})), Errors::RUNE_GRADE_IS_MAX);
}

TEST_F(Equipment, RefusalsTakeNothing) {
    // Puts the novice's weapon at the limit of its hero, so that the one-key upgrade below has no
    // step to take and is refused.
    piece(NOVICE, WEAPON).grade = 1;
    const auto leader = hero(LEADER)->packId;
    const std::pair<GeneralRequest, int> cases[] = {
        {EquipAction::updateGeneralEquip(LEADER, 6), Errors::EQUIP_NOT_EXIST},
        {EquipAction::updateGeneralEquip(LEADER, JEWELRY), Errors::EQUIP_TYPE_ERROR},
        {EquipAction::updateGeneralEquip(AT_THE_CAP, WEAPON), Errors::EQUIP_OVER_LIMIT_GRADE},
        {EquipAction::batchUpdateGeneralEquip(NOVICE, WEAPON), Errors::EQUIP_OVER_LIMIT_GRADE},
        {feed(LEADER, MEDAL, STAR_DUST, 1), Errors::EQUIP_TYPE_ERROR},
        {EquipAction::tensei(LEADER, WEAPON), Errors::EQUIP_NOT_MAX_GRADE},
        {EquipAction::factor(YOUNG, WEAPON), Errors::EQUIP_FACTOR_PET_GRADE_ERROR},
        {EquipAction::unFactor(YOUNG, WEAPON), Errors::EQUIP_UN_FACTOR_ERROR},
        {PetAction::upgradeRune(leader, "50806", {{stack(ENCHANT_DUST), 1}}), Errors::RUNE_NOT_EXIST},
        {PetAction::upgradeRune(leader, "50801", {{stack(STAR_CORE), 5}}), Errors::RUNE_UPGRADE_ITME_NOT_ENOUGH},
        {PetAction::upgradeRune(leader, "50801", {{stack(STAR_CORE), -1}}), Errors::PARAM_IS_NULL_OR_ERROR},
        {PetAction::upgradeRune(leader, "50801", {{stack(ENCHANT_DUST), 1}, {stack(DUST), 1}}),
         Errors::PARAM_IS_NULL_OR_ERROR},
    };
    for (const auto& [request, error] : cases) EXPECT_EQ(errorOf(request), error) << request.action;
    EXPECT_EQ(std::tuple(visit.owned(GOLD), visit.owned(DIAMONDS), visit.owned(STAR_DUST), visit.owned(ENCHANT_DUST)),
              std::tuple(me->money, me->point, 40, 210));

    // The same kinds of request succeed in the tests above, so the lowered player grade is what
    // they fail on here.
    visit.player().grade = 29;
    EXPECT_EQ(errorOf(feed(LEADER, JEWELRY, STAR_DUST, 1)), Errors::PLAYER_GRADE_NOT_ENOUGH);
    EXPECT_EQ(errorOf(EquipAction::factor(LEADER, WEAPON)), Errors::PLAYER_GRADE_NOT_ENOUGH);
}

} // namespace
} // namespace zizod::practice
