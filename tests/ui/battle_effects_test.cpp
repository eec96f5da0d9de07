/*
 * Plays the effect templates of two layouts and checks what a battle needs from them: that they
 * end, draw cheaply and put cards and figures in the right place. The fixture loads the layouts
 * before a test starts; play() then builds an effect by name, puts it on the stage and starts it,
 * and holderIn() reaches the container that a frame tween moves.
 */
#include "platform/run_until.h"
#include "ui/animation/animation_utils.h"
#include "ui/animation/combine_animation.h"
#include "ui/animation/frame_tween.h"
#include "ui/animation/rect_mask_tween.h"
#include "ui/animation/skeletal_loader.h"
#include "ui/builder/common_uis.h"
#include "ui/builder/layout_bundle.h"
#include "ui/screen_fixture.h"

namespace zizod {
namespace {

/// What the battle relies on in the templates of its effect layouts.
struct BattleEffects : ScreenFixture {
    BattleEffects() {
        CommonUIs::load(scope, {"3001.ui", "3002.ui"});
        // A constructor can't use the ASSERT macros, as they return from the function.
        EXPECT_TRUE(runUntil([] { return CommonUIs::isReady("3002.ui"); }));
    }

    static Ref<CombineAnimation> play(const std::string& name, std::function<void()> complete = {}) {
        const auto effect = AnimationUtils::getAnimation(name, false);
        stage().add(effect);
        AnimationUtils::playAnimation(effect, false, std::move(complete));
        return as<CombineAnimation>(effect);
    }

    static Ref<Container> holderIn(const Ref<DisplayObject>& tween) {
        return as<Container>(as<FrameTween>(tween)->tweenObject());
    }
};

TEST_F(BattleEffects, AllAtOnceTakeAFewDrawCallsAndEachComesToAnEnd) {
    std::set<std::string> running;
    for (const char* layout : {"3001.ui", "3002.ui"})
        for (const auto& [name, root] : LayoutRegistry::get().document(layout)->templates) {
            // Templates that hold no animation would never report an end, so they are left out.
            if (!animationOf(AnimationUtils::getAnimation(name))) continue;
            running.insert(name);
            // The name is copied into the callback, which runs long after this pass of the loop.
            // It is inserted before play() so that even an immediate end would find it.
            play(name, [&running, ended = name] { running.erase(ended); });
        }
    // Guards against passing with few or no effects found.
    EXPECT_GT(running.size(), 200);

    pass(0.25);
    stage().capture();
    EXPECT_LE(stage().drawCalls(), 8);
    pass(2.5);
    // Comparing sets makes a failure print the names that never ended.
    EXPECT_EQ(running, std::set<std::string>());
}

TEST_F(BattleEffects, AChangedCardEndsWhereTheRealOneLies) {
    const auto effect = play("Skill.PlayBuff164");
    const auto before = holderIn(effect->getAnimation("zizod1")), after = holderIn(effect->getAnimation("zizod2"));
    // A point inside the holder must map to the same point of the stage, so the card is neither
    // moved nor scaled there.
    EXPECT_EQ(before->toStage({40, 40}), (Point{40, 40}));

    pass(1.1);
    EXPECT_FALSE(before->visible());
    EXPECT_EQ(after->toStage({40, 40}), (Point{40, 40}));
}

TEST_F(BattleEffects, TheSkillBannerShowsItsHeroWhole) {
    const auto pane = as<RectMaskTween>(play("Battle.ComposeSkillEffect")->getAnimation("petEffect"));
    const auto figure = make<SkeletalLoader>();
    figure->scale(0.6);
    figure->skeletonId(11001);
    holderIn(pane->masked())->add(figure);
    pass(0.75);

    const Rect clip = *as<Container>(pane->masked())->clipRect(), hero = holderIn(pane->masked())->bounds();
    // The figure must fill over 80 percent of the window's height without being cut off at the top
    // or left.
    EXPECT_GT(hero.height, clip.height * 0.8);
    EXPECT_GE(hero.y, clip.y);
    EXPECT_GE(hero.x, clip.x);
}

} // namespace
} // namespace zizod
