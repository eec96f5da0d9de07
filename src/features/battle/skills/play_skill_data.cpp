/*
 * Plays the effects of one skill result and sees to it that the steps waiting for them are not
 * lost. A step goes into a list through `owe`, and whichever comes first, the effect's end or
 * `settle`, runs it. When no effect can be shown, the step runs at once, so callers need not tell
 * the cases apart.
 */
#include "features/battle/skills/play_skill_data.h"

#include "features/battle/scene/battle_scene.h"
#include "shell/sound_manager.h"
#include "ui/animation/animation_utils.h"
#include "ui/animation/image_sequence.h"

namespace zizod {

using namespace BattleSF;

PlaySkillData::PlaySkillData(BattleScene& scene, Ref<ActiveSkillResult> result, Who activePart)
    : scene(scene), activeSkillResult(std::move(result)), activePart(activePart) {
    if (!activeSkillResult->skillResult) return;
    const int skillId = activeSkillResult->skillResult->skillId;
    if (const auto skill = scene.getStaticSkillBySkillId(skillId))
        resId_ = skill->resId;
    else
        scene.outOfStep(numbered("no skill ", skillId));
}

BattleSide& PlaySkillData::own() const { return scene.side(activePart); }

BattleSide& PlaySkillData::other() const { return own().opponent(); }

PlaySkillData::Done PlaySkillData::owe(Done step) {
    owed_.push_back(std::move(step));
    // The index stays good when the list grows. The closure keeps this record alive for as long as
    // the animation holds it.
    return [self = Ref(this), index = owed_.size() - 1] { self->pay(index); };
}

void PlaySkillData::pay(size_t index) {
    // The slot is emptied before the step runs, so a later call finds nothing to do.
    if (const Done step = std::exchange(owed_[index], nullptr)) step();
}

void PlaySkillData::settle() {
    // Set first, so that a step which asks for an effect now gets its end run at once.
    settled_ = true;
    // A step may owe further ones.
    for (size_t index = 0; index < owed_.size(); ++index) pay(index);
}

Ref<DisplayObject> PlaySkillData::playSkill(const char* family, Point at, Done end) {
    const auto effect = settled_ ? nullptr : AnimationUtils::getAnimation(numbered(family, resId_), false);
    if (!animationOf(effect)) {
        if (end) end();
        return {};
    }
    if (as<ImageSequence>(effect)) effect->alignPivot();
    effect->place(at.x, at.y);
    scene.effectSprite->add(effect);
    AnimationUtils::playEndDisposeAnimation(effect, owe(std::move(end)));
    return effect;
}

Ref<DisplayObject> PlaySkillData::playBuff(Point at, Done end) {
    const auto effect = playSkill(SKILL_PLAY_BUFF, at, std::move(end));
    if (effect && !std::exchange(sounded_, true))
        SoundManager::addEffectMusic(numbered(SoundStaticFinal::PLAYBUFF, resId_));
    return effect;
}

void PlaySkillData::playBuffs(const std::vector<Point>& places, Done end) {
    // The first effect takes `end` and leaves it null for the others. With no places it is still
    // set after the loop and runs there.
    for (const Point at : places) playBuff(at, std::exchange(end, nullptr));
    if (end) end();
}

} // namespace zizod
