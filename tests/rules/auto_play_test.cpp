/*
 * Runs the computer player on a small battle with fixed cards and checks where it puts its two
 * cards, which hero casts and what a skill is aimed at. The fixture builds both members and the
 * table; placement() asks for the cards, targets() for the aim of one skill. Tests change a few
 * fields of that battle as they go, so within a test later checks build on earlier steps.
 */
#include "rules/battle_ai.h"
#include "rules/battle_skill_ai.h"
#include "written_cards.h"

#include <gtest/gtest.h>

namespace zizod {
namespace {

using BattleSkillAI::Params;
using Pos = std::vector<int32_t>;

struct AutoPlay : testing::Test {
    AutoPlay() {
        battle.myMember = me;
        battle.antiMember = enemy;
        battle.tablePokers = cards(". . . . .  . 2d 7c Jh .  . 4s 9h Kd .  . 8d Qs 6c .  . . . . .");
    }

    // The heroes' ids are the member's id with 1 or 2 behind it, and their attacks are 10 and 20,
    // so a choice by strength has one answer.
    static Ref<BattleMemberDto> member(const std::string& id, const char* hand) {
        auto made = make<BattleMemberDto>();
        made->id = id;
        made->pokers = cards(hand);
        made->canChangeJoker = true;
        made->skillStatusResult = make<SkillStatusResult>();
        for (const int number : {1, 2}) {
            auto unit = make<BattleMemberUnitDto>();
            unit->uniqueId = id + std::to_string(number);
            unit->attack = unit->aiAttack = 10 * number;
            unit->activeSkill = make<SkillDto>();
            unit->temple = number;
            made->units.push_back(unit);
        }
        // An empty place in the line-up, which the code under test has to step over.
        made->units.push_back(nullptr);
        return made;
    }

    static Ref<SkillDto> teach(BattleMemberUnitDto& unit, int handType, int priority = 0) {
        auto own = make<PetSkillDto>();
        own->skill = make<SkillDto>();
        own->skill->aiPriority = priority;
        own->skillTypes = {handType};
        unit.skills.push_back(own);
        return own->skill;
    }

    // The skill goes to the enemy's extra skills whoever carries the buff. Its id is taken from
    // the length of that list before the push, so the first buff gets 1 and the next 2, and each
    // points at its own skill.
    void buff(BattleMemberDto& carrier, const char* petId, int buffType, int logic) {
        auto skill = make<SkillDto>();
        auto made = make<SkillBuffDto>();
        made->skillId = skill->id = 1 + enemy->extraSkills.size();
        made->petId = petId;
        skill->buffType = buffType;
        skill->logicId = logic;
        enemy->extraSkills.push_back(skill);
        carrier.skillStatusResult->myBuffs.push_back(made);
    }

    Pos placement(const char* weights = "1:1;2:1.1;3:1.2;5:1.45") {
        return BattleAI::ai(battle, *me, BattleAI::handWeights(weights))->pos;
    }

    std::optional<Params> targets(int logic, int p1 = 0, int p3 = 0) {
        SkillDto& skill = *me->units[0]->activeSkill;
        skill.id = skill.logicId = logic;
        skill.p1 = p1;
        skill.p3 = p3;
        const auto choice = BattleSkillAI::skillAI(battle, *me, {"my1"});
        return choice ? std::optional(choice->params) : std::nullopt;
    }

