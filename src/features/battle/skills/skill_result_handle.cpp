/*
 * Tells for each class of skill result where it aims, how the hero acts and which steps show it. A
 * table maps the class to a handle, and `skillResultHandleOf` looks it up by the result's own
 * type. The steps read the result through `record`, which casts without a check, so a handle may
 * only be listed for classes that its steps can read. Whatever step stands as `playBuff` must lead
 * to `refreshResult`, even if it shows nothing.
 */
#include "features/battle/skills/skill_result_handle.h"

#include "controls/parts.h"
#include "features/battle/scene/battle_scene.h"
#include "features/battle/skills/card_results.h"
#include "messages/skill_result.h"

#include <algorithm>
#include <typeindex>

namespace zizod {
namespace {

using Play = PlaySkillData;
using Icon = Ref<BattlePetIconPanel>;

Point placeOf(const Icon& icon) { return {icon->x(), icon->y()}; }

// Aims.

Point ownLeader(const Play& play) { return play.own().skillPoint(); }

Point ownHand(const Play& play) { return middleOf(play.own().hand().area()); }

Point otherHeroes(const Play& play) { return middleOf(play.other().heroes().area()); }

Point tableCentre(const Play& play) { return middleOf(play.scene.table().area()); }

// The test on `targetType` is the same as in `cleanse`, so that the aim and the buff effects
// agree; change them together.
Point cleansed(const Play& play) {
    return play.record<SkillResult_205>().targetType == 0 ? ownLeader(play) : middleOf(play.own().heroes().area());
}

// Goes with `dispel`, which tests the same field.
Point dispelled(const Play& play) {
    return play.record<SkillResult_206>().targetType == 0 ? play.other().skillPoint() : otherHeroes(play);
}

Point sealedHero(const Play& play) {
    const Icon hero = play.scene.getPetById(play.record<SkillResult_209>().petId);
    // Takes the hero's place in its row rather than where its icon is just now. If the hero isn't
    // found, the middle of the other side's heroes serves.
    return hero ? play.scene.side(hero->target()).heroes().restingPlace(*hero) : otherHeroes(play);
}

// Hits.

void damage(Play& play) {
    const auto& hit = play.record<AttackSkillResult>();
    play.other().showHurt(hit.attackHp, {.bySkill = true, .crit = hit.crit});
}

// The record is read as two classes, so it must be an `AttackSkillResult` as well as a
// `SkillResult_117`. The gain shares the crit of the hit.
void drain(Play& play) {
    damage(play);
    const auto& hit = play.record<SkillResult_117>();
    play.own().showAddHpEffect(hit.selfIncreaseLife, hit.crit);
}

// Here the caster's own side is hurt, which is why its handle aims at the own leader.
void burn(Play& play) { play.own().showHurt(play.record<SkillResult_102_2>().attackHp, {.bySkill = true}); }

void thorns(Play& play) {
    const auto& hit = play.record<SkillResult_110_2>();
    play.own().showHurt(hit.attackHp, {.bySkill = true, .floor = 1, .crit = hit.crit});
}

void heal(Play& play) {
    const auto& healed = play.record<HpSkillResult>();
    // The record holds the life after the healing, so the gain is the difference to what the
    // member has now: 700 against 500 shows 200. The member's life must still be the old one here.
    // The difference is taken in 64 bits, because that of two ints may not fit into one, and is
    // then clamped.
    const int64_t gain = int64_t{healed.currentHp} - play.own().member().currentHp;
    play.own().showAddHpEffect(int(std::clamp<int64_t>(gain, INT32_MIN, INT32_MAX)), healed.crit);
}

// Buff effects.

void noBuff(Play& play) { play.refreshResult(); }

// Ids that name nobody in the battle are passed over. If none is left, `playBuffs` calls
// `refreshResult` at once, so the result is completed all the same.
void buffOn(Play& play, const std::vector<std::string>& petIds) {
    std::vector<Point> places;
    for (const auto& petId : petIds)
        if (const Icon hero = play.scene.getPetById(petId)) places.push_back(placeOf(hero));
    play.playBuffs(places, play.refreshResult);
}

void buffOnCaster(Play& play) { buffOn(play, {play.activeSkillResult->petId}); }

void buffOnWearers(Play& play) { buffOn(play, play.record<SkillResult_110_1>().petIds); }

template<class Kind> void buffOnNamedOrAll(Play& play) {
    Many<std::string> petIds = play.record<Kind>().petIds;
    // A missing list stands for all heroes of the caster's side.
    if (petIds.missing())
        for (const Icon& hero : play.own().heroes().icons()) petIds.push_back(hero->hero()->uniqueId);
    buffOn(play, petIds);
}

/// One effect for each buff of that type that a hero still shows.
void wipeHeroes(Play& play, BattleSide& side, int buffType) {
    // A hero with two such buffs gets two effects at the same place. The icons are read before
    // `refreshResult` runs, while they still show the old buffs.
    std::vector<Point> places;
    for (const Icon& hero : side.heroes().icons())
        for (const auto& buff : hero->skillBuffs())
            if (buff.skillDto->buffType == buffType) places.push_back(placeOf(hero));
    play.playBuffs(places, play.refreshResult);
}

void cleanse(Play& play) {
    // With type 0 there is one effect at the aimed point; otherwise one for each debuff on the own
    // heroes.
    if (play.record<SkillResult_205>().targetType == 0) return SkillResultHandle::buffAtPoint(play);
    wipeHeroes(play, play.own(), SkillDto::BuffType_Debuff);
}

void dispel(Play& play) {
    // Unlike `cleanse`, type 0 shows no effect here and only completes the result.
    if (play.record<SkillResult_206>().targetType == 0) return noBuff(play);
    wipeHeroes(play, play.other(), SkillDto::BuffType_Buff);
}

struct Handles : std::map<std::type_index, SkillResultHandle> {
    // `emplace` keeps what is there, so if a class were listed twice, the first handle would stay.
    template<class... Kinds> void add(SkillResultHandle handle) { (emplace(typeid(Kinds), handle), ...); }

