#include "ui/builder/layout_filters.h"

#include "base/text.h"
#include "controls/color_matrix.h"

namespace zizod {
namespace {

/// An entry such as "type=glow,color=0xffd75a,blurX=8".
Ref<Filter> filterOf(const std::string& entry, bool forText) {
    Node values;
    for (const std::string& pair : split(entry, ','))
        if (const auto sides = split(pair, '='); sides.size() == 2) values.set(sides[0], sides[1]);

    const std::string& type = values.text("type");
    const double alpha = values.number("alpha", 1), blur = values.number("blurX");
    const double strength = forText ? values.number("strength", 100) / 100 : 1;
    if (type == "blur") return Filter::blur(blur, values.number("blurY"));
    if (type == "glow") return Filter::glow(values.colour("color"), alpha, blur, strength);
    if (type == "dropShadow")
        return Filter::shadow(values.number("distance"), radians(values.number("angle")), values.colour("color"), alpha,
                              blur, strength);
    if (type != "adjustColor") return {};
    return Filter::colours(ColorMatrix()
                               .adjustColor(values.number("brightness"), values.number("contrast"),
                                            values.number("saturation"), values.number("hue"))
                               .to20Array());
}

} // namespace

Ref<Filter> createObjectFilter(const Node& node) {
    for (const std::string& entry : node.entries("filters"))
        if (Ref<Filter> filter = filterOf(entry, false)) return filter;
    return {};
}

std::vector<Ref<Filter>> createTextFilters(const Node& node) {
    std::vector<Ref<Filter>> filters;
    for (const std::string& entry : node.entries("filters"))
        if (Ref<Filter> filter = filterOf(entry, true)) filters.push_back(filter);
    return filters;
}

Ref<Filter> createColourModeFilter(const Node& node) {
    ColorMatrix matrix;
    const std::string& mode = node.text("colorMode");
    if (mode == "tint")
        matrix.tint(node.colour("tintColor"), node.number("tintPercent"));
    else if (mode == "brightness")
        matrix.adjustBrightness(node.number("brightness"));
    else
        return {};
    return Filter::colours(matrix.to20Array());
}

} // namespace zizod
