/*
 * Shows an amount as a bar and a text, at once or gliding. `amount_` is what was last drawn, so a
 * new glide starts from what is seen even if it cuts off another.
 */
#include "features/battle/scene/gauge.h"

#include "display/tween.h"
#include "ui/builder/common_uis.h"

#include <algorithm>

namespace zizod {

Gauge::Gauge(Ref<ProgressBar> bar, Ref<UITextField> text, double (*round)(double), std::function<void(double)> shown)
    : bar_(std::move(bar)), text_(std::move(text)), round_(round), shown_(std::move(shown)) {}

void Gauge::show(int amount, int maximum, double seconds) {
    FrameClock::get().removeTweens(bar_);
    // Written this way round so that a NaN is also drawn at once.
    if (!(seconds > 0)) return draw(amount, maximum);
    tween(bar_->scope(), bar_, seconds)
        .number(amount_, amount, [this, maximum](double now) { draw(now, maximum); })
        .onEnd([this, amount, maximum] { draw(amount, maximum); });
}

void Gauge::draw(double amount, int maximum) {
    // 120 of 100 is drawn as 100, and -5 as 0. The inner `max` keeps the bounds in order, which
    // `std::clamp` demands, when the maximum is negative.
    amount_ = std::clamp<double>(amount, 0, std::max(maximum, 0));
    bar_->value(maximum > 0 ? amount_ / maximum : 0);
    text_->text(std::to_string(int(round_(amount_))) + "/" + std::to_string(maximum));
    if (shown_) shown_(bar_->value());
}

void Gauge::fill(const std::string& skin) {
    const auto former = bar_->fillSkin();
    if (former && former->name() == skin) return;
    const auto next = CommonUIs::createUI(skin);
    // Without such a template the former filling stays.
    if (!next) return;
    next->name(skin);
    bar_->fillSkin(next);
    if (former) former->dispose();
}

} // namespace zizod
