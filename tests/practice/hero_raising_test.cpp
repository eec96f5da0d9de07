/*
 * Checks how heroes grow: by gear and quality, stars, skills and experience. Most tests send a
 * request and compare the hero in the reply or in the account with the numbers expected from the
 * rules. The first one instead recomputes heroes whose numbers are already written down, and the
 * last one sends requests that must be refused and compares the belongings before and after.
 */
#include "connector/actions/pet_action.h"
#include "practice/hero_levels.h"
#include "practice/hero_numbers.h"
#include "practice/realm_fixture.h"
#include "wire/message_body.h"

namespace zizod::practice {
namespace {

constexpr int READY_TO_ADVANCE = 11012, UNIVERSAL_FRAGMENT = 41999;

// Returns the numbers by value, so a result taken before a change still holds the old ones. The
// array deduces one element type, so the fields listed must share it.
auto numbersOf(const PetDto& hero) {
    return std::array{hero.attack,   hero.hp,         hero.armor,      hero.backHp,   hero.critAttack,
                      hero.critHurt, hero.critDefend, hero.capability, hero.updateExp};
}

// Heroes are named to the server by their packId here. The login is declared first, so it has
// happened when visit is looked up.
struct HeroRaising : RealmFixture {
    Ref<PetDto> hero(int staticId) { return ownHero(visit, staticId); }
    std::string id(int staticId) { return hero(staticId)->packId; }

