/*
 * Builds filters as lists of effects and works out how far their result reaches beyond the
 * picture. Glow is a shadow without distance, and shadow is a halo whose offset comes from an
 * angle. The blur factories bring reach and rounds into range before storing them.
 */
#include "display/filter.h"

#include <algorithm>
#include <cmath>

namespace zizod {
namespace {

Ref<Filter> only(Filter::Effect effect) { return make<Filter>(std::vector{effect}); }

// The comparison also turns NaN into 0, which `std::min` alone wouldn't do reliably.
double bounded(double reach) { return reach > 0 ? std::min(reach, 255.0) : 0; }

Filter::Blur bounded(const Filter::Blur& blur) {
    return {{bounded(blur.reach.x), bounded(blur.reach.y)}, std::clamp(blur.rounds, 1, 3)};
}

// Each round spreads the picture by the reach again: 3 rounds of 4 need 12.
Point marginOf(const Filter::Blur& blur) { return {blur.reach.x * blur.rounds, blur.reach.y * blur.rounds}; }

} // namespace

Ref<Filter> Filter::blur(double x, double y, int rounds) { return only(bounded(Blur{{x, y}, rounds})); }

Ref<Filter> Filter::glow(uint32_t colour, double alpha, double blur, double strength) {
    return shadow(0, 0, colour, alpha, blur, strength);
}

Ref<Filter> Filter::shadow(double distance, double angle, uint32_t colour, double alpha, double blur, double strength) {
    return halo({{distance * std::cos(angle), distance * std::sin(angle)}, colour, alpha, {{blur, blur}}, strength});
}

Ref<Filter> Filter::halo(Halo look) {
    look.blur = bounded(look.blur);
    return only(look);
}

Ref<Filter> Filter::colours(const std::array<double, 20>& matrix) { return only(Colours{matrix}); }

Ref<Filter> Filter::chain(const std::vector<Ref<Filter>>& filters) {
    std::vector<Effect> effects;
    for (const auto& filter : filters)
        if (filter) effects.insert(effects.end(), filter->effects_.begin(), filter->effects_.end());
    // Effects keep the order of the filters, and empty handles are skipped. When nothing remains,
    // the result is no filter at all.
    return effects.empty() ? nullptr : make<Filter>(std::move(effects));
}

Point Filter::margin() const {
    Point margin;
    for (const Effect& effect : effects_) {
        Point more;
        if (const auto* blur = std::get_if<Blur>(&effect)) more = marginOf(*blur);
        if (const auto* halo = std::get_if<Halo>(&effect)) {
            more = marginOf(halo->blur);
            // The offset counts by its size, whichever way it points, because one margin serves
            // both opposite sides.
            more = {more.x + std::abs(halo->offset.x), more.y + std::abs(halo->offset.y)};
        }
        // Each effect works on the widened result of the one before, so margins add up: 4 and then
        // 5 need 9.
        margin = {margin.x + more.x, margin.y + more.y};
    }
    return margin;
}

} // namespace zizod