    // What a handle leaves out keeps its default: aimed at the other leader, standard form, buff
    // effect at the aimed point. An empty `{}` is therefore a whole handle.
    Handles() {
        using enum SkillResultHandle::Form;
        using namespace CardResults;

        // Life.
        add<SkillResult_100, SkillResult_112_3, SkillResult_119>({.showSkillResult = damage});
        add<SkillResult_113>({.showSkillResult = damage, .playBuff = buffOnCaster});
        add<SkillResult_117>({.showSkillResult = drain});
        add<SkillResult_102_2>({.aim = ownLeader, .form = second, .showSkillResult = burn});
        // `noBuff` rather than null, since `refreshResult` must still follow.
        add<SkillResult_110_2>({.aim = ownLeader, .form = attack, .showSkillResult = thorns, .playBuff = noBuff});
        add<SkillResult_101, SkillResult_111, SkillResult_118_1, SkillResult_118_2>(
            {.aim = ownLeader, .showSkillResult = heal});
        add<SkillResult_115_2>({.aim = ownLeader, .form = second, .showSkillResult = heal});

        // Buffs on a leader.
        add<SkillResult_102_1, SkillResult_103, SkillResult_105_1, SkillResult_114_1, SkillResult_114_3,
            SkillResult_115_1, SkillResult_120>({});
        add<SkillResult_105, SkillResult_106, SkillResult_107, SkillResult_108, SkillResult_109, SkillResult_200,
            SkillResult_201, SkillResult_203, SkillResult_204, SkillResult_212>({.aim = ownLeader});
        add<SkillResult_112_2, SkillResult_114_2, SkillResult_201_1, SkillResult_203_1>({.form = nothing});

        // Buffs on heroes.
        add<SkillResult_112_1>({.aim = nullptr, .playBuff = buffOnCaster});
        add<SkillResult_210, SkillResult_211>({.playBuff = buffOnCaster});
        add<SkillResult_104>({.playBuff = buffOnNamedOrAll<SkillResult_104>});
        add<SkillResult_110_1>({.playBuff = buffOnWearers});
        add<SkillResult_205>({.aim = cleansed, .playBuff = cleanse});
        add<SkillResult_206>({.aim = dispelled, .playBuff = dispel});
        add<SkillResult_208>({.aim = otherHeroes, .playBuff = buffOnNamedOrAll<SkillResult_208>});
        add<SkillResult_209>({.aim = sealedHero});

        // Cards.
        add<SkillResult_213>({.aim = tableCentre, .showSkillResult = redealCentre, .rest = REDEAL_SECONDS});
        // These card steps take the place of the buff step, so they have to complete the result
        // themselves. `trade` below belongs to the hit instead, and the default buff step
        // completes it.
        add<SkillResult_214>({.playBuff = makeHandJoker});
        add<SkillResult_215>({.playBuff = makeAnyJoker});
        add<SkillResult_216>({.playBuff = redealCard});
        add<SkillResult_217>({.playBuff = swapHands});
        add<SkillResult_218>({.showSkillResult = trade});
        add<SkillResult_220>({.playBuff = exchange});

        // Locked and hidden hands.
        add<SkillResult_202>({.aim = ownLeader, .actionedShow = sacrifice});
        // The cards are sacrificed during the cast and the healing shows at the hit; the default
        // buff step then completes the result.
        add<SkillResult_207>({.aim = ownLeader, .actionedShow = sacrifice, .showSkillResult = heal});
        add<SkillResult_221>({.actionedShow = lockOtherHand, .playBuff = noBuff});
        add<SkillResult_222>({.aim = ownHand, .playBuff = breakLocks});
        // No action is seen, but the hand must still be unlocked, and the default buff step stays
        // in place to complete the result.
        add<SkillResult_202_1, SkillResult_221_1>({.form = nothing, .showSkillResult = unlock});
        add<SkillResult_219>({.aim = ownHand, .playBuff = hide});
        add<SkillResult_219_1>({.form = nothing, .showSkillResult = reveal});
    }
};

} // namespace

Point SkillResultHandle::otherLeader(const PlaySkillData& play) { return play.other().skillPoint(); }

void SkillResultHandle::buffAtPoint(PlaySkillData& play) {
    // Without a point there is nowhere to show the effect, yet the result must be completed.
    if (!play.point) return noBuff(play);
    play.playBuff(*play.point, play.refreshResult);
}

// The table is built at the first call and kept, so the pointer stays valid. Only the exact class
// is found: a class derived from a listed one needs its own entry.
const SkillResultHandle* skillResultHandleOf(const SkillResult& result) {
    static const Handles handles;
    const auto found = handles.find(typeid(result));
    return found == handles.end() ? nullptr : &found->second;
}

} // namespace zizod
