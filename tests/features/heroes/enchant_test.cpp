/*
 * Checks the scene in which materials are fed to a hero's worn runes. The tests choose a hero and
 * a rune, lay materials on it and read the bar and the stacks, and one of them sends the request
 * to the end. Laying materials changes just what is shown; upBtn asks the gateway, after which
 * stacks, rune and hero change.
 */
#include "features/heroes/enchant/upgrade_rune_scene.h"
#include "features/heroes/scene/hero_info_scene.h"
#include "features/player_fixture.h"
#include "game/data/pet_team_data.h"
#include "practice/hero_numbers.h"
#include "ui/notice.h"

namespace zizod {
namespace {

constexpr auto ENCHANT = "/pet/upgradeRune", CORE = "material40025/shownIcon", DUST = "material40022/shownIcon";

struct Enchanting : PlayerFixture {
    static Ref<PetDto> hero(int staticId) { return PetTeamData::getPetByStaticId(staticId); }

    void openOn(int staticId) {
        open<UpgradeRuneScene>()->selectHero(hero(staticId));
        tapAndWait("icon0");
    }

    void expectRefusal(const char* path, const char* text) {
        tapAndWait(path);
        EXPECT_EQ(FloatText::shownText(), text);
    }
};

TEST_F(Enchanting, TheUnitThatFillsTheBarIsTheLastUntilOneIsTakenBack) {
    openOn(LEADER);
    expectRefusal("upBtn", "请添加附魔材料");
    tapOn(CORE);
    // The one core already carries the bar beyond its end, 1200 of 500, so one more material is
    // refused. Taking the core back makes room for the dust.
    expectRefusal(DUST, "装备经验已满");
    tapOn("icon0");
    EXPECT_EQ(wordsIn("expBar"), "1200/500");
    tapOn("material40025/remove");
    tapOn(DUST);
    EXPECT_EQ(wordsIn(DUST), "1/210");
    EXPECT_EQ(wordsIn(CORE), "0/4");
    // Choosing another rune drops what was laid on the first, and nothing has been sent.
    tapAndWait("icon1");
    EXPECT_EQ(wordsIn("expBar"), "0/500");
    EXPECT_EQ(timesAsked(ENCHANT), 0);
}

TEST_F(Enchanting, AHeroWithoutGearIsLedToWhereHeGetsSome) {
    open<UpgradeRuneScene>()->selectHero(hero(NOVICE));
    EXPECT_EQ(wordsIn("hintTxt"), "这位英雄还没有穿戴装备");
    savePicture("enchanting-without-gear");
    tapAndWait("heroesBtn");
    pass(1.2);
    EXPECT_EQ(openedWindow<HeroInfoScene>()->hero(), hero(NOVICE));
    tapAndWait("btnClose");
    EXPECT_EQ(wordsIn("hintTxt"), "请先选择一位英雄");
}

TEST_F(Enchanting, TheRuneAndItsHeroGrowAndAUsedUpStackLeavesTheList) {
    // Leaves one core of the four, so that the enchantment uses up the stack.
    prepare([](auto& visit) { visit.pay(40025, 3); });
    openOn(LEADER);
    const int power = hero(LEADER)->capability;
    // The dust has to go first, since the core fills the bar and nothing could follow it.
    tapOn(DUST);
    tapOn(CORE);
    server.gateway.refuse(ENCHANT);
    tapAndWait("upBtn");
    // After the refusal the chosen material still lies there, so the same button can simply be
    // tapped again.
    EXPECT_EQ(wordsIn(CORE), "1/1");

    tapAndWait("upBtn");
    EXPECT_EQ(wordsIn("attTxt"), "195 (214)");
    EXPECT_EQ(wordsIn(DUST), "0/209");
    EXPECT_FALSE(search::first(CORE));
    EXPECT_GT(hero(LEADER)->capability, power);
}

TEST_F(Enchanting, APlainRuneAndOneAtItsTopTakeNothing) {
    prepare([](auto& visit) {
        // Sets up both cases: a rune whose kind takes no materials, and one whose grade is 5.
        practice::ownHero(visit, NOVICE)->quality->needRune[0]->rune->index = 1;
        practice::ownHero(visit, LEADER)->quality->needRune[0]->rune->grade = 5;
    });
    openOn(NOVICE);
    EXPECT_TRUE(search::first("noUse"));
    EXPECT_FALSE(search::first("myList"));

    openOn(LEADER);
    EXPECT_EQ(wordsIn("expBar"), "1/1");
    EXPECT_EQ(wordsIn("attTxt"), "176");
    expectRefusal(DUST, "装备经验已满");
}

} // namespace
} // namespace zizod
