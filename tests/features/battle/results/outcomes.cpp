/*
 * Makes the results of battles as plain data, without fighting them, and shows them over an empty
 * battle. side and loot supply teams and items, wonStage and wonTeamBattle put them into reward
 * records, of wraps such a record into a result, and endBattle opens it. Heroes, items and levels
 * are read from the signed-in player and the loaded game data, so both must be there before a
 * call.
 */
#include "features/battle/results/outcomes.h"

#include "features/battle/results/battle_result_manager.h"
#include "shell/records/game_info.h"
#include "shell/records/player_info.h"
#include "ui/scenes.h"

namespace zizod::outcomes {
namespace {

/// Stands for the battle below the result.
struct EmptyBattle : WindowBase {
    EmptyBattle() : WindowBase({}) {}
    void build() override {}
};

Ref<PackUnitDto> stackOf(const Ref<ZizodItemDto>& item, int count) {
    return with<ZizodPackItemDto>([&](auto& stack) {
        stack.item = item;
        stack.staticId = item->id;
        stack.count = count;
    });
}

Ref<BattleMemberUnitDto> unitOf(const PetDto& hero) {
    return with<BattleMemberUnitDto>([&](auto& unit) {
        unit.name = hero.name;
        unit.icon = hero.icon;
        unit.grade = hero.grade;
        unit.quality = 3;
        unit.attack = hero.attack;
        unit.hp = hero.hp;
        unit.armor = hero.armor;
        unit.backHp = hero.backHp;
        unit.skills = hero.skills;
        unit.activeSkill = hero.activeSkill;
        unit.passiveSkillType = hero.passiveSkillType;
    });
}

} // namespace

// Two sides differ in nothing but their names. The unit records are new at each call, so a test
// may change one side without touching the other.
Ref<BattleMemberDto> side(const std::string& name) {
    return with<BattleMemberDto>([&](auto& member) {
        member.name = name;
        member.grade = 32;
        member.capability = 26480;
        member.icon = member.spine = 10002;
        for (const auto& hero : PetTeamData::defaultHeroes()) member.units.push_back(unitOf(*hero));
    });
}

Ref<PetOrItemDto> loot(int count) {
    const auto bundle = make<PetOrItemDto>();
    // The loop runs on after the count is reached but adds nothing more; with too few items the
    // bundle stays smaller. Experience is left out, as wonStage adds it itself.
    for (const auto& [id, item] : GameInfo::instance().fre_used_items)
        if (id != ZizodItemDto::VirtualItem_Exp && int(bundle->addPackUnit.size()) < count)
            bundle->addPackUnit.push_back(stackOf(item, id == GameInfo::MONEY_ID ? 1500 : 2));
    return bundle;
}

BattleResultData wonStage(const std::string& stars) {
    const auto reward = make<PveRewardResult>();
    reward->star = stars;
    reward->petOrItemDto = loot(3);
    // The fourth stack, 60 experience, is there to show that experience counts as a reward but
    // gets no icon.
    reward->petOrItemDto->addPackUnit.push_back(
        stackOf(with<ZizodItemDto>([](auto& item) { item.id = ZizodItemDto::VirtualItem_Exp; }), 60));
    // The player's own level stays the same and his bar moves from 10 to half its maximum. A test
    // that wants a new level overwrites both grades.
    reward->beforeGrade = reward->afterGrade = PlayerInfo::level();
    reward->beforeMaxExp = PlayerInfo::playerDto()->maxExp;
    reward->beforeExp = 10;
    reward->afterExp = reward->beforeMaxExp / 2;
    for (const auto& hero : PetTeamData::defaultHeroes())
        reward->petReward.push_back(with<PetRewardResult>([&](auto& gain) {
            gain.uniqueId = hero->uniqueId;
            gain.beforeGrade = hero->grade;
            // The record is filled before it is pushed, so the size is the index of the hero at
            // hand: 0 for the first, 1 for the second, who gains the level.
            gain.afterGrade = hero->grade + (reward->petReward.size() == 1);
            gain.beforeMaxExp = gain.afterMaxExp = 300;
            gain.beforeExp = 80;
            gain.addExp = 120;
            gain.afterExp = 200;
        }));
    BattleResultData result = of(BattleType::stage, -1, true, reward);
    // Set afterwards, because of leaves the instance at 0.
    result.instanceId = 9001;
    return result;
}

BattleResultData wonTeamBattle() {
    const auto reward = make<PveTeamBattleRewardResult>();
    reward->petOrItemDto = loot(3);
    reward->battleResultTradeUse.push_back(stackOf(GameInfo::instance().fre_used_items.row(GameInfo::POINT_ID), 50));
    return of(BattleType::serverRun, PvpBattleDto::PvpBattleType_TeamBattle, true, reward);
}

BattleResultData of(BattleType type, int kind, bool won, Ref<RewardResult> reward) {
    // The values are matched by position, so they must follow the order of the fields in
    // BattleResultData.
    return {type, kind, 0, won, std::move(reward), side("星辰法师"), side("暗影领主")};
}

void endBattle(const BattleResultData& result) {
    const auto battle = make<EmptyBattle>();
    battle->load({});
    // The battle must be the current scene before the result opens, so that leaving the result has
    // a battle to lead out of.
    Scenes::changeSceneByInstance(battle, Scenes::BATTLE);
    BattleResultManager::openResult(result);
}

} // namespace zizod::outcomes
