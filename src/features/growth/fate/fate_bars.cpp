/*
 * Deals a fate weapon's numbers out to four bars, passing over those without a cap. `show` settles
 * which number a bar stands for and keeps it in the bar's `id`; the flashes of `playChange` and
 * `playRise` go by that, so `show` has to run before them.
 */
#include "features/growth/fate/fate_bars.h"

#include "shell/gettext.h"
#include "ui/effects/effect.h"

namespace zizod {
namespace {

constexpr const char* LABELS[] = {"攻击", "血量", "护甲", "回血", "抗暴", "暴击"};
// Labels and numbers share one index, so a number added without its label stops the build.
static_assert(std::size(LABELS) == std::size(FATE_NUMBERS));

void flash(const UISprite& place, const char* effect) { playOnce(effect, place.child<Container>("bar"), {}); }

} // namespace

FateBars::FateBars(Ref<UI1011_V_infoPanel> panel) {
    const Ref<UISprite> places[] = {panel->paramItem0, panel->paramItem1, panel->paramItem2, panel->paramItem3};
    for (const auto& place : places) {
        const auto control = make<ExpBarControl>(place->child<Container>("bar"));
        // The control owns this function, so it captures a bare pointer; a counted one would keep
        // the control alive through itself.
        control->maxLabelFactory = [bar = control.get()] { return std::to_string(bar->max()) + "(MAX)"; };
        bars_.push_back({place, control});
    }
}

void FateBars::show(const FateWeaponDto& weapon) {
    // `id` runs on from bar to bar. With caps on attack and armour alone, the first bar gets 0,
    // the second skips life and gets 2, and the other two get -1 and are hidden.
    int id = 0;
    for (Bar& bar : bars_) {
        while (id < std::ssize(FATE_NUMBERS) && weapon.*FATE_NUMBERS[id].cap <= 0) ++id;
        bar.id = id < std::ssize(FATE_NUMBERS) ? id++ : -1;
        bar.place->visible(bar.id >= 0);
        if (bar.id >= 0) fill(bar, weapon);
    }
}

void FateBars::fill(Bar& bar, const FateWeaponDto& weapon) {
    const FateNumber& number = FATE_NUMBERS[bar.id];
    const int change = weapon.*number.pending;
    const auto gain = bar.place->child<UITextField>("at"), loss = bar.place->child<UITextField>("r_at");
    bar.place->child<UITextField>("lable")->text(gettext(LABELS[bar.id]));
    bar.control->value(weapon.*number.value, weapon.*number.cap, {.reset = true});
    gain->visible(change > 0);
    // The plus is added by hand, while a negative number brings its own sign. With a change of 0
    // both fields are hidden.
    gain->text("+" + std::to_string(change));
    loss->visible(change < 0);
    loss->text(change);
}

void FateBars::playChange(const FateWeaponDto& before, const FateWeaponDto& now) {
    for (const Bar& bar : bars_) {
        if (bar.id < 0) continue;
        const auto value = FATE_NUMBERS[bar.id].value;
        // An unchanged value flashes neither way.
        if (now.*value > before.*value) flash(*bar.place, UI1011::upEff);
        if (now.*value < before.*value) flash(*bar.place, UI1011::desEff);
    }
}

void FateBars::playRise() {
    for (const Bar& bar : bars_)
        if (bar.id >= 0) flash(*bar.place, UI1011::upEff);
}

void FateBars::onDispose() {
    for (const Bar& bar : bars_) bar.control->dispose();
}

} // namespace zizod
