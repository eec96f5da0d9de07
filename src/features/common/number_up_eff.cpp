/*
 * Shows stat changes as lines of text that fade in and rise in turn. The factories compare two
 * states and turn the differences into texts; the constructor makes the lines, starts both series
 * of motions and arranges for the effect's own disposal.
 */
#include "features/common/number_up_eff.h"

#include "display/ui_text_field.h"
#include "messages/fashion.h"
#include "messages/pet.h"
#include "shell/gettext.h"
#include "ui/effects/tween_manager.h"

namespace zizod {
namespace {

constexpr double LINE_WIDTH = 450, LINE_HEIGHT = 50, LINE_RISE = 200;
// A line rises as soon as it shows, so that the next one doesn't cover it.
constexpr double LINE_INTERVAL = 0.5, FADE_SECONDS = 0.2, RISE_SECONDS = 2;

template<class Owner> struct Stat {
    const char* label;
    int32_t Owner::*field;
};

// Lines follow the order of the given stats, and a difference of 0 gives none. The subtraction is
// done in 64 bits, so that distant values can't overflow.
template<class Owner>
std::vector<std::string> gains(const Owner& before, const Owner& now, std::initializer_list<Stat<Owner>> stats) {
    std::vector<std::string> lines;
    for (const auto& [label, field] : stats)
        if (const int64_t gain = int64_t(now.*field) - before.*field)
            lines.push_back(gettext(label) + std::to_string(gain));
    return lines;
}

Ref<DisplayObject> lineOf(const std::string& text) {
    const TextFormat green{
        .size = 35, .colour = 0x00FF00, .bold = true, .align = Side::middle, .outline = 2.5, .outlineColour = 0};
    const auto line = make<UITextField>(LINE_WIDTH, LINE_HEIGHT, text, green);
    line->autoScale(true);
    // At the scale of 0.8 reached on fading in, a line reaches from 225 to 585, so its middle is
    // 225 + 450 * 0.8 / 2 = 405, the value of MIDDLE.
    line->x(LINE_WIDTH / 2);
    line->alpha(0);
    return line;
}

} // namespace

Ref<NumberUpEff> NumberUpEff::hero(const PetDto& before, const PetDto& now) {
    using Pet = PetDto;
    // Unlike godSoulInfoDto(), this returns an effect even when no stat differs.
    return putListAndStart(gains<Pet>(
        before, now, {{"护甲+", &Pet::armor}, {"攻击+", &Pet::attack}, {"血量+", &Pet::hp}, {"回血+", &Pet::backHp}}));
}

Ref<NumberUpEff> NumberUpEff::godSoulInfoDto(const GodSoulInfoDto& before, const GodSoulInfoDto& now) {
    using Soul = GodSoulInfoDto;
    const auto lines = gains<Soul>(before, now,
                                   {{"护甲+", &Soul::currentArmor},
                                    {"攻击+", &Soul::currentAttack},
                                    {"回血+", &Soul::currentBackHp},
                                    {"生命+", &Soul::currentHp}});
    return lines.empty() ? nullptr : putListAndStart(lines);
}

Ref<NumberUpEff> NumberUpEff::putListAndStart(const std::vector<std::string>& texts) {
    return make<NumberUpEff>(texts);
}

NumberUpEff::NumberUpEff(const std::vector<std::string>& texts) {
    touchable(false);
    for (const std::string& text : texts) add(lineOf(text));
    const auto end = [this] { dispose(); };
    // Without lines there is no last motion to end the effect, so a timer does it.
    if (texts.empty()) after(scope(), 0, end);

    // Only the last line's rise carries the disposal, as it finishes last. With four lines it
    // starts at 0.2 + 3 * 0.5 = 1.7 seconds and ends at 3.7.
    std::vector<Motion> rises(texts.size(), {.alpha = 0.1, .by = Point{0, -LINE_RISE}});
    if (!rises.empty()) rises.back().onComplete = end;
    TweenManager::movesTo(scope(), children(), {{.alpha = 1, .scale = 0.8}}, LINE_INTERVAL, FADE_SECONDS);
    after(scope(), FADE_SECONDS,
          [this, rises] { TweenManager::movesTo(scope(), children(), rises, LINE_INTERVAL, RISE_SECONDS); });
}

double NumberUpEff::width() const { return LINE_WIDTH; }

} // namespace zizod
