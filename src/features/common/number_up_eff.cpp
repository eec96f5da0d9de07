#include "features/common/number_up_eff.h"

#include "display/tween.h"
#include "display/ui_text_field.h"
#include "messages/fashion.h"
#include "messages/pet.h"
#include "shell/gettext.h"

namespace zizod {
namespace {

constexpr double LINE_WIDTH = 450, LINE_HEIGHT = 50;
constexpr double LINE_INTERVAL = 0.2, APPEAR_SECONDS = 0.25, READ_SECONDS = 2, LEAVE_SECONDS = 0.4;

template<class Owner> struct Stat {
    const char* label;
    int32_t Owner::*field;
};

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
        .size = 40, .colour = 0x7DFF9A, .bold = true, .align = Side::middle, .outline = 3, .outlineColour = 0x0E2A16};
    const auto line = make<UITextField>(LINE_WIDTH, LINE_HEIGHT, text, green);
    line->autoScale(true);
    line->x(-LINE_WIDTH / 2);
    line->alpha(0);
    return line;
}

} // namespace

Ref<NumberUpEff> NumberUpEff::hero(const PetDto& before, const PetDto& now) {
    using Pet = PetDto;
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
    double y = -LINE_HEIGHT * double(texts.size()), delay = 0;
    for (const std::string& text : texts) {
        const auto line = lineOf(text);
        add(line);
        line->y(y + LINE_HEIGHT);
        tween(scope(), line, APPEAR_SECONDS, Ease::easeOut).delay(delay).fadeTo(1).yTo(y);
        y += LINE_HEIGHT;
        delay += LINE_INTERVAL;
    }
    const double reading = texts.empty() ? 0 : delay + READ_SECONDS;
    tween(scope(), this, LEAVE_SECONDS, Ease::easeIn).delay(reading).fadeTo(0).onEnd([this] { dispose(); });
}

double NumberUpEff::width() const { return LINE_WIDTH; }

} // namespace zizod
