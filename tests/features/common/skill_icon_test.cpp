/*
 * Puts two skill icons on the UI layer, one built from a hero's data and one from a battle record,
 * and taps them in turn to see the tip change.
 */
#include "features/common/skill_icon.h"
#include "features/online.h"
#include "game/data/pet_team_data.h"
#include "shell/layers.h"

namespace zizod {

namespace {

using SkillIcon = Online;

TEST_F(SkillIcon, ATapExplainsTheSkillInPlaceOfTheTipBefore) {
    enter();
    const auto hero = PetTeamData::AllPetsList().at(0);
    BattleMemberUnitDto fighting;
    fighting.passiveSkillType = hero->passiveSkillType;
    // The second tip names this 2 as the advancement needed, +2.
    fighting.quality = fighting.passiveSkillUnlockQuality = 2;
    const Ref<DisplayObject> icons[] = {getHeroIntrinsicSkillIcon(hero),
                                        getHeroIntrinsicSkillIconByBattle(fighting, false)};
    for (int i = 0; i < 2; ++i) {
        icons[i]->place(200 + 200 * i, 300);
        Layers::uiLayer()->add(icons[i]);
    }
    settle();
    tapOn(icons[0]);
    EXPECT_TRUE(search::first("~" + hero->activeSkill->name));
    tapOn(icons[1]);
    EXPECT_TRUE(search::first("~解锁条件：英雄进阶至+2"));
    // The first tip's words must be gone by now.
    EXPECT_FALSE(search::first("~主动技能"));
    savePicture("skill_tip");
}

} // namespace

} // namespace zizod
