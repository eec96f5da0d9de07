/*
 * Fosters and raises the fate weapons of heroes, and checks prices, free fosterings and the step
 * from one rank to the next. The helper openOn leads to a hero's panel; from there a test taps the
 * same buttons as a player would. A fostering only puts its result aside: the weapon changes when
 * the result is saved, and until then the panel offers saving or clearing in place of another
 * fostering.
 */
#include "features/growth/data/destined_utensil_util.h"
#include "features/growth/fate/destined_utensil_scene.h"
#include "features/player_fixture.h"
#include "game/data/pet_team_data.h"
#include "practice/hero_numbers.h"
#include "shell/records/player_info.h"
#include "ui/notice.h"

namespace zizod {
namespace {

constexpr int SHORT_OF_ITEMS = 11012, READY_TO_RISE = 11014;

struct FateWeapon : PlayerFixture {
    static const FateWeaponDto& weapon(int hero) { return *PetTeamData::getPetByStaticId(hero)->fateWeapon; }

    /// Pages to the hero, and opens the panel for his weapon's next step.
    void openOn(int hero) {
        open<DestinedUtensilScene>();
        const std::string& wanted = PetTeamData::getPetByStaticId(hero)->name;
        // The name is compared as a beginning, because the label may go on after it. Thirty pages
        // are the limit, so a hero who isn't there can't keep the loop running for ever.
        for (int i = 0; i < 30 && !wordsIn("nameTxt").starts_with(wanted); ++i) {
            tapAndWait("nexBtn");
            pass(0.4);
        }
        tapAndWait("upBtn");
    }
};

TEST_F(FateWeapon, TenFosteringsCostWhatGoesBeyondTheFreeOnesAndWaitToBeKept) {
    openOn(LEADER);
    const int items = DestinedUtensilUtil::heldItems(), attack = weapon(LEADER).attack;
    tapAndWait("id2");
    tapAndWait("up2Btn");
    // Ten fosterings less the three free ones leave 7 to pay, at 20000 each: 7 * 20000 = 140000.
    EXPECT_EQ(wordsIn("destinedTxt"), "7");
    EXPECT_EQ(wordsIn("moneyTxt"), "140000");
    tapAndWait("okBtn");
    EXPECT_EQ(DestinedUtensilUtil::freeCount(), 0);
    EXPECT_TRUE(DestinedUtensilUtil::checFree()) << "there were some since the login";
    EXPECT_EQ(DestinedUtensilUtil::heldItems(), items - 7);
    EXPECT_TRUE(weapon(LEADER).cacheing);
    // The attack is still the old one, for the result is only held back; the gain is added by
    // saveBtn below.
    EXPECT_EQ(weapon(LEADER).attack, attack);

    openOn(LEADER);
    EXPECT_FALSE(search::first("up1Btn"));
    const int gain = weapon(LEADER).fosterAttack;
    EXPECT_GT(gain, 0);
    tapAndWait("saveBtn");
    EXPECT_EQ(weapon(LEADER).attack, attack + gain);
    EXPECT_FALSE(search::first("saveBtn"));
}

TEST_F(FateWeapon, WithoutFreeOnesNothingIsSentThatThePlayerCantPay) {
    prepare([](auto& visit) {
        visit.player().petFateWeaponFreeCount = 0;
        // Leaves exactly 9 items: too few for the ten of up2Btn, and 8 after the one of up1Btn.
        visit.pay(40041, visit.owned(40041) - 9);
    });
    // The game has its own copy of the count, which must agree with the one in the visit.
    me().petFateWeaponFreeCount = 0;
    openOn(LEADER);
    tapAndWait("up2Btn");
    EXPECT_EQ(FloatText::shownText(), "命格不足");
    tapAndWait("up1Btn");
    EXPECT_EQ(DestinedUtensilUtil::heldItems(), 8);
    tapAndWait("clearBtn");
    EXPECT_FALSE(weapon(LEADER).cacheing);
}

TEST_F(FateWeapon, TheFreeOnesAreCountedAnewAfterAFailureAndAtMidnight) {
    openOn(LEADER);
    // As if the gateway had fostered twice, and no answer had come.
    server.gateway.change([](practice::Visit& visit) { visit.player().petFateWeaponFreeCount = 1; });
    server.gateway.refuse("/pet/fosterFateWeapon");
    tapAndWait("up1Btn");
    // The refusal makes the game take over the gateway's count of 1 in place of its own. A skipped
    // day, 86400 seconds, then brings back all three.
    EXPECT_EQ(wordsIn("freeTxt"), "(每日免费培养1次)");
    console("skip 86400");
    comeToRest();
    EXPECT_EQ(wordsIn("freeTxt"), "(每日免费培养3次)");
}

TEST_F(FateWeapon, AWeaponAtItsCapsRisesForItemsAndGold) {
    openOn(SHORT_OF_ITEMS);
    // openOn has tapped upBtn once already, to open the panel; this second tap asks for the rise
    // itself.
    tapAndWait("upBtn");
    EXPECT_EQ(FloatText::shownText(), "命格不足");

    openOn(READY_TO_RISE);
    const int items = DestinedUtensilUtil::heldItems();
    tapAndWait("upBtn");
    EXPECT_EQ(weapon(READY_TO_RISE).name, "曙光神兵");
    EXPECT_EQ(weapon(READY_TO_RISE).attack, 68);
    EXPECT_EQ(DestinedUtensilUtil::heldItems(), items - 80);
    EXPECT_TRUE(search::first("up1Btn"));
}

TEST_F(FateWeapon, TheLastRankOffersNoOther) {
    prepare([](auto& visit) {
        auto& weapon = *practice::ownHero(visit, READY_TO_RISE)->fateWeapon;
        weapon.stuff = "";
        weapon.lvLimit = 0;
    });
    openOn(READY_TO_RISE);
    EXPECT_FALSE(search::first("limitLv"));
    EXPECT_FALSE(search::first("takllPanel"));
}

} // namespace
} // namespace zizod
