#include "display/filter.h"

#include <algorithm>
#include <cmath>

namespace zizod {
namespace {

Ref<Filter> only(Filter::Effect effect) { return make<Filter>(std::vector{effect}); }

double bounded(double reach) { return reach > 0 ? std::min(reach, 255.0) : 0; }

} // namespace

Ref<Filter> Filter::blur(double x, double y) { return only(Blur{{bounded(x), bounded(y)}}); }

Ref<Filter> Filter::glow(uint32_t colour, double alpha, double blur, double strength) {
    return shadow(0, 0, colour, alpha, blur, strength);
}

Ref<Filter> Filter::shadow(double distance, double angle, uint32_t colour, double alpha, double blur, double strength) {
    return only(Halo{{distance * std::cos(angle), distance * std::sin(angle)}, colour, alpha, bounded(blur), strength});
}

Ref<Filter> Filter::colours(const std::array<double, 20>& matrix) { return only(Colours{matrix}); }

Ref<Filter> Filter::chain(const std::vector<Ref<Filter>>& filters) {
    std::vector<Effect> effects;
    for (const auto& filter : filters)
        if (filter) effects.insert(effects.end(), filter->effects_.begin(), filter->effects_.end());
    return effects.empty() ? nullptr : make<Filter>(std::move(effects));
}

Point Filter::margin() const {
    Point margin;
    for (const Effect& effect : effects_) {
        Point more;
        if (const auto* blur = std::get_if<Blur>(&effect)) more = blur->reach;
        if (const auto* halo = std::get_if<Halo>(&effect))
            more = {halo->reach + std::abs(halo->offset.x), halo->reach + std::abs(halo->offset.y)};
        margin = {margin.x + more.x, margin.y + more.y};
    }
    return margin;
}

} // namespace zizod
