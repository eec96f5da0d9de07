/*
 * Compares the life shown for both leaders with the figures that came with an attack, and takes
 * over the latter where they differ. For a difference, report() gathers the state and the attack,
 * with describe() adding the skill's part, and sendMsg() delivers the text. The check has to run
 * after the hit was applied, or an ordinary hit would count as an error.
 */
#include "features/battle/playback/hp_checker.h"

#include "features/battle/scene/battle_scene.h"
#include "game/link/error_report.h"
#include "messages/skill_result.h"
#include "platform/loop.h"
#include "shell/params.h"

namespace zizod {
namespace {

std::string line(const std::string& label, int value) { return label + std::to_string(value) + "\n"; }

std::string heading(const SkillResult& skill, const std::string& part) {
    return "skillId" + part + ": " + std::to_string(skill.skillId) + " --> [object " + std::string(skill.className()) +
           "]\n";
}

/// Those figures about life that its class has.
std::string figuresOf(const Ref<SkillResult>& skill, const std::string& part) {
    std::string text;
    // The member pointer carries the class along with the field, so the cast and the read agree. A
    // skill of another class adds no line.
    const auto add = [&]<class Kind>(const char* field, int32_t Kind::*value) {
        if (const auto found = as<Kind>(skill)) text += line(field + part + ": ", *found.*value);
    };
    add("attackHp", &AttackSkillResult::attackHp);
    add("attackHp", &SkillResult_102_2::attackHp);
    add("attackHp", &SkillResult_110_2::attackHp);
    add("currentHp", &HpSkillResult::currentHp);
    add("selfIncreaseLife", &SkillResult_117::selfIncreaseLife);
    return text;
}

std::string describe(const Ref<SkillResult>& skill) {
    std::string text = heading(*skill, "") + figuresOf(skill, "");
    // This class holds two further skills. Their figures follow with 1 and 2 after the labels, and
    // the second is listed only if it was triggered.
    const auto combined = as<SkillResult_116>(skill);
    if (!combined) return text;
    if (const auto first = combined->attackSkillResult)
        text += heading(*first, "1") + line("attackHp:", first->attackHp) + figuresOf(first, "1");
    if (const auto second = combined->secondSkillResult; second && combined->triggerSecond)
        text += heading(*second, "2") + figuresOf(second, "2");
    return text;
}

std::string report(BattleScene& scene, const std::string& difference, const PetAttackResult& attack, Who attacker) {
    std::string text = std::string("attack target: ") + (attacker == Who::my ? "my" : "anti");
    text += " --> HP Error: " + difference + "\n";
    text += "lastMyHp: " + std::to_string(scene.my().lastHp()) + line(" <--> lastAntiHp: ", scene.anti().lastHp());
    text += "petId: " + attack.petId + "\n" + line("finalAttackLife: ", attack.finalAttackLife);
    // Zero means that nothing was thrown back or healed, so the line is left out, as with the next
    // one.
    if (attack.selfReboundAttackLife != 0) text += line("selfReboundAttackLife: ", attack.selfReboundAttackLife);
    if (attack.selfIncreaseLife != 0) text += line("selfIncreaseLife: ", attack.selfIncreaseLife);
    if (attack.skillResult && attack.skillResult->skillResult) text += describe(attack.skillResult->skillResult);
    return text;
}

void sendMsg(const std::string& text) {
    // The text goes to the server except in debug mode on a PC, where the loop reports it as an
    // exception.
    if (!Params::isDebug() || !Params::isPC()) return tellServer(text);
    Loop::get().report(std::make_exception_ptr(std::runtime_error(text)));
}

} // namespace

void hpChecker(BattleScene& scene, const PetAttackResult& attack, Who attacker) {
    // The server names the sides in its own order.
    const bool swapped = scene.isReversal();
    for (const Who who : {Who::anti, Who::my}) {
        BattleSide& side = scene.side(who);
        // The comparison picks the figure for either side: unswapped, my side reads myHp and the
        // other antiHp; swapped, (my) true != true is false and gives antiHp, and (anti) false !=
        // true gives myHp.
        const int shown = side.member().currentHp, right = (who == Who::my) != swapped ? attack.myHp : attack.antiHp;
        if (shown == right) continue;
        // Reported before setHp(), so that the text describes the state in which the difference
        // was found.
        sendMsg(report(scene, std::to_string(shown) + "!=" + std::to_string(right), attack, attacker));
        side.setHp(right, swapped);
    }
}

} // namespace zizod
