#include "features/battle/skills/skill_use.h"

#include "display/touch.h"
#include "features/battle/data/battle_events.h"
#include "features/battle/scene/battle_scene.h"
#include "shell/gettext.h"
#include "shell/on.h"

#include <algorithm>

namespace zizod {
namespace {

constexpr double roomForGlow = 5;

} // namespace

void SkillUse::begin(const BattleMemberUnitDto& hero) {
    if (!hero.activeSkill || step_ != Step::none) return;
    casterId_ = hero.uniqueId;
    rule_ = pickRuleOf(hero.activeSkill->logicId);
    enter(Step::picking);
    on(use_, BattleEvents::ROUND_START, [this] { finish(); });
    scene_.addEventListener(use_, BattleScene::CLEARING, [this] { finish(); });
    if (!rule_) return send({});
    showChoice();
    touches_ = scene_.addEventListener(use_, "touch", [this, pressed = false](TouchEvent& touch) mutable {
        // The tap on the caster may still be on its way up, and is no choice.
        if (touch.phase == Phase::began) pressed = true;
        if (touch.phase == Phase::ended && std::exchange(pressed, false) && !touch.cancelled) tapped(touch.object());
    });
}

void SkillUse::enter(Step step) {
    step_ = step;
    scene_.dispatchEventWith(BattleSkillHandle::USE_CHANGED);
}

void SkillUse::showChoice() {
    Table& table = scene_.table();
    // Above the table, in its band and below it.
    std::vector<std::optional<Rect>> holes(3);
    for (const CardKind row : rule_->rows) {
        if (row == CardKind::table)
            holes[1] = table.innerArea();
        else
            holes[row == CardKind::my ? 2 : 0] = scene_.row(row).area();
    }
    for (const Who who : rule_->heroes) holes[who == Who::my ? 2 : 0] = scene_.side(who).heroes().area();
    for (auto& hole : holes)
        if (hole) hole = hole->grown(roomForGlow, roomForGlow);
    coverEnemyHand(false);
    mask_ = scene_.masks().showMask({table.bandAbove(), table.band(), table.bandBelow()}, holes);
    scene_.showActiveSkillDes(gettext(rule_->prompt));
    mark(HandleStyle::pickable);
}

void SkillUse::mark(HandleStyle style) {
    for (const CardKind row : rule_->rows) scene_.row(row).showZizodEffectId(style);
    for (const Who who : rule_->heroes) scene_.side(who).heroes().showPetEffectId(style);
}

/// In a real-time battle a veil lies on the hand of the side that waits, and would take the touches.
void SkillUse::coverEnemyHand(bool covered) {
    if (scene_.battleType() == BattleType::realTime && std::ranges::count(rule_->rows, CardKind::anti) > 0)
        scene_.anti().hand().showHandBans(covered);
}

void SkillUse::tapped(const Ref<DisplayObject>& target) {
    if (target == mask_) return finish();
    const auto card = as<ZizodPanel>(target);
    if (card && card->handleEffectId() != HandleStyle::none) {
        if (const auto params = rule_->onCard(picked_, card)) send(*params);
        return;
    }
    const auto icon = as<BattlePetIconPanel>(target);
    if (!icon || icon->handleEffectId() == HandleStyle::none || icon->hero()->uniqueId == casterId_) return;
    icon->handleEffectId(HandleStyle::picked);
    send({{rule_->heroKey, icon->hero()->uniqueId}});
}

void SkillUse::send(const TextMap& params) {
    touches_.cancel();
    enter(Step::asked);
    scene_.battleHandle()->activeSkill(casterId_, params, Callback<>(use_, [this] { finish(); }));
}

void SkillUse::finish() {
    use_.renew();
    if (rule_) {
        scene_.masks().clearMask(std::exchange(mask_, nullptr));
        scene_.showActiveSkillDes();
        mark(HandleStyle::none);
        coverEnemyHand(true);
    }
    picked_.clear();
    enter(Step::none);
}

} // namespace zizod
