/*
 * Checks the fate weapon of the veteran's leading hero and the feeding of heroes. Fostering leaves
 * a pending change on the weapon, a second request keeps it, and a weapon with its numbers at
 * their caps can rise a rank. Requests go through the gateway, while the results are read straight
 * from the account behind visit, where the tests also put the items they need.
 */
#include "connector/actions/pet_action.h"
#include "connector/actions/player_action.h"
#include "practice/hero_numbers.h"
#include "practice/realm_fixture.h"
#include "rules/fate_weapon.h"

namespace zizod::practice {
namespace {

constexpr int FATE_ITEM = 40041, BERRY = 42001, MEAT = 42006;

// The login is declared before visit and so runs first. Heroes are looked up afresh at each call,
// here by their uniqueId.
struct HeroBonds : RealmFixture {
    Ref<PetDto> hero(int staticId) { return ownHero(visit, staticId); }
    std::string id(int staticId) { return hero(staticId)->uniqueId; }
    const FateWeaponDto& weapon() { return *hero(LEADER)->fateWeapon; }

    const Ref<ZizodPlayerDto> me = login();
    Visit& visit = visitOf("veteran");
};

TEST_F(HeroBonds, AWeaponIsFosteredToItsCapsAndRisesARank) {
    visit.give(FATE_ITEM, 10000);
    visit.give(DIAMONDS, 1000000);
    const int power = hero(LEADER)->capability;
    // The limit of 100 rounds ends the loop even if the weapon does not reach its caps; the ASSERT
    // after it then fails.
    for (int round = 0; round < 100 && !weapon().max; ++round) {
        replyTo(PetAction::fosterFateWeapon(id(LEADER), 3, 10, 0));
        for (const FateNumber& number : FATE_NUMBERS) {
            // Adds up what saving would leave, while the change is still pending. The sum must
            // neither fall below zero nor pass the cap.
            const int kept = weapon().*number.value + weapon().*number.pending;
            EXPECT_TRUE(kept >= 0 && kept <= weapon().*number.cap) << kept;
        }
        replyTo(PetAction::saveFosterFateWeapon(id(LEADER)));
    }
    ASSERT_TRUE(weapon().max);
    EXPECT_GT(hero(LEADER)->capability, power);
    EXPECT_EQ(errorOf(PetAction::fosterFateWeapon(id(LEADER), 1, 1, 0)), Errors::FATE_WEAPON_MAX);

    // Read only now, because the fosterings above may have used items too. The rise itself costs
    // 180 and leaves the attack as it was.
    const int items = visit.owned(FATE_ITEM), attack = weapon().attack;
    EXPECT_EQ(replyTo(PetAction::upFateWeaponRank(id(LEADER)))->fateWeapon->name, "烈阳神兵");
    EXPECT_EQ(visit.owned(FATE_ITEM), items - 180);
    EXPECT_EQ(weapon().attack, attack);
    EXPECT_EQ(errorOf(PetAction::upFateWeaponRank(id(LEADER))), Errors::FATE_UP_RANK_FAIL_1);
}

TEST_F(HeroBonds, WhatWasGainedUnderAHigherCapStays) {
    FateWeaponDto& old = *hero(LEADER)->fateWeapon;
    old.critDef = old.critHurt = 12; // No weapon has a cap for them any more.
    old.attack = old.attackMax + 5;
    // Lifts the numbers that are too low and leaves higher ones alone: the attack, 5 above its
    // cap, is not cut back.
    for (const FateNumber& number : FATE_NUMBERS)
        if (old.*number.value < old.*number.cap) old.*number.value = old.*number.cap;
    // Set by hand, since no fostering has run that could find the weapon complete, and the rise is
    // meant to be allowed.
    old.max = true;
    visit.give(FATE_ITEM, 1000);
    replyTo(PetAction::upFateWeaponRank(id(LEADER)));
    replyTo(PetAction::fosterFateWeapon(id(LEADER), 3, 1, 0));
    replyTo(PetAction::saveFosterFateWeapon(id(LEADER)));
    EXPECT_EQ(std::pair(weapon().critDef, weapon().critHurt), std::pair(12, 12));
}

TEST_F(HeroBonds, AResultWaitsUntilItIsKeptOrCancelled) {
    const int attack = weapon().attack, items = visit.owned(FATE_ITEM);
    replyTo(PetAction::fosterFateWeapon(id(LEADER), 3, 1, 0));
    EXPECT_EQ(visit.owned(FATE_ITEM), items);
    // While one result is pending, another fostering is refused, so it cannot overwrite the first.
    EXPECT_NE(errorOf(PetAction::fosterFateWeapon(id(LEADER), 3, 1, 0)), 0);
    // The last argument, 1, cancels the pending result. Saving after that has nothing to add, and
    // the attack stays the same.
    replyTo(PetAction::fosterFateWeapon(id(LEADER), 0, 0, 1));
    replyTo(PetAction::saveFosterFateWeapon(id(LEADER)));
    EXPECT_EQ(weapon().attack, attack);
}

TEST_F(HeroBonds, FreeFosteringsComeBackEachDay) {
    // Ten are more than the three free ones of a day, so the count must end at 0 and not at -7.
    replyTo(PetAction::fosterFateWeapon(id(LEADER), 1, 10, 0));
    EXPECT_EQ(visit.player().petFateWeaponFreeCount, 0);
    skip(24h);
    EXPECT_EQ(visit.player().petFateWeaponFreeCount, 3);
}

TEST_F(HeroBonds, AHeroEatsOnlyWhatHeLikes) {
    const auto feed = [&](int food, int count) {
        const auto& packs = visit.account().packs;
        // The result of the search is used unchecked, so the veteran must own a stack of the food.
        // It is searched at each call because eating changes the stacks.
        const auto stack = *std::ranges::find(packs, food, &PackUnitDto::staticId);
        return errorOf(
            PlayerAction::useItem(stack->packId, food, {{"petId", id(LEADER)}, {"itemCount", std::to_string(count)}}));
    };
    const int experience = hero(LEADER)->closeDto->closeExp;
    EXPECT_EQ(feed(MEAT, 1), Errors::ZIZOD_ITEM_CAN_NOT_USE);
    EXPECT_EQ(feed(BERRY, 5), 0);
    // Five berries give 50, that is 10 each; the refused meat added nothing.
    EXPECT_EQ(hero(LEADER)->closeDto->closeExp, experience + 50);
}

} // namespace
} // namespace zizod::practice