    AbstractBattleDto battle;
    Ref<BattleMemberDto> me = member("my", "* 3d Ks Kc"), enemy = member("anti", "3c 5c * Ac");
};

// The answer reads cell, hand card, cell, hand card. So 3, 0, 23, 2 puts the joker and Ks at the
// ends of column 3, where Kd makes them three kings. With 23 banned the middle row gives the same
// hand, and with the joker locked Ks and Kc take its ends.
TEST_F(AutoPlay, TakesTheFirstOfTheHardestAttacksAmongFreeCellsAndCards) {
    EXPECT_EQ(placement(), (Pos{3, 0, 23, 2}));
    battle.banPoint = {23};
    EXPECT_EQ(placement(), (Pos{10, 0, 14, 2}));
    me->lockZizodIndexs = {0};
    EXPECT_EQ(placement(), (Pos{10, 2, 14, 3}));
    EXPECT_EQ(placement("1:x;11:2"), Pos{});
}

// Either way round, the diagonal holds a pair of twos. Only with the 3h on cell 0 does the top row
// become 3h 5h 8h Th Ah, a hand of type 5.
TEST_F(AutoPlay, TurnsTheCardsRoundForABorderLineThroughTheFirstCell) {
    me->pokers = cards("2c 3h . .");
    battle.tablePokers = cards(". 5h 8h Th Ah  . 2d 7c Jh .  . 4s 9h Kd .  . 8d Qs 6c .  . . . . .");
    EXPECT_EQ(placement(), (Pos{0, 1, 24, 0}));
}

TEST_F(AutoPlay, PrefersTheBestSkillAtHigherLevels) {
    me->aiLevel = BattleMemberDto::AILevel_Middle;
    EXPECT_EQ(placement(), (Pos{3, 0, 23, 2}));
    teach(*me->units[0], 3, 1);
    teach(*me->units[1], 1, 2);
    // The pair on the diagonal now beats the three kings, because its skill has priority 2 against
    // 1.
    EXPECT_EQ(placement(), (Pos{0, 0, 24, 1}));
}

TEST_F(AutoPlay, CastsTheMostUrgentSkillThatIsOfUse) {
    me->units[0]->activeSkill->logicId = 201;
    me->units[1]->activeSkill->aiPriority = 5;
    const auto caster = [&](int secondLogic) {
        me->units[1]->activeSkill->logicId = secondLogic;
        // No hero has the id "gone", so it has to be passed over. No choice at all reads as an
        // empty id.
        return BattleSkillAI::skillAI(battle, *me, {"my1", "gone", "my2"}).value_or(BattleSkillAI::Choice{}).heroId;
    };
    EXPECT_EQ(caster(203), "my2");
    EXPECT_EQ(caster(220), "my1");
    me->canChangeJoker = false;
    EXPECT_EQ(caster(203), "");
}

TEST_F(AutoPlay, NamesCardsAndHeroes) {
    teach(*me->units[1], 1)->cloneable = teach(*enemy->units[1], 1)->cloneable = true;
    const std::pair<int, std::optional<Params>> cases[] = {
        {202, Params{{"lockIndexs", "1;2"}}},
        {209, Params{{"banPetId", "anti2"}}},
        {210, std::nullopt},
        {211, Params{{"clonePetId", "my2"}}},
        {214, Params{{"handZizodIndex", "1"}}},
        {215, Params{{"tableZizodIndex", "6"}}},
        {216, Params{{"changeIndex", "2"}, {"changeType", "2"}}},
        {218, Params{{"myZizodIndexs", "1;2"}, {"antiZizodIndexs", "2;0"}}},
        {221, Params{{"lockIndexs", "2;0"}}},
        {222, std::nullopt},
    };
    for (const auto& [logic, expected] : cases) EXPECT_EQ(targets(logic), expected) << logic;

    me->lockZizodIndexs = {1};
    enemy->lockZizodIndexs = {2};
    // One end of each of the eight lines is banned: 0 and 4 for the diagonals, 1 to 3 for the
    // columns, 5, 10 and 15 for the rows. No pair of cards can be placed any more.
    battle.banPoint = {0, 1, 2, 3, 4, 5, 10, 15};
    for (const int logic : {207, 216, 218, 221}) EXPECT_FALSE(targets(logic)) << logic;
    EXPECT_EQ(targets(215), (Params{{"handZizodIndex", "2"}}));
    EXPECT_TRUE(targets(222));
}

TEST_F(AutoPlay, LooksAtBuffsAndCamps) {
    EXPECT_TRUE(targets(200));
    buff(*me, "0", SkillDto::BuffType_Buff, 200);
    buff(*me, "my2", SkillDto::BuffType_Debuff, 208);
    buff(*enemy, "0", SkillDto::BuffType_Buff, 201);
    // Logic 200 was of use before the buffs came, one of which carries that same logic on the
    // caster's side.
    EXPECT_FALSE(targets(200));
    EXPECT_FALSE(targets(205, 0));
    EXPECT_TRUE(targets(205, 1));
    EXPECT_TRUE(targets(206, 0));
    EXPECT_FALSE(targets(206, 1));
    EXPECT_TRUE(targets(208, 0, 2));
    EXPECT_FALSE(targets(208, 0, 3));
}

} // namespace
} // namespace zizod
