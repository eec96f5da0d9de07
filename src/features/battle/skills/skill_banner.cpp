/*
 * Shows a veil with one or two bands when an active skill is cast. Each append function puts two
 * entries on the scene's time line: one fills the banner, shows it and plays the sound, the next
 * disposes of it. The banner is made at once but stays empty until its entry runs, so heroes and
 * skills are looked up only then.
 */
#include "features/battle/skills/skill_banner.h"

#include "display/image.h"
#include "features/battle/scene/battle_scene.h"
#include "shell/assets.h"
#include "shell/sound_manager.h"
#include "ui/animation/animation_utils.h"
#include "ui/animation/combine_animation.h"
#include "ui/animation/frame_tween.h"
#include "ui/animation/rect_mask_tween.h"

namespace zizod {
namespace {

constexpr double figureScale = 0.6;

// Adds nothing unless the layer is a tween that moves a container, so a template without that
// layer just shows less.
void addTo(const Ref<DisplayObject>& layer, const Ref<DisplayObject>& part) {
    const auto moving = as<FrameTween>(layer);
    if (const auto holder = moving ? as<Container>(moving->tweenObject()) : nullptr) holder->add(part);
}

Ref<DisplayObject> stillFigure(int skeletonId) {
    const auto figure = make<SkeletalLoader>(0);
    figure->scale(figureScale);
    // Listening starts before the skeleton is asked for, so its completion can't be missed. The
    // figure is captured by plain reference, since a counted one would make it hold itself.
    figure->addEventListener(figure->scope(), "complete", [&shown = *figure] { shown.skeleton()->pause(); });
    figure->skeletonId(skeletonId);
    return figure;
}

/// A veil with bands on it, which goes when they have played.
class Banner : public Container {
public:
    explicit Banner(BattleScene& scene) : scene_(scene) {
        name("skillBanner");
        add(BattleSF::defaultMask(scene.stageRect()));
    }

    /// `lift` is the share of the band that lies above the middle of the stage.
    void addBand(const std::string& petId, const Ref<SkillResult>& named, double lift, bool mirrored = false) {
        const auto band = as<CombineAnimation>(AnimationUtils::getAnimation("Battle.ComposeSkillEffect", false));
        if (!band) return;
        const auto hero = scene_.getPetById(petId);
        if (const auto clip = as<RectMaskTween>(band->getAnimation("petEffect")); clip && hero)
            addTo(clip->masked(), stillFigure(hero->hero()->spine));
        // A band without a named result shows only its hero, as the partner's does in a combined
        // skill.
        if (const auto skill = named ? scene_.getStaticSkillBySkillId(named->skillId) : nullptr)
            addTo(band->getAnimation("nameCon"), make<Image>(Assets::getSkillName(skill->icon)));

        const Rect stage = scene_.stageRect();
        const auto ground = as<FrameTween>(band->getAnimation("bg"));
        const Rect size = ground ? ground->tweenObject()->ownBounds() : stage;
        // A low stage is wider than the scene.
        band->scale(stage.width / size.width);
        // The height is that after scaling. On a stage 600 high with a band of 200, a lift of 0.5
        // puts the top at 200, which centres it; 0 puts it at 300 and 1 at 100. A mirrored band
        // starts at the right edge, because its negative scale makes it grow to the left.
        band->place(mirrored ? stage.right() : stage.x,
                    stage.y + stage.height / 2 - size.height * band->scaleY() * lift);
        if (mirrored) band->scaleX(-band->scaleX());
        add(band);
        AnimationUtils::playAnimation(band);
    }

    /// The hero's own icon lies below the bands, so it is shown once more.
    void mark(const std::string& petId) {
        const auto hero = scene_.getPetById(petId);
        if (!hero) return;
        const auto marked = make<Container>();
        marked->place(hero->x(), hero->y());
        marked->add(make<BattlePetIconPanel>(hero->target(), hero->hero()));
        addEffect(marked, "Battle.ComposeSkillPetTip");
        add(marked);
    }

private:
    BattleScene& scene_;
};

// Both entries share the banner, so it lives until the second has run. The scene is held by
// reference and must outlive them.
void appendBanner(BattleScene& scene, const char* sound, std::function<void(Banner&)> fill) {
    const auto banner = make<Banner>(scene);
    // Filled only now, because its parts move from the moment they are built.
    scene.timerLine().addFunc(BattleSF::COMPOSE_SKILL_TIMER, [&scene, banner, sound, fill = std::move(fill)] {
        fill(*banner);
        scene.effectSprite->add(banner);
        SoundManager::addEffectMusic(sound);
    });
    scene.timerLine().addFunc(0, [banner] { banner->dispose(); });
}

} // namespace

void appendActiveSkillBanner(BattleScene& scene, const Ref<ActiveSkillResult>& result) {
    appendBanner(scene, SoundStaticFinal::ACTIVE_SKILL,
                 [result](Banner& banner) { banner.addBand(result->petId, result->skillResult, 0.5); });
}

void appendComposeSkillBanner(BattleScene& scene, const Ref<ActiveSkillResult>& result) {
    appendBanner(scene, SoundStaticFinal::GROUP_SKILL, [result](Banner& banner) {
        // With lifts of 0 and 1 the bands meet at the middle of the stage, the partner's below and
        // the caster's above. The marks are added last, to lie over both.
        banner.addBand(result->composeWith, {}, 0, true);
        banner.addBand(result->petId, result->skillResult, 1);
        banner.mark(result->petId);
        banner.mark(result->composeWith);
    });
}

} // namespace zizod
