/*
 * Builds a number from glyphs, puts it into the object that a style's animation moves, and plays
 * that animation once, after which it is disposed of. The functions for hurt, skill, critical,
 * healing and power numbers pick a style and a set of glyphs and hand on to showFloatNum(), which
 * gets the strip of glyphs from getImageMap().
 */
#include "features/battle/playback/float_num_controller.h"

#include "display/stage.h"
#include "shell/layers.h"
#include "ui/animation/animation_utils.h"
#include "ui/animation/frame_tween.h"

#include <algorithm>

namespace zizod::FloatNumController {
namespace {

/// How far the styles let a number swell. It keeps to the screen even then.
constexpr double swell = 1.5;

// Signs are stored under words and other characters under themselves: with "Battle.RedNum.", '-'
// leads to "Battle.RedNum.Subtract" and '7' to "Battle.RedNum.7".
std::string glyphName(char character) {
    switch (character) {
    case '+': return "Add";
    case '-': return "Subtract";
    case 'x': return "Multiply";
    case '#': return "Crit";
    default: return {character};
    }
}

} // namespace

void showFloatNum(const std::string& text, const std::string& style, const std::string& glyphs, Point at,
                  const Ref<Container>& parent) {
    const auto motion = as<FrameTween>(AnimationUtils::getAnimation(style, false));
    const auto moved = motion ? as<Container>(motion->tweenObject()) : nullptr;
    // The number needs a container to ride in, so a style that moves anything else shows nothing,
    // just like a missing one.
    if (!moved) return;
    const auto number = getImageMap(text, glyphs);
    number->alignPivot();
    moved->add(number);
    // The leaders stand near the edges.
    const double screen = Layers::SCENE_DESIGN_WIDTH, reach = std::min(number->width() * swell, screen) / 2;
    // On a screen 600 wide, a number 100 wide has a reach of 75, so one asked for at x = 20 stands
    // at 75. Limiting the reach to half the screen keeps the lower bound from passing the upper,
    // which std::clamp doesn't allow.
    motion->place(std::clamp(at.x, reach, screen - reach), at.y);
    motion->name(text);
    (parent ? parent : Ref<Container>(&Stage::get()))->add(motion);
    AnimationUtils::playEndDisposeAnimation(motion);
}

void hurtFloatNum(const std::string& text, Point at, const Ref<Container>& parent) {
    showFloatNum(text, DAMAGE_STYLE, RED_NUM, at, parent);
}

void skillHurtFloatNum(const std::string& text, Point at, const Ref<Container>& parent) {
    showFloatNum(text, DAMAGE_STYLE, YELLOW_NUM, at, parent);
}

void critFloatNum(const std::string& text, Point at, const Ref<Container>& parent) {
    showFloatNum(text, DAMAGE_STYLE, CRED_NUM, at, parent);
}

void addHpFloatNum(const std::string& text, Point at, const Ref<Container>& parent) {
    showFloatNum(text, HEAL_STYLE, GREEN_NUM, at, parent);
}

void addPowerFloatNum(const std::string& text, Point at, const Ref<Container>& parent) {
    showFloatNum(text, POWER_STYLE, ORANGE_NUM, at, parent);
}

Ref<Container> getImageMap(const std::string& text, const std::string& glyphs) {
    const auto strip = make<Container>();
    double width = 0;
    for (const char character : text) {
        const auto glyph = AnimationUtils::getAnimation(glyphs + glyphName(character));
        if (!glyph) continue;
        // The exchange places the glyph at the old width and then widens the strip: widths of 20,
        // 12 and 20 give x = 0, 20 and 32. A glyph that is missing was skipped above and leaves no
        // gap.
        glyph->x(std::exchange(width, width + glyph->width()));
        strip->add(glyph);
    }
    return strip;
}

} // namespace zizod::FloatNumController
