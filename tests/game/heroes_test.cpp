/*
 * Checks the heroes a player owns, the book of all heroes, the teams, and the texts and sums made
 * from them. The same hero may exist as several objects, in the list, in a team and in the book,
 * and many of the tests ask whether a change reaches each of them. Heroes are told apart by pack
 * id when they are replaced and by static id when kinds are compared.
 */
#include "game/belongings.h"
#include "game/data/pet_util.h"
#include "rules/hero_growth.h"

namespace zizod {

namespace {

using testing::ElementsAre;
using testing::HasSubstr;
using testing::IsEmpty;
using testing::Not;
using Heroes = WithBelongings;

TEST_F(Heroes, MergeReplacesInListAndTeamsAndAddsOnlyNewKinds) {
    const auto grown = heroWithId(1, 9), newcomer = heroWithId(3), twin = heroWithId(2), second = heroWithId(2);
    // Same kind as `second`, but another pack id: no replacement for it, and no new kind either.
    twin->packId = "another";
    PetTeamData::updatePets({newcomer});
    EXPECT_THAT(PetTeamData::AllPetsList(), IsEmpty()) << "before the login's data";

    own({heroWithId(1), second}, {nullptr, heroWithId(1)});
    book({heroWithId(3)});
    PetTeamData::fastJoinTeamReceive(teamOf(2, {heroWithId(1), second}));
    // Null and the item stack are passed over. `grown` bears the pack id "hero1" and takes that
    // hero's place, `newcomer` is a new kind and is added, `twin` is dropped because kind 2 is
    // there already.
    PetTeamData::updatePets({newcomer, nullptr, stackOf(1, 1), twin, grown});

    EXPECT_THAT(PetTeamData::AllPetsList(), ElementsAre(grown, second, newcomer));
    // Team 0 had an empty slot, which isn't handed out. Team 2 below shows that the replacement
    // reaches every team, not just the default one.
    EXPECT_THAT(PetTeamData::defaultHeroes(), ElementsAre(grown));
    EXPECT_THAT(PetTeamData::getMyPetListById(2).value(), ElementsAre(grown, second));
    EXPECT_FALSE(PetTeamData::getMyPetListById(1));
    EXPECT_TRUE(PetTeamData::getPetbookVo(3)->isHave);
    // Once he is owned, the book gives the player's own record in place of its general one.
    EXPECT_EQ(PetTeamData::getHeroFromBook(3), newcomer);
}

TEST_F(Heroes, BookIsTheSameWhicheverReplyComesFirst) {
    for (const bool bookFirst : {true, false}) {
        SCOPED_TRACE(bookFirst);
        // The second round must not find the replies of the first.
        Session::renew();
        const auto owned = heroWithId(1), ownedInBook = heroWithId(1), best = heroWithId(2), callable = heroWithId(3);
        owned->closeDto = make<CloseDto>();
        best->score = 4;
        ownedInBook->scrapUse = callable->scrapUse = {stackOf(60, 5, PackClass::fragment)};
        carry({stackOf(60, 5, PackClass::fragment)});
        if (!bookFirst) own({owned});
        book({ownedInBook, best, callable});
        if (bookFirst) own({owned});

        std::vector<std::tuple<int, bool, bool>> entries;
        for (const auto& entry : PetTeamData::petbook())
            entries.emplace_back(entry->pet->staticId, entry->isHave, entry->canCall());
        // Hero 3 leads because his 5 pieces are there, even before the score of 4. Hero 1 has as
        // many pieces but is owned, so he can't be called and comes last.
        EXPECT_EQ(entries, (decltype(entries){{3, false, true}, {2, false, false}, {1, true, false}}));
        // The book's record takes over the bond of the owned hero.
        EXPECT_EQ(ownedInBook->closeDto, owned->closeDto);
    }
}

TEST_F(Heroes, ListPutsTheTeamFirstAndTheDisabledLast) {
    std::vector<Ref<PetDto>> heroes;
    for (int id : {9, 10, 8, 7, 6, 5, 4, 2, 3, 1}) heroes.push_back(heroWithId(id));
    // Each of the next five heroes excels in one thing, so the order of these lines is the order
    // of the criteria: score, capability, star, quality, level. Heroes 2 and 3 differ in nothing
    // but the id, and the lower goes first.
    heroes[2]->score = 2;
    heroes[3]->capability = 100;
    heroes[4]->star = filled<PetStarDto>([](auto& star) { star.star = 1; });
    heroes[5]->quality->quality = 2;
    heroes[6]->grade = 2;
    heroes[9]->disable = true;
    // Handed over backwards, so the expected order can't be that of arrival. Hero 1 is in the team
    // and yet goes last, because being disabled outweighs it.
    own({heroes.rbegin(), heroes.rend()}, {heroes[9], heroes[1], heroes[0]});
    EXPECT_EQ(PetUtil::getPetListAndSort(), heroes);
    // Sorting needs a strict order, in which nothing goes before itself.
    EXPECT_FALSE(PetUtil::petSort(heroes[0], heroes[0]));
}

TEST_F(Heroes, TeamBattleValuesTakeThePlaceOfTheHeroesOwn) {
    const auto one = heroWithId(1), other = heroWithId(2);
    one->capability = 10;
    other->capability = 20;
    const auto unit = filled<TeamBattlePetUnit>([](auto& u) { u.uniqueId = "hero1", u.capability = 7, u.armor = 3; });
    using Units = std::vector<Ref<TeamBattlePetUnit>>;
    EXPECT_EQ(PetTeamData::getTeamCapability({one, nullptr, other}), 30);
    // Hero 1 counts with the unit's 7 instead of his own 10, and hero 2, who has no unit, with
    // nothing.
    EXPECT_EQ(PetTeamData::getTeamProperty({one, other}, Units{nullptr, unit}),
              (TeamProperty{.armor = 3, .capability = 7}));
    // An empty list still replaces the heroes' own values, so the sum is 0 and not 30.
    EXPECT_EQ(PetTeamData::getTeamCapability({one, other}, Units{}), 0);
}

TEST_F(Heroes, BondsAndCombinedSkillsNameWhomTheBookKnows) {
    const auto hero = heroWithId(1);
    const auto bond = [](auto members) {
        return filled<StaticYoke>([=](auto& b) { b.name = "N", b.desc = "D", b.heroIds = members; });
    };
    const auto skill = [](auto partners) {
        return filled<PetSkillDto>([=](auto& s) { s.composeSkillPetIds = partners; });
    };
    GameInfo::instance().staticPetYokesList[1] = bond("1:2");
    GameInfo::instance().staticPetYokesList[2] = bond("1:3:99");
    hero->yokes = {1, 77, 2};
    hero->skills = {skill("2"), skill(""), skill("3,99")};
    // Heroes 1 and 2 are owned, 3 is known from the book alone, and 99 from nowhere.
    own({hero, heroWithId(2)});
    book({heroWithId(1), heroWithId(2), heroWithId(3)});

    const auto bonds = PetUtil::getAboutTogether(*hero);
    // Bond 77 has no entry in the table and is left out.
    ASSERT_EQ(bonds.size(), 2u);
    EXPECT_EQ(bonds[0].title, "[N]");
    EXPECT_EQ(bonds[1].title, "<font color='#7A7A7A'>[N]</font>");
    EXPECT_THAT(bonds[1].dec,
                HasSubstr("#E69115'>hero1, </font><font color='#7A7A7A'>hero3,</font><font color='#BABABA'>D"));
    // Hero 99 is missing from the text but keeps his place in the list.
    EXPECT_EQ(bonds[1].heroList.size(), 3u);

    const auto skills = PetUtil::getCombineList(*hero);
    // The skill without partners isn't a combined one. The words for "any one" appear only where
    // several partners are named.
    ASSERT_EQ(skills.size(), 2u);
    EXPECT_THAT(skills[0].dec, Not(HasSubstr("任意一个")));
    EXPECT_THAT(skills[1].dec, HasSubstr("hero3,</font>任意一个，都能形成合击技能，由hero1发动"));
    EXPECT_EQ(skills[1].petList.size(), 2u);
}

TEST_F(Heroes, NamesBearNumbersOutOfRange) {
    // Five numbers give two names: those out of range are dropped.
    EXPECT_EQ(PetUtil::getModelNames({0, 10, 11, -1, 1}), "大王牌、一对");
    EXPECT_EQ(PetUtil::getModelNames({3, 4, 5, 6, 7, 8, 9, 10}), "三条以上");
    const auto hero = heroWithId(1);
    hero->closeDto = make<CloseDto>();
    EXPECT_EQ(PetUtil::getGoodFeelNameByPetDto(*hero), "冷漠路人");
    hero->closeDto->closeQuality = 9;
    EXPECT_EQ(PetUtil::getGoodFeelNameByPetDto(*hero), "荣辱与共");
    hero->quality->quality = 1;
    EXPECT_EQ(PetUtil::nameWithQuality(*hero), "hero1");
    // The suffix is the quality less one: 3 gives "+2", and 1 gives none.
    hero->quality->quality = 3;
    EXPECT_EQ(PetUtil::nameWithQuality(*hero), "hero1+2");
}

TEST_F(Heroes, SlotsSayWhoMayRiseAndWhichRunesTheTeamWants) {
    const auto fighter = heroWithId(1), benched = heroWithId(2), ready = heroWithId(3);
    fighter->quality->needRune = {runeWithId(10, 1), runeWithId(11, 0), runeWithId(12, -1)};
    benched->quality->needRune = {runeWithId(13, 0)};
    ready->quality->needRune = {runeWithId(10, 1)};
    own({fighter, benched, ready}, {fighter});
    // Only rune 11 is wanted: 10 is in place, 12 has index -1, and 13 belongs to a hero outside
    // the team.
    for (int rune : {10, 11, 12, 13}) EXPECT_EQ(PetUtil::doesTeamNeedRune(rune), rune == 11) << rune;
    EXPECT_FALSE(mayAdvance(*fighter));
    // All his slots are filled, which is what the fighter lacks.
    EXPECT_TRUE(mayAdvance(*ready));
    ready->quality->maxQuality = true;
    EXPECT_FALSE(mayAdvance(*ready));
}

TEST_F(Heroes, CampaignExperienceReachesTheListAndTheTeamsOwnRecords) {
    // The list and the team get separate objects for hero 1, so the reward has to be written to
    // both.
    own({heroWithId(1), heroWithId(2)}, {nullptr, heroWithId(1)});
    const auto result =
        filled<PetRewardResult>([](auto& r) { r.uniqueId = "hero1", r.afterGrade = 7, r.afterExp = 30; });
    PetTeamData::upPetparamsByPve(*filled<PveRewardResult>([&](auto& won) { won.petReward = {nullptr, result}; }));
    for (const auto& hero : {PetTeamData::getPetByStaticId(1), PetTeamData::defaultHeroes().at(0)})
        EXPECT_EQ(std::pair(hero->grade, hero->exp), std::pair(7, 30));
    EXPECT_EQ(PetTeamData::getPetByStaticId(2)->grade, 1);
}

TEST_F(Heroes, AContestLineupKeepsThePlacesOfUnknownHeroes) {
    const auto one = heroWithId(1), two = heroWithId(2);
    const auto lineup = [](int use, const char* heroes) {
        return filled<StaticRecommendLineup>([=](auto& row) { row.uiType = use, row.type = 3, row.heroId = heroes; });
    };
    DataCacheDto tables;
    // Both rows have type 3; the one with `uiType` 1 is used.
    tables.recommendLineup = {lineup(0, "1"), lineup(1, "2,99,1")};
    tables.contestStaticPet = filled<ContestStaticPetDto>([&](auto& pool) { pool.staticPets = listOf({one, two}); });
    GameInfo::instance().fillAtStart(tables);
    // Hero 99 isn't in the pool and leaves an empty place, so that hero 1 stays third.
    EXPECT_THAT(PetUtil::getHegemonyPetTeamByType2(3).value(), ElementsAre(two, Ref<PetDto>(), one));
    EXPECT_FALSE(PetUtil::getHegemonyPetTeamByType2(4));
}

TEST_F(Heroes, SumsOfHostileNumbersWrapRound) {
    const auto one = heroWithId(1), other = heroWithId(2);
    one->capability = other->capability = INT32_MAX;
    one->closeDto = other->closeDto = filled<CloseDto>([](auto& close) { close.fristPoint = INT32_MAX; });
    own({one, other});
    // Twice INT32_MAX is 4294967294, which is -2 in 32 bits. Signed overflow is undefined in C++,
    // so the sum has to be formed in an unsigned or wider type.
    EXPECT_EQ(PetTeamData::getTeamCapability({one, other}), -2);
    EXPECT_EQ(PetUtil::getAllBeforehandvalue(), -2);
}

} // namespace

} // namespace zizod
