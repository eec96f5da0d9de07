/*
 * Prepares a server record for the scene and reads from it what the battle's outcome and its
 * assets need. The constructor chooses the record to start from, copies it, fills its gaps and
 * puts the player on the `myMember` side. describe() and preload() then work on `data` alone and
 * use both members without a null check, so they depend on that completion. The two gathering
 * helpers walk both sides, because either side's heroes may act in a round.
 */
#include "features/battle/scene/shown_battle.h"

#include "features/battle/scene/hand.h"
#include "features/battle/scene/table.h"
#include "messages/activity.h"
#include "shell/assets.h"
#include "shell/records/player_info.h"
#include "shell/records/rows.h"
#include "shell/sound_manager.h"

namespace zizod {
namespace {

// After this the member and its status object exist and `pokers` has exactly Hand::SLOTS entries,
// so a slot number can be used as an index. A longer list is cut, a shorter one is padded with
// default entries.
void complete(Ref<BattleMemberDto>& member) {
    if (!member) member = make<BattleMemberDto>();
    if (!member->skillStatusResult) member->skillStatusResult = make<SkillStatusResult>();
    member->pokers.resize(Hand::SLOTS);
}

std::vector<Ref<BattleMemberUnitDto>> heroesOf(const AbstractBattleDto& battle) {
    auto heroes = present(battle.myMember->units);
    for (const auto& hero : present(battle.antiMember->units)) heroes.push_back(hero);
    return heroes;
}

// Learned, active and extra skills are pushed unchecked; the one present() at the end covers all
// three sources.
std::vector<Ref<SkillDto>> skillsOf(const AbstractBattleDto& battle) {
    std::vector<Ref<SkillDto>> skills;
    for (const auto& hero : heroesOf(battle)) {
        for (const auto& learned : present(hero->skills)) skills.push_back(learned->skill);
        skills.push_back(hero->activeSkill);
    }
    for (const auto& member : {battle.myMember, battle.antiMember})
        skills.insert(skills.end(), member->extraSkills.begin(), member->extraSkills.end());
    return present(skills);
}

} // namespace

ShownBattle::ShownBattle(const Ref<AbstractBattleDto>& given) {
    const auto before = given->lastRoundBattle;
    // The earlier state is used only if it has the same record type as the given one. Otherwise
    // `replayed` stays unset, and the next line copies the given state itself.
    if (before && &before->recordType() == &given->recordType()) replayed = copyOf(given->lastRoundResult);
    data = copyOf(replayed ? before : given);
    data->tablePokers.resize(Table::CELLS);
    complete(data->myMember);
    complete(data->antiMember);

    const auto player = PlayerInfo::playerDto();
    // Only a Pvp2BattleDto is turned round. complete() has to come first, since `antiMember` is
    // read here without a check.
    swapped = as<Pvp2BattleDto>(data) && player && player->id == data->antiMember->id;
    if (swapped) std::swap(data->myMember, data->antiMember);
}

BattleResultData ShownBattle::describe() const {
    BattleResultData result{.battleMemberDto1 = data->myMember, .battleMemberDto2 = data->antiMember};
    if (const auto live = as<Pvp2BattleDto>(data)) {
        result.battleType = BattleType::realTime;
        result.battleTypeClassification = live->battleType;
    } else if (const auto served = as<PvpBattleDto>(data)) {
        result.battleType = BattleType::serverRun;
        result.battleTypeClassification = served->type;
        // Nested on purpose: a party battle counts as a served one and merely adds its id.
        if (const auto activity = as<PartyBattleDto>(data)) result.instanceId = activity->partyId;
    } else {
        // For whatever is neither live nor served, `battleType` keeps its default, and only a
        // PveBattleDto supplies an instance id.
        result.battleTypeClassification = -1;
        if (const auto stage = as<PveBattleDto>(data)) result.instanceId = stage->instanceId;
    }
    return result;
}

void ShownBattle::preload(Scope& owner, EffectPool& effects) const {
    using namespace BattleSF;
    using namespace SoundStaticFinal;
    for (const char* sound : {TWO_CARD_MOVE, FOUR_CARD_MOVE, COMMON_CARD_MOVE, COMMON_CARD_OUT, CARD_HOLD, DECK_CARD,
                              CARD_BACK, CARD_SET, CARD_JOKER, ROUND, ACTIVE_SKILL})
        SoundManager::preload(sound);
    // A stage sounds only where it has an effect.
    const auto prepare = [&effects](int effectId, std::initializer_list<std::pair<const char*, const char*>> stages) {
        // One id numbers both the effect and its sound, so each pair must name the same stage.
        for (const auto& [effect, sound] : stages)
            if (effects.timingOf(numbered(effect, effectId)).exists) SoundManager::preload(numbered(sound, effectId));
    };
    for (const auto& known : skillsOf(*data))
        prepare(known->resId,
                {{SKILL_ACTION, ACTION}, {SKILL_BULLET, BULLET}, {SKILL_HURT, HURT}, {SKILL_PLAY_BUFF, PLAYBUFF}});
    for (const auto& hero : heroesOf(*data)) {
        prepare(hero->attackType, {{ATTACK_ACTION, ACTION}, {ATTACK_BULLET, BULLET}, {ATTACK_HURT, HURT}});
        // A skill's banner shows its hero.
        if (hero->spine > 0) Assets::enqueueSkeletal(hero->spine);
    }
    // Comes last because it loads what the loop above has queued. The callback is empty: nothing
    // here waits for the end of the loading.
    Assets::load(owner, [] {});
}

} // namespace zizod
