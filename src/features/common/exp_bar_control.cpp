/*
 * Drives a bar and its text together: `value` works out the share, sets or animates the bar, and
 * writes the text at once, without waiting for the motion. All motions live in `moving_`, so
 * renewing that scope drops an unfinished one before the next begins.
 */
#include "features/common/exp_bar_control.h"

#include "display/tween.h"
#include "shell/gettext.h"

#include <algorithm>

namespace zizod {
namespace {

constexpr double FILL_SECONDS = 0.2, DROP_SECONDS = 0.02, NEARLY_EMPTY = 0.001;

std::string asCount(int current, int max) { return std::to_string(current) + gettext("/") + std::to_string(max); }

// Widened first, because 30,000,000 * 100 doesn't fit an int. The result is cut, not rounded: 2 of
// 3 gives 66.
std::string asPercentage(int current, int max) {
    return std::to_string(max > 0 ? int64_t(current) * 100 / max : 0) + gettext("%");
}

} // namespace

ExpBarControl::ExpBarControl(Ref<Container> view, bool usePercentage)
    : valueFactory(usePercentage ? asPercentage : asCount), bar_(as<ValueControl>(view->find("bar"))),
      txt_(as<UITextField>(view->find("txt"))) {
    if (!bar_ || !txt_) throw std::logic_error("'" + view->name() + "' lacks its 'bar' or its 'txt'");
}

void ExpBarControl::value(int current, int max, BarChange change) {
    if (disposed()) return;
    // From 280/300 to 20/400 the bar runs to 1, drops to 0.001 and climbs to 0.05. The very first
    // value, with `max_` still 0, goes straight to its place.
    const bool throughFull = max_ != 0 && max_ != max && !change.reset;
    current_ = current;
    max_ = max;
    const double ratio = max > 0 ? std::clamp(double(current) / max, 0.0, 1.0) : 0;

    moving_.renew();
    if (!change.needMove)
        bar_->value(ratio);
    else if (throughFull)
        run({{1, FILL_SECONDS}, {NEARLY_EMPTY, DROP_SECONDS}, {ratio, FILL_SECONDS}});
    else
        run({{ratio, FILL_SECONDS}});

    isMax_ = ratio >= 1 && change.isNeedMax;
    txt_->text(isMax_ ? maxLabelFactory() : valueFactory(current, max));
}

void ExpBarControl::run(std::vector<Leg> legs) {
    double from = bar_->value();
    Ref<Tween> before;
    for (const Leg& leg : legs) {
        const auto motion = makeTween(moving_, bar_, leg.seconds, Ease::easeOut);
        // Each leg starts where the one before it ends, not where the bar stands now.
        motion->number(std::exchange(from, leg.to), leg.to, [this](double share) { bar_->value(share); });
        before ? before->next(motion) : motion->start();
        before = motion;
    }
}

void ExpBarControl::onDispose() {
    moving_.end();
    valueFactory = nullptr;
    maxLabelFactory = nullptr;
}

} // namespace zizod
