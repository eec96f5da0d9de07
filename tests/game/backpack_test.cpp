/*
 * Checks the client's backpack and what is worked out from it: counts, descriptions, rune
 * materials, hints about heroes and marks on equipment. Data comes in as at a login through
 * `carry`, `own` and `book`, and afterwards as changes through `BackPackDataModel::update`. Some
 * tests then alter a record directly, without an update, to show that an answer is worked out when
 * it is asked for.
 */
#include "game/belongings.h"
#include "game/data/equip_data_model.h"
#include "game/data/hero_hints.h"
#include "game/data/pack_unit.h"
#include "game/data/pet_team_data.h"

namespace zizod {

namespace {

using testing::ElementsAre;
using testing::IsEmpty;
using Backpack = WithBelongings;
using enum PackClass;

TEST_F(Backpack, CountsOverStacksAndDeletesAfterModifying) {
    carry({stackOf(7, 6, fragment, "a"), nullptr, stackOf(7, 3, fragment, "b"), runeWithId(7)}, 3);
    // The unit passed in only says what to count; its own 10 plays no part. The stacks a and b
    // make 6 + 3 = 9, and the rune with the same id is counted apart.
    EXPECT_EQ(BackPackDataModel::getUnitNum(stackOf(7, 10, fragment)), 9);
    EXPECT_EQ(BackPackDataModel::getUnitNum(runeWithId(7)), 1);
    EXPECT_EQ(BackPackDataModel::getUnitNum(nullptr), 0);
    EXPECT_FALSE(BackPackDataModel::isFull());

    Heard heard({PackListEvent::BACK_UPDATED});
    BackPackDataModel::update(changeOf({stackOf(8, 1)}));
    // With a capacity of 3 the three units above didn't count as full; the fourth does.
    EXPECT_TRUE(BackPackDataModel::isFull());
    // Pack a is set to 50 and deleted in the same change. Deletion comes last, so only the 3 of
    // pack b remain. The unknown id x and the second a do no harm, and the hero and the role take
    // no place in the backpack: b, the rune and item 8 make 3.
    BackPackDataModel::update(
        changeOf({stackOf(7, 50, fragment, "a"), heroWithId(1), make<PackRoleDto>()}, {"x", "a", "a"}));
    BackPackDataModel::update(nullptr);
    EXPECT_EQ(BackPackDataModel::getItemNum(7), 3);
    EXPECT_EQ(BackPackDataModel::packDic().size(), 3u);
    // Two events for three updates: the null one posts nothing.
    EXPECT_EQ(heard.take().size(), 2u);

    BackPackDataModel::updateByPackUnitDto(stackOf(7, 4, fragment, "b"));
    // The count of pack b is replaced, 3 by 4, not added to.
    EXPECT_EQ(BackPackDataModel::getItemNum(7), 4);

    carry({runeWithId(1)});
    EXPECT_EQ(BackPackDataModel::getItemNum(7), 0) << "a login replaces everything";
}

TEST_F(Backpack, HostileCountsDoNotOverflow) {
    // The second stack of 2001 needs a pack id of its own to stand beside the first. Sums stop at
    // the limit, so INT32_MAX + 5 stays INT32_MAX, and a count of -4 reads as 0.
    carry({stackOf(2001, INT32_MAX), stackOf(2001, 5, other, "second"), stackOf(2002, INT32_MAX), stackOf(9, -4)});
    EXPECT_EQ(BackPackDataModel::getItemNum(2001), INT32_MAX);
    EXPECT_EQ(BackPackDataModel::getStrengthPotionCount(), INT32_MAX);
    EXPECT_EQ(BackPackDataModel::getItemNum(9), 0);
}

TEST_F(Backpack, DescribesItemsAndRunes) {
    const auto stack = stackOf(1, 1);
    const auto rune = runeWithId(1);
    stack->item->desc = "D";
    rune->rune->hp = 2, rune->rune->armor = 3, rune->rune->backHp = 4;
    // The stack and its item give one D each, the hero an empty text.
    EXPECT_EQ(getDecByDto(stack) + getDecByDto(stack->item) + getDecByDto(heroWithId(1)), "DD");
    // Attack was never set and is still listed, with 0.
    EXPECT_THAT(getDecByDto(rune), testing::MatchesRegex("攻击.*>0<.*血量.*>2<.*防御.*>3<.*回血.*>4</font>"));
}

TEST_F(Backpack, OffersRuneMaterialsFixedOnesFirstThenByExperience) {
    const auto rich = runeWithId(1), poor = runeWithId(2);
    const auto small = stackOf(40022, 1), large = stackOf(40025, 1);
    rich->rune->costExp = 50;
    poor->rune->costExp = 10;
    small->item->costRuneExp = large->item->costRuneExp = 5;
    carry({poor, small, stackOf(9, 1), rich, large});
    // The two items come first although they give 5 and the runes 50 and 10. They tie with each
    // other and were carried the other way round, so neither experience nor the order of arrival
    // explains their places. Item 9 is no material.
    EXPECT_THAT(BackPackDataModel::getAdditional(), ElementsAre(large, small, rich, poor));
}

TEST_F(Backpack, FindsRunesAndMergesSlotBySlot) {
    const auto hero = heroWithId(1, 4);
    const auto mergeable = [](int id, int index) {
        auto slot = runeWithId(id, index);
        slot->rune->createNeed = {stackOf(GameInfo::MONEY_ID, 9999), stackOf(50, 2)};
        return slot;
    };
    auto& slots = hero->quality->needRune;
    // Slots in order: open, open and mergeable, open, index -1, filled, null, and a seventh. Runes
    // are looked for in six places, so the seventh adds nothing although rune 1 is carried.
    slots = {runeWithId(1), mergeable(2, 0), runeWithId(3), mergeable(4, -1), runeWithId(1, 5), nullptr, runeWithId(1)};
    const auto first = runeWithId(1), third = runeWithId(3);
    first->rune->heroGrade = third->rune->heroGrade = 5;
    own({hero});
    carry({first, third, stackOf(50, 2)});

    const auto& found = HeroHints::runesPutOnList();
    const Ref<PackRuneDto> none;
    ASSERT_EQ(found.size(), 2u);
    EXPECT_THAT(found[0].runesList, ElementsAre(first, none, none, none, none, none));
    EXPECT_THAT(found[1].runesList, ElementsAre(none, none, third, none, none, none));
    EXPECT_EQ(found[1].compoundRuneIndex, 1);
    // Both runes ask for level 5 and he has 4, so this rests on the merge for slot 1, which needs
    // 2 of item 50.
    EXPECT_TRUE(HeroHints::aHeroCanGrow());

    // One of the two pieces is left, so the merge falls away and with it one entry. `found` refers
    // to the list itself and shows the change.
    BackPackDataModel::update(changeOf({hero, stackOf(50, 1)}));
    ASSERT_EQ(found.size(), 1u);
    EXPECT_FALSE(HeroHints::aHeroCanGrow()) << "his level is too low for the runes";
    // No update follows: his level is read when the question is asked.
    hero->grade = 5;
    EXPECT_TRUE(HeroHints::aHeroCanGrow());
}

TEST_F(Backpack, HintsAreCurrentWhenTheChangeIsPosted) {
    const auto owned = heroWithId(1, 20), ownedInBook = heroWithId(1), stranger = heroWithId(2);
    owned->star = filled<PetStarDto>([](auto& star) { star.maxStar = 5, star.needItem = stackOf(61, 10, fragment); });
    owned->closeDto = filled<CloseDto>([](auto& bond) { bond.limitPetGrade = 20, bond.closeUpdateExp = 100; });
    // What he eats stands in the book's record, while his bond stands in the owned one; the
    // feeding hint needs both.
    ownedInBook->closeItems = stranger->closeItems = {stackOf(70, 1, food)};
    stranger->scrapUse = {stackOf(62, 10, fragment)};
    own({owned});
    book({ownedInBook, stranger, heroWithId(3)});
    std::vector<bool> hints;
    Scope listening;
    // The hints are taken inside the listener, so they are right only if the model has renewed
    // them before it posts.
    on(listening, PackListEvent::BACK_UPDATED, [&] {
        hints = {HeroHints::aHeroCanGrow(), HeroHints::haveCallOutPet(), HeroHints::canFeedAnyone()};
    });

    BackPackDataModel::update(changeOf({stackOf(61, 9, fragment), stackOf(62, 9, fragment)}));
    EXPECT_THAT(hints, ElementsAre(false, false, false));
    // The tenth piece allows the star. The event comes in spite of `false`, or the hints would
    // keep their old values.
    BackPackDataModel::update(changeOf({stackOf(61, 10, fragment)}), false);
    EXPECT_THAT(hints, ElementsAre(true, false, false));
    BackPackDataModel::update(changeOf({stackOf(62, 10, fragment)}), false);
    EXPECT_THAT(hints, ElementsAre(true, true, false));
    BackPackDataModel::update(changeOf({stackOf(70, 1, food), runeWithId(1)}));
    EXPECT_THAT(hints, ElementsAre(true, true, true));
    EXPECT_FALSE(HeroHints::canFeed(*PetTeamData::getPetbookVo(2))) << "only owned heroes are fed";
    owned->closeDto->closeExp = 100;
    EXPECT_FALSE(HeroHints::canFeedAnyone()) << "his bar is full";

    // Each hint loses its ground: 5 is the highest star, the stranger now belongs to him and needs
    // no call, and the food is deleted by its pack id.
    owned->star->star = 5;
    BackPackDataModel::update(changeOf({stranger}, {"item70"}));
    EXPECT_THAT(hints, ElementsAre(false, false, false));
}

struct Equipment : WithBelongings {
    /// Its next quality needs strength 5, 100 medals and an item; its next star level 30 and two of another item.
    static Ref<PetDto> heroWith(int level, int strength, int quality = 1, int stars = 0) {
        auto hero = heroWithId(1, level);
        hero->equips = {filled<EquipDto>([=](EquipDto& piece) {
            piece.grade = strength, piece.gradeLimit = 5, piece.quality = quality, piece.maxQuality = 2;
            piece.factorLv = stars, piece.maxFactorLv = 1, piece.factorGradeLimit = 30;
            piece.tenseiNeedItem = {stackOf(3, 100), stackOf(1, 0), stackOf(80, 1, material)};
            piece.factorNeedItem = {stackOf(81, 2, material)};
        })};
        return hero;
    }
};

TEST_F(Equipment, MarksWhatCanBePaid) {
    constexpr int noMark = -1, starsOpenAt = 33;
    constants().EQUIP_LIMIT_FACTOR = starsOpenAt;
    // Mark 1 stands for a step in quality or stars and goes before 0, which is left when both are
    // shut. Row four shows 0: strength 4 of 5 and level 29 of 30. One level more, in row five,
    // opens the stars and gives 1 without a medal. The last two rows put the player one grade
    // below `starsOpenAt`, which shuts the stars but not the quality.
    const struct {
        Ref<PetDto> hero;
        int medals, starItems, mark;
        int level = starsOpenAt;
    } cases[] = {
        {heroWith(1, 5), 100, 0, 1},
        {heroWith(1, 5), 99, 1, noMark},
        {heroWith(1, 4), 100, 0, noMark},
        {heroWith(29, 4), 100, 2, 0},
        {heroWith(30, 4), 0, 2, 1},
        {heroWith(29, 5), 100, 2, 1},
        {heroWith(30, 5, 2, 1), 100, 2, noMark},
        {heroWith(30, 4), 0, 2, noMark, starsOpenAt - 1},
        {heroWith(30, 5), 100, 2, 1, starsOpenAt - 1},
    };
    for (const auto& one : cases) {
        // Names the failing row, counted from 0.
        SCOPED_TRACE(&one - cases);
        player->prestige = one.medals;
        player->grade = one.level;
        own({one.hero});
        carry({stackOf(80, 1, material), stackOf(81, one.starItems, material)});
        const EquipFXVO hint(*one.hero, one.hero->equips[0]);
        EXPECT_EQ(hint.isTips() ? hint.tipsIndex() : noMark, one.mark);
        EXPECT_EQ(EquipDataModel::aPieceCanImprove(), one.mark != noMark);
    }
}

TEST_F(Equipment, StrengtheningWithGoldRenewsMarkPreviewAndWishes) {
    const auto hero = heroWith(1, 4);
    player->prestige = 100;
    own({hero}, {nullptr, hero});
    carry({stackOf(80, 1, material)});
    // An empty piece will do, as the test asks only whether a preview is there.
    EquipDataModel::pushEquipToCache(make<EquipDto>(), *hero);
    const auto preview = [] { return EquipDataModel::getNextStarEquipBy(*PetTeamData::getPetByStaticId(1), 0); };
    // His level changes but the piece's strength doesn't, so the cached preview must survive.
    BackPackDataModel::update(changeOf({heroWith(2, 4)}));
    EXPECT_TRUE(preview()) << "the piece is as it was";
    EXPECT_FALSE(EquipDataModel::aPieceCanImprove());
    EXPECT_FALSE(EquipDataModel::isInTeamByStaticId(80));

    // Strength 5 opens the next quality: the old preview is dropped, and with 100 medals and item
    // 80 at hand the mark appears. Item 80 now counts as wanted by the team, while money never
    // does.
    BackPackDataModel::update(changeOf({heroWith(2, 5)}));
    EXPECT_FALSE(preview());
    EXPECT_TRUE(EquipDataModel::aPieceCanImprove());
    EXPECT_TRUE(EquipDataModel::isInTeamByStaticId(80));
    EXPECT_FALSE(EquipDataModel::isInTeamByStaticId(GameInfo::MONEY_ID));
}

} // namespace

} // namespace zizod
