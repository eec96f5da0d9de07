/*
 * Changes the soul and the looks of a player through requests and checks the places where it
 * shows: the reply, his account on the gateway and the attack of his heroes in a line-up. Tests
 * write the account to just before a limit and let the next request cross it. Prices are measured
 * against what he owned before, so they do not depend on his starting wealth.
 */
#include "connector/actions/god_soul_action.h"
#include "practice/battle/lineups.h"
#include "practice/looks.h"
#include "practice/realm_fixture.h"

namespace zizod::practice {
namespace {

constexpr int GODHOOD = 40042, WIZARD = 11002, DUKE = 11003, MARSHAL = 11004, KING = 11005, QUEEN = 10005;

int experienceOf(const GodSoulInfoDto& soul) { return soul.exp1 + soul.exp2 + soul.exp3 + soul.exp4; }

struct GodSoul : RealmFixture {
    Ref<GodSoulInfoDto> soul() { return replyTo(GodSoulAction::getGodSoulInfo()); }
    // Taken from a line-up built anew, so it includes what soul and looks add to a hero.
    int attack() { return lineupOf(visit)->member->units.at(0)->attack; }
    std::vector<int> owned() {
        std::vector<int> ids;
        for (const auto& look : soul()->fashionInfos->itemsOf<FashionInfoDto>()) ids.push_back(look->id);
        return ids;
    }

