/*
 * Turns the filter attributes of a layout node into display filters. Each entry of `filters` is
 * first read into a temporary Node, so that its values can be asked for like attributes, and its
 * type then decides what is made. Objects get the first usable entry and a simpler form of it,
 * while texts get all usable entries with further settings. The colour mode is separate and gives
 * a colour matrix.
 */
#include "ui/builder/layout_filters.h"

#include "base/text.h"
#include "controls/color_matrix.h"

#include <cmath>

namespace zizod {
namespace {

int roundsOf(const Node& values) {
    const std::string& quality = values.text("quality");
    // A missing or unknown quality counts as the lowest, one round.
    return quality == "high" ? 3 : quality == "medium" ? 2 : 1;
}

/// A glow, or at some distance a shadow. Only texts go by more than the first four values.
Ref<Filter> haloOf(const Node& values, bool forText) {
    using Halo = Filter::Halo;
    // A glow is a halo without an offset: its distance is taken as 0, whatever the entry says. A
    // shadow with distance 4 and angle 90 is moved by 0 across and 4 along y.
    const bool isShadow = values.text("type") == "dropShadow";
    const double distance = isShadow ? values.number("distance") : 0, angle = radians(values.number("angle"));
    const double blur = values.number("blurX");
    Halo halo{{distance * std::cos(angle), distance * std::sin(angle)},
              values.colour("color"),
              values.number("alpha", 1),
              {{blur, blur}}};
    // For objects blurX serves both directions, and blurY, strength, quality and the flags below
    // are ignored.
    if (!forText) return Filter::halo(halo);
    halo.blur = {{blur, values.number("blurY", blur)}, roundsOf(values)};
    // Strength is a percentage: 150 becomes 1.5, and a missing value gives 1.
    halo.strength = values.number("strength", 100) / 100;
    halo.inner = values.flag("inner");
    if (isShadow && values.flag("hideObject")) halo.object = Halo::hidden;
    // Comes after hideObject, so knockout wins when both are set.
    if (values.flag("knockout")) halo.object = Halo::cutOut;
    return Filter::halo(halo);
}

/// An entry such as "type=glow,color=0xffd75a,blurX=8".
Ref<Filter> filterOf(const std::string& entry, bool forText) {
    Node values;
    // A pair that doesn't split into exactly two sides is dropped, and the rest of the entry still
    // counts.
    for (const std::string& pair : split(entry, ','))
        if (const auto sides = split(pair, '='); sides.size() == 2) values.set(sides[0], sides[1]);

    const std::string& type = values.text("type");
    if (type == "blur")
        return Filter::blur(values.number("blurX"), values.number("blurY"), forText ? roundsOf(values) : 1);
    if (type == "glow" || type == "dropShadow") return haloOf(values, forText);
    // An unknown type gives no filter, and both callers pass over such an entry.
    if (type != "adjustColor") return {};
    return Filter::colours(ColorMatrix()
                               .adjustColor(values.number("brightness"), values.number("contrast"),
                                            values.number("saturation"), values.number("hue"))
                               .to20Array());
}

} // namespace

Ref<Filter> createObjectFilter(const Node& node) {
    // An entry of unknown type doesn't end the search; the next one gets its chance.
    for (const std::string& entry : node.entries("filters"))
        if (Ref<Filter> filter = filterOf(entry, false)) return filter;
    return {};
}

std::vector<Ref<Filter>> createTextFilters(const Node& node) {
    // The filters keep the order of the entries.
    std::vector<Ref<Filter>> filters;
    for (const std::string& entry : node.entries("filters"))
        if (Ref<Filter> filter = filterOf(entry, true)) filters.push_back(filter);
    return filters;
}

Ref<Filter> createColourModeFilter(const Node& node) {
    ColorMatrix matrix;
    const std::string& mode = node.text("colorMode");
    // The mode picks which attributes are read: tintColor with tintPercent, or brightness alone.
    if (mode == "tint")
        matrix.tint(node.colour("tintColor"), node.number("tintPercent"));
    else if (mode == "brightness")
        matrix.adjustBrightness(node.number("brightness"));
    else
        return {};
    return Filter::colours(matrix.to20Array());
}

} // namespace zizod
