#include "features/battle/playback/float_num_controller.h"

#include "shell/layers.h"
#include "ui/animation/animation_utils.h"
#include "ui/animation/frame_tween.h"

#include <algorithm>

namespace zizod::FloatNumController {
namespace {

constexpr auto damageStyle = "Battle.FloatStyle1", powerStyle = "Battle.FloatStyle2", healStyle = "Battle.FloatStyle3";
/// How far the styles let a number swell. It keeps to the screen even then.
constexpr double swell = 1.5;

std::string glyphName(char character) {
    switch (character) {
    case '+': return "Add";
    case '-': return "Subtract";
    case 'x': return "Multiply";
    case '#': return "Crit";
    default: return {character};
    }
}

void showFloatNum(const std::string& text, const char* style, const char* glyphs, Point at,
                  const Ref<Container>& parent) {
    const auto motion = as<FrameTween>(AnimationUtils::getAnimation(style, false));
    const auto moved = motion ? as<Container>(motion->tweenObject()) : nullptr;
    if (!moved) return;
    const auto number = getImageMap(text, glyphs);
    number->alignPivot();
    moved->add(number);
    // The leaders stand near the edges.
    const double screen = Layers::SCENE_DESIGN_WIDTH, reach = std::min(number->width() * swell, screen) / 2;
    motion->place(std::clamp(at.x, reach, screen - reach), at.y);
    motion->name(text);
    parent->add(motion);
    AnimationUtils::playEndDisposeAnimation(motion);
}

} // namespace

void hurtFloatNum(const std::string& text, Point at, const Ref<Container>& parent) {
    showFloatNum(text, damageStyle, RED_NUM, at, parent);
}

void skillHurtFloatNum(const std::string& text, Point at, const Ref<Container>& parent) {
    showFloatNum(text, damageStyle, YELLOW_NUM, at, parent);
}

void critFloatNum(const std::string& text, Point at, const Ref<Container>& parent) {
    showFloatNum(text, damageStyle, CRED_NUM, at, parent);
}

void addHpFloatNum(const std::string& text, Point at, const Ref<Container>& parent) {
    showFloatNum(text, healStyle, GREEN_NUM, at, parent);
}

void addPowerFloatNum(const std::string& text, Point at, const Ref<Container>& parent) {
    showFloatNum(text, powerStyle, ORANGE_NUM, at, parent);
}

Ref<Container> getImageMap(const std::string& text, const std::string& glyphs) {
    const auto strip = make<Container>();
    double width = 0;
    for (const char character : text) {
        const auto glyph = AnimationUtils::getAnimation(glyphs + glyphName(character));
        if (!glyph) continue;
        glyph->x(std::exchange(width, width + glyph->width()));
        strip->add(glyph);
    }
    return strip;
}

} // namespace zizod::FloatNumController