    // Must stand before visit: members are initialized in this order, and visitOf() needs the
    // login.
    const Ref<ZizodPlayerDto> me = login();
    Visit& visit = visitOf("veteran");
};

TEST_F(GodSoul, EachFosteringTakesItsPriceAndFourFullTracksAreALevel) {
    const auto before = soul();
    const int gold = visit.owned(GOLD), godhood = visit.owned(GODHOOD), attackBefore = attack();
    const auto fostered = replyTo(GodSoulAction::fosterGodSoul(1));
    EXPECT_EQ(experienceOf(*fostered), experienceOf(*before) + 10);
    EXPECT_EQ(visit.owned(GOLD), gold - 3800);
    EXPECT_EQ(visit.owned(GODHOOD), godhood - 2);
    EXPECT_EQ(fostered->changeDto->modifyPacks.at(0)->count, godhood - 2);
    // Experience alone strengthens nobody; only a level does.
    EXPECT_EQ(attack(), attackBefore);

    visit.account().soul->exp1 = visit.account().soul->exp2 = visit.account().soul->exp3 = before->expLimit;
    // Three tracks are full and the last lacks 5. The fostering brings 10, the level rises, and
    // the 5 left over are not carried into the new tracks.
    visit.account().soul->exp4 = before->expLimit - 5;
    const auto raised = replyTo(GodSoulAction::fosterGodSoul(1));
    EXPECT_EQ(raised->soulLv, before->soulLv + 1);
    EXPECT_EQ(raised->currentAttack, before->afterAttack);
    EXPECT_EQ(experienceOf(*raised), 0);
    EXPECT_EQ(raised->fashionInfos->items.size(), before->fashionInfos->items.size());
    EXPECT_EQ(attack(), attackBefore + before->afterAttack - before->currentAttack);
}

TEST_F(GodSoul, ABatchCostsWhatWasShownAndStopsWhereTheSoulHasToWait) {
    EXPECT_EQ(errorOf(GodSoulAction::fosterGodSoul(7)), Errors::PARAM_IS_NULL_OR_ERROR);
    visit.player().vipDto->id = 1;
    EXPECT_EQ(errorOf(GodSoulAction::fosterGodSoul(10)), Errors::VIP_LEVEL_LOW);
    visit.player().vipDto->id = 16;

    // Three more make the next level, which is for players of level 38.
    visit.player().grade = 37;
    GodSoulInfoDto& own = *visit.account().soul;
    own.exp1 = own.exp2 = own.exp3 = own.expLimit;
    // The last track lacks 30, which is three fosterings of 10. The batch of ten stops there
    // because of the player's grade, and takes 3 * 3800 = 11'400 gold instead of 38'000.
    own.exp4 = own.expLimit - 30;
    const int gold = visit.owned(GOLD);
    const auto batch = replyTo(GodSoulAction::fosterGodSoul(10));
    EXPECT_EQ(batch->soulLv, 15);
    EXPECT_TRUE(batch->displayOldLv);
    EXPECT_EQ(visit.owned(GOLD), gold - 3 * 3800);
    EXPECT_THAT(batch->returnMsg, testing::HasSubstr("3次"));
    EXPECT_EQ(errorOf(GodSoulAction::fosterGodSoul(1)), Errors::GOD_SOUL_UPLV_LV_LIMIT);

    const auto pushes = collect<GodSoulNotify>();
    // The experience lifts the player past the limit, and the level that was waiting comes by a
    // push, without another fostering.
    visit.give(EXPERIENCE, 100000);
    replyTo(GodSoulAction::getGodSoulInfo());
    settle();
    ASSERT_EQ(pushes->size(), 1u);
    EXPECT_FALSE(pushes->front()->displayOldLv);
}

TEST_F(GodSoul, LooksAreBoughtWornAndStrengthenAllHeroes) {
    const int before = attack(), diamonds = visit.owned(DIAMONDS);
    EXPECT_EQ(errorOf(GodSoulAction::changeFashion(MARSHAL)), Errors::FASHION_NOT_HAVE);
    EXPECT_EQ(errorOf(GodSoulAction::buyFashion(DUKE)), Errors::FASHION_HAS_EXIST);
    EXPECT_EQ(errorOf(GodSoulAction::buyFashion(QUEEN)), Errors::FASHION_IS_NULL);

    const auto bought = replyTo(GodSoulAction::buyFashion(MARSHAL));
    // Buying does not put the look on, yet its attack counts from now on. Wearing it later changes
    // roleId and adds nothing more.
    EXPECT_EQ(bought->inFashionId, DUKE);
    EXPECT_EQ(visit.owned(DIAMONDS), diamonds - 1288);
    EXPECT_EQ(attack(), before + lookWith(MARSHAL)->attack);
    EXPECT_EQ(replyTo(GodSoulAction::changeFashion(MARSHAL))->inFashionId, MARSHAL);
    EXPECT_EQ(visit.player().roleId, MARSHAL);
    EXPECT_EQ(attack(), before + lookWith(MARSHAL)->attack);
}

TEST_F(GodSoul, ALentLookIsTakenOffWhenItsTimeIsOver) {
    const auto pushes = collect<ChangeFashionDto>();
    replyTo(GodSoulAction::changeFashion(KING));
    // Two seconds before the end the look is still his; three more seconds take the clock one
    // second past it.
    skip(72h - 2s);
    EXPECT_THAT(owned(), testing::Contains(KING));
    EXPECT_TRUE(pushes->empty());
    skip(3s);
    EXPECT_THAT(owned(), testing::Not(testing::Contains(KING)));
    ASSERT_EQ(pushes->size(), 1u);
    // The look is taken off as well as away, and he is told once which one he wears instead.
    EXPECT_EQ(pushes->front()->inFashionId, WIZARD);
    EXPECT_EQ(visit.player().roleId, WIZARD);

    // The prize of ranked play is written for one gender and given in the player's.
    const auto prize = visit.world.record<PackRoleDto>(Value::map({{"staticId", QUEEN}}));
    prize->time = 60;
    prize->count = 1;
    visit.give(Units{prize});
    EXPECT_EQ(soul()->fashionInfos->itemsOf<FashionInfoDto>().back()->id, KING);
    EXPECT_EQ(soul()->fashionInfos->itemsOf<FashionInfoDto>().back()->time, 60);
}

} // namespace
} // namespace zizod::practice