    const Ref<ZizodPlayerDto> me = login();
    Visit& visit = visitOf("veteran");
};

TEST_F(HeroRaising, TheFormulaGivesTheNumbersOfEveryHeroInTheWorld) {
    auto heroes = visit.world.list<PetDto>(visit.world["heroes"]);
    // Copies are taken because reckon writes into the hero it is given and would otherwise change
    // the account itself.
    for (const auto& own : visit.account().pets) heroes.push_back(copyOf(own));
    for (const auto& one : heroes) {
        // The numbers as they stand are the expectation: recomputing them must give the same
        // again.
        const auto written = numbersOf(*one);
        reckon(*one);
        EXPECT_EQ(numbersOf(*one), written) << one->packId;
    }
}

TEST_F(HeroRaising, GearIsWornAndGoesIntoTheNextQualityWithAllItsNumbers) {
    const int bare = hero(NOVICE)->attack;
    replyTo(PetAction::wearRune(id(NOVICE), 50101, 1));
    // The rune adds 8 to the attack at once, and one of its kind remains. Putting it on the same
    // place again is refused, since that place is taken.
    EXPECT_EQ(hero(NOVICE)->attack, bare + 8);
    EXPECT_EQ(visit.owned(50101), 1);
    EXPECT_EQ(errorOf(PetAction::wearRune(id(NOVICE), 50101, 1)), Errors::PET_RUNE_INDEX_EXIST);

    // Evolving needs every place filled, so the remaining runes go on first. The two replies keep
    // the hero before and after the step.
    const auto dressed = replyTo(PetAction::wearRuneAll(id(NOVICE)))->petDto;
    const auto advanced = replyTo(PetAction::evolve(id(NOVICE)))->petDto;
    EXPECT_EQ(advanced->quality->quality, 2);
    EXPECT_EQ(advanced->quality->needRune[0]->staticId, 50201);
    // The runes worn so far are used up, and the places of the new quality are empty. Attack and
    // health must nevertheless be higher than with the old gear on.
    EXPECT_TRUE(std::ranges::none_of(advanced->quality->needRune, isWorn));
    EXPECT_GT(advanced->attack, dressed->attack);
    EXPECT_GT(advanced->hp, dressed->hp);
}

TEST_F(HeroRaising, AStarCostsFragmentsAndThePlayersPowerFollowsHisTeam) {
    // Collecting starts before the requests, so that a push sent during one of them is not missed.
    const auto pushes = collect<CapabilityNotify>();
    const int before = hero(LEADER)->capability;
    // Tops up to exactly the price of 36 fragments. If a fragment costs 10 universal ones and 50
    // are owned, 360 - 50 = 310 are given.
    visit.give(UNIVERSAL_FRAGMENT, 36 * hero(LEADER)->starAllPowerful - visit.owned(UNIVERSAL_FRAGMENT));
    replyTo(PetAction::allChipExchange(id(LEADER), 36));
    const auto starred = replyTo(PetAction::upgradeStar(id(LEADER)))->petDto;
    settle();
    // Both kinds are spent to the last piece: the universal ones by the exchange, the hero's own
    // by the star.
    EXPECT_EQ(visit.owned(UNIVERSAL_FRAGMENT) + visit.owned(31021), 0);
    EXPECT_EQ(starred->star->star, 5);
    EXPECT_FALSE(starred->star->needItem);
    ASSERT_EQ(pushes->size(), 1);
    EXPECT_GT(starred->capability, before);
    // me still holds the power sent at login. The player's power must rise by as much as the
    // hero's: a hero going from 500 to 560 adds 60.
    EXPECT_EQ(pushes->back()->capability, me->capability + starred->capability - before);
}

TEST_F(HeroRaising, AllSkillsRiseEvenlyAsFarAsGoldAndLevelAllow) {
    // Each call sends the request and so raises the skills; the returned list is the state after
    // it.
    const auto levels = [&] {
        std::vector<int> all;
        const auto reply = replyTo(PetAction::batchUpdateSkill(id(LEADER)));
        for (const auto& own : reply->petDto->skills) all.push_back(own->skill->grade);
        return all;
    };
    // Pays for two steps of 20260 and leaves 5. Two skills reach 44, the third stays at 43, and
    // the next request is refused for lack of money.
    visit.player().money = 2 * 20260 + 5;
    EXPECT_THAT(levels(), testing::ElementsAre(44, 44, 43));
    EXPECT_EQ(visit.player().money, 5);
    EXPECT_EQ(errorOf(PetAction::batchUpdateSkill(id(LEADER))), Errors::MONEY_NOT_ENOUGH);
    // Now the level is the limit and not the gold: four more steps bring the skills to 45, and
    // there they stop.
    visit.player().money = 1000000;
    EXPECT_THAT(levels(), testing::ElementsAre(45, 45, 45));
}

TEST_F(HeroRaising, ExperienceStopsAtThePlayersLevel) {
    // The return value is below what was offered, as a hero takes no more than his player's level
    // allows.
    EXPECT_LT(giveExperience(visit, *hero(NOVICE), INT32_MAX), INT32_MAX);
    EXPECT_EQ(hero(NOVICE)->grade, me->grade);
    EXPECT_TRUE(takesNoExperience(visit, *hero(NOVICE)));
}

TEST_F(HeroRaising, WhatIsRefusedChangesNothing) {
    // Brings this hero to the highest quality first, for the cases that expect that limit. It
    // happens before the belongings are recorded, so its cost does not count as a change.
    replyTo(PetAction::evolve(id(READY_TO_ADVANCE)));
    // The requests are built before the first is sent. The leader lacks 36 fragments to his last
    // star, so 37 are one too many; rune 50101 fits neither place 2 nor place 7 of the novice.
    const std::pair<GeneralRequest, int> cases[] = {
        {PetAction::upgradeStar("nobody"), Errors::PET_NOT_EXIST},
        {PetAction::upgradeStar(id(NOVICE)), Errors::ZIZOD_ITEM_NOT_ENOUGH},
        {PetAction::upgradeStar(id(READY_TO_ADVANCE)), Errors::PET_STAR_MAX_ERROR},
        {PetAction::allChipExchange(id(NOVICE), -1), Errors::PARAM_IS_NULL_OR_ERROR},
        {PetAction::allChipExchange(id(NOVICE), INT32_MAX), Errors::ZIZOD_ITEM_NOT_ENOUGH},
        {PetAction::allChipExchange(id(LEADER), 37), Errors::PET_STAR_MAX_ERROR},
        {PetAction::allChipExchange(id(READY_TO_ADVANCE), 1), Errors::PET_STAR_MAX_ERROR},
        {PetAction::wearRune(id(NOVICE), 50101, 7), Errors::PET_RUNE_INDEX_LIMIT_ERROR},
        {PetAction::wearRune(id(NOVICE), 50101, 2), Errors::PET_RUNE_INDEX_LIMIT_ERROR},
        {PetAction::wearRune(id(READY_TO_ADVANCE), 50906, 6), Errors::PET_RUNE_GREAD_LIMIT_ERROR},
        {PetAction::wearRuneAll(id(READY_TO_ADVANCE)), Errors::RUNE_NOT_ENOUGH},
        {PetAction::evolve(id(NOVICE)), Errors::PET_RUNE_NOT_FULL_ERROR},
        {PetAction::evolve(id(READY_TO_ADVANCE)), Errors::PET_QUALITY_MAX_ERROR},
        {PetAction::updateSkill(id(NOVICE), 60171), Errors::PET_SKILL_GRADE_GREATE_PET},
        {PetAction::updateSkill(id(LEADER), 60171), Errors::SKILL_NOT_FOUND},
    };
    // Packs heroes and items into messages, so that a change in any field that is sent shows up as
    // different bytes.
    const auto belongings = [&] {
        return std::pair(packMessage(listOf(visit.account().pets)), packMessage(listOf(visit.account().packs)));
    };
    const auto held = belongings();
    for (const auto& [request, error] : cases) EXPECT_EQ(errorOf(request), error) << request.action;
    EXPECT_EQ(belongings(), held);
}

} // namespace
} // namespace zizod::practice
