/*
 * Runs one party of the battle by writing life, power, buffs and skill readiness into its member
 * of the scene's record and showing them on bars, figure and heroes. A new record enters through
 * `show`, which feeds the member's own values back through the setters. A hit enters through
 * `attackCallBack`, which sends damage to the opponent's `showHurt` and what comes back to this
 * side, both ending in `setHp`. Skill state is stored before it is shown, because the later steps
 * read it from the record.
 */
#include "features/battle/scene/battle_side.h"

#include "features/battle/playback/float_num_controller.h"
#include "features/battle/scene/battle_scene.h"
#include "shell/records/rows.h"
#include "shell/sound_manager.h"

#include <algorithm>
#include <cmath>

namespace zizod {
namespace {

/// The shares of life down to which the bar keeps its first and its second colour.
constexpr double healthy = 0.7, wounded = 0.3;
// A tweened change of life takes this long whatever its size, whereas the time of the power bar
// depends on the amount.
constexpr double myLifeSeconds = 0.5, antiLifeSeconds = 0.2;

} // namespace

// The lambda is generic, so the two panels need not share a type, just the names of their
// children. `Parts` is filled by position: the order here must follow its fields, or two of the
// same type would be swapped unnoticed.
BattleSide::Parts BattleSide::partsOf(BattleScene& scene, Who who) {
    const auto read = [](auto& panel, auto& tip) {
        return Parts{
            panel->spinePos,     panel->spineCentralPos, panel->petPos, panel->countDownPos, panel->chatBubblePos,
            panel->hpWarnEffect, panel->autoTip,         tip,           panel->hp,           panel->power,
            panel->hpTxt,        panel->powerTxt,        tip->nameTxt};
    };
    UI10011& ui = scene.ui();
    return who == Who::my ? read(ui.myParts, ui.mySkillTip) : read(ui.antiParts, ui.antiSkillTip);
}

// `parts_` must stay declared before the members that are built from it. The callback holds
// `this`, so a side has to stay where it was constructed.
BattleSide::BattleSide(BattleScene& scene, Who who)
    : scene_(scene), who_(who), parts_(partsOf(scene, who)), hand_(scene, who), heroes_(scene, who, parts_.petPos),
      life_(parts_.hp, parts_.hpTxt, std::ceil, [this](double share) { showLifeStyle(share); }),
      power_(parts_.power, parts_.powerTxt, std::floor), leader_(make<BattleHandPanel>(who)),
      attackControl_(make<AttackHandle>(scene, who)) {
    parts_.spinePos->add(leader_);
    // The leader hangs in `spinePos`, so the middle is converted to that container's coordinates.
    leader_->effectPos(parts_.spineCentralPos->matrixTo(parts_.spinePos.get()).apply(Point{}));
}

BattleSide& BattleSide::opponent() const { return scene_.side(otherThan(who_)); }

// Looked up at each call and not kept, so that the side follows when the scene takes another
// record.
BattleMemberDto& BattleSide::member() const {
    return *(who_ == Who::my ? scene_.data()->myMember : scene_.data()->antiMember);
}

Point BattleSide::skillPoint() const { return scene_.placeOf(*parts_.spineCentralPos); }

Point BattleSide::powerPos() const { return scene_.placeOf(*parts_.power); }

Point BattleSide::addHpPos() const { return scene_.placeOf(*parts_.hp); }

Point BattleSide::countDownPos() const { return scene_.placeOf(*parts_.countDownPos); }

Point BattleSide::chatBubblePos() const { return scene_.placeOf(*parts_.chatBubblePos); }

// The heroes come before the skill status, which is handed out to their icons. As `setHp` gets the
// life already in the record, `lastHp` equals the current life afterwards.
void BattleSide::show() {
    hand_.reset();
    attackControl_->clear();
    showSkillTip("");
    showAutoTip(false);
    leader_->skeletonId(figureId());
    heroes_.show(member().units);
    setHp(member().currentHp);
    setPower(member().power);
    refreshSkillStatus(member().skillStatusResult);
    setCanChangeJoker(member().canChangeJoker);
}

/// The enemy of a stage is its first hero, and so is any other who has no figure.
int BattleSide::figureId() const {
    // In a stage, an enemy with spine 7 whose first hero has 12 appears as 12, and as 7 if there
    // are no heroes. The player keeps his own even if it is 0.
    const bool ownFigure = who_ == Who::my || (scene_.battleType() != BattleType::stage && member().spine != 0);
    const auto heroes = present(member().units);
    return ownFigure || heroes.empty() ? member().spine : heroes.front()->spine;
}

void BattleSide::setHp(int life, bool tweened) {
    lastHp_ = std::exchange(member().currentHp, life);
    life_.show(life, member().maxHp, !tweened ? 0 : who_ == Who::my ? myLifeSeconds : antiLifeSeconds);
}

void BattleSide::showLifeStyle(double share) {
    // Both limits belong to the better colour: a share of exactly 0.3 is still "HpStyle1" and
    // raises no warning.
    life_.fill(share >= healthy ? "HpStyle0" : share >= wounded ? "HpStyle1" : "HpStyle2");
    const bool low = share < wounded;
    // Acts only when the state changes, so that a warning already playing isn't started again by
    // the next update.
    if (low != parts_.hpWarnEffect->visible())
        low ? showPlaying(parts_.hpWarnEffect) : hideStopped(parts_.hpWarnEffect);
}

void BattleSide::showHurt(int amount, Hurt how) {
    const int64_t before = member().currentHp;
    // Subtracts in 64 bits, so that extreme amounts can't overflow before the clamp. With life 30
    // and amount 50, floor 0 leaves 0 and shows "-50"; floor 1 leaves 1 and shows "-29".
    const int64_t left = std::clamp<int64_t>(before - amount, how.floor, INT32_MAX);
    setHp(int(left), true);
    if (how.shake) leader_->shake();

    // A killing blow is shown whole; one that may not kill shows what it took.
    const std::string text = "-" + std::to_string(std::abs(how.floor > 0 ? before - left : int64_t{amount}));
    // A critical hit ends here, so `bySkill` makes no difference to its number.
    if (how.crit) return FloatNumController::critFloatNum("#" + text, skillPoint(), scene_.numberSprite);
    const auto floatNum = how.bySkill ? FloatNumController::skillHurtFloatNum : FloatNumController::hurtFloatNum;
    floatNum(text, skillPoint(), scene_.numberSprite);
}

void BattleSide::showAddHpEffect(int amount, bool crit) {
    // The inner `max` keeps the upper bound from falling below 0, which `clamp` doesn't allow. The
    // number shows the whole amount: 30 added to 90 of 100 gives 100 and "+30".
    setHp(int(std::clamp<int64_t>(int64_t{member().currentHp} + amount, 0, std::max(member().maxHp, 0))));
    FloatNumController::addHpFloatNum((crit ? "#+" : "+") + std::to_string(amount), skillPoint(), scene_.numberSprite);
}

// A final damage of 0 is still shown; a negative one is not. Healing precedes the rebound, and the
// order matters: life 10, healed by 5 and hit back for 20, ends at 1, but would end at 6 the other
// way round. The floor of 1 keeps a rebound from killing.
void BattleSide::attackCallBack(const PetAttackResult& attack, bool skillAttack) {
    if (attack.finalAttackLife >= 0 && !skillAttack) opponent().showHurt(attack.finalAttackLife, {.crit = attack.crit});
    if (attack.selfIncreaseLife != 0) showAddHpEffect(attack.selfIncreaseLife);
    if (attack.selfReboundAttackLife != 0) showHurt(attack.selfReboundAttackLife, {.bySkill = skillAttack, .floor = 1});
}

void BattleSide::setPower(int power, bool tweened, bool floating) {
    // The exchange stores the new power and yields the old one for the difference. Going from 20
    // to 50 of 200 takes 0.15 seconds; without a positive maximum there is no tween and no
    // division.
    const int64_t change = int64_t{power} - std::exchange(member().power, power);
    const int full = member().maxPower;
    // A whole bar takes a second.
    power_.show(power, full, tweened && full > 0 ? std::min(1.0, std::abs(double(change)) / full) : 0);
    if (!floating || change <= 0) return;
    FloatNumController::addPowerFloatNum("+" + std::to_string(change), powerPos(), scene_.numberSprite);
    if (who_ == Who::my) SoundManager::addEffectMusic(SoundStaticFinal::CARD_JOKER);
}

void BattleSide::setCanChangeJoker(bool allowed) {
    // Stored first, because the refresh below reads it back from the member for each icon.
    member().canChangeJoker = allowed;
    power_.fill(allowed ? "PowerStyle0" : "PowerStyle1");
    refreshPetsValidActiveSkill(member().skillStatusResult->validActiveSkills);
}

void BattleSide::refreshSkillStatus(const Ref<SkillStatusResult>& status) {
    if (!status) return;
    // Must come first: both calls below write into the status that the member holds.
    member().skillStatusResult = status;
    refreshBuffs(status->myBuffs);
    refreshPetsValidActiveSkill(status->validActiveSkills);
}

void BattleSide::refreshBuffs(const Many<Ref<SkillBuffDto>>& buffs) {
    // `getSkillBuffsByPetId` reads this list, so it has to be replaced before leader and heroes
    // ask for their share.
    member().skillStatusResult->myBuffs = buffs;
    leader_->skillBuffs(getSkillBuffsByPetId(LEADER_ID));
    showBuffMarks(parts_.spineCentralPos, BattleSF::HAND_BUFF, leader_->skillBuffs(), true);
    for (const auto& icon : heroes_.icons()) icon->skillBuffs(getSkillBuffsByPetId(icon->hero()->uniqueId));
}

void BattleSide::refreshPetsValidActiveSkill(const Many<std::string>& petIds) {
    member().skillStatusResult->validActiveSkills = petIds;
    for (const auto& icon : heroes_.icons()) {
        icon->canActiveSkill(member().canChangeJoker);
        // Being in the list isn't enough: while active skills are closed to the player, no hero is
        // marked ready, on either side.
        icon->validActiveSkill(scene_.openActiveSkill() && std::ranges::count(petIds, icon->hero()->uniqueId) > 0);
    }
}

SkillBuffs BattleSide::getSkillBuffsByPetId(const std::string& petId) const {
    SkillBuffs found;
    for (const auto& buff : present(member().skillStatusResult->myBuffs)) {
        const auto skill = scene_.getStaticSkillBySkillId(buff->skillId);
        // A global buff on a hero is found twice, under that hero's id and under the leader's.
        if (skill && (buff->petId == petId || (petId == LEADER_ID && skill->globalBuff)))
            found.push_back({buff, skill});
    }
    return found;
}

void BattleSide::showSkillTip(const std::string& name) {
    parts_.skillTip->visible(!name.empty());
    // Set for an empty name too, so that no old name remains in the hidden sign.
    parts_.skillNameTxt->text(name);
}

} // namespace zizod
