/*
 * Builds the small pieces that the pages share: stretched skins, pictures, hero tiles, texts,
 * buttons and tabs. Each function makes a new object and leaves it to the caller to place it,
 * mostly with put(). Page stacks its sections by a running height, so the order of the calls is
 * the order on the page.
 */
#include "parts.h"

#include "display/slice_image.h"
#include "shell/assets.h"

#include <map>

namespace zizod::gallery {

Ref<DisplayObject> skin(const std::string& name, double width, double height) {
    // The borders that keep their size, across and down. What isn't listed is stretched whole.
    static const std::map<std::string, Point> borders = {
        {"panel", {28, 28}}, {"gold", {28, 28}},  {"green", {28, 28}}, {"blue", {28, 28}},  {"red", {28, 28}},
        {"paper", {24, 24}}, {"inset", {16, 16}}, {"row", {16, 16}},   {"rowOn", {16, 16}}, {"rowOff", {16, 16}},
        {"tab", {14, 14}},   {"tabOn", {14, 14}}, {"plate", {14, 14}}, {"field", {12, 12}}, {"chosen", {18, 18}},
        {"ribbon", {54, 0}}, {"pill", {20, 0}},   {"track", {16, 0}},  {"hp", {16, 0}},     {"exp", {16, 0}},
        {"energy", {16, 0}}, {"time", {16, 0}}};
    // Without a texture the border stays zero, so the texture's size is never asked for below.
    const auto texture = Assets::getTexture(name);
    const Point border = texture && borders.contains(name) ? borders.at(name) : Point{};
    // The last two are the far cuts: a texture 100 wide with a border of 28 is cut at 28 and 72. A
    // border of 0, as the ribbon has downwards, makes no cut that way.
    const auto slices = make<SliceImage>(texture, border.x, border.y, border.x ? texture->width() - border.x : 0,
                                         border.y ? texture->height() - border.y : 0);
    slices->width(width);
    slices->height(height);
    return slices;
}

Ref<Image> picture(const std::string& texture) { return make<Image>(Assets::getTexture(texture)); }

// One factor serves both directions, so the height follows: a texture 160 wide shown at 80 is
// scaled by 0.5. An image without a texture keeps its scale.
Ref<Image> picture(Ref<Texture> texture, double width) {
    const auto image = make<Image>(texture);
    if (texture) image->scale(width / texture->width());
    return image;
}

// Any hero from 0 up will do, since the remainder wraps it: 70 becomes 10 and asks for 11011. The
// face is added last, to lie on the frame.
Ref<Container> heroTile(int hero, int quality, double size) {
    const auto tile = make<Container>();
    tile->add(skin("hero" + std::to_string(quality), size, size));
    tile->add(picture(Assets::getHeroIconPath(11001 + hero % 30), size));
    return tile;
}

// The height holds one line, 35.2 for size 22, so callers with more text set their own. Touches
// are turned off so that a text doesn't take them from what it lies on.
Ref<UITextField> words(std::string text, double width, double size, uint32_t colour, Side align) {
    const TextFormat format{.size = size, .colour = colour, .bold = true, .align = align};
    const auto field = make<UITextField>(width, size * 1.6, std::move(text), format);
    field->touchable(false);
    return field;
}

Ref<ZizodButton> button(const std::string& colour, std::string label, double width, double height) {
    const auto made = make<ZizodButton>();
    const TextFormat format{.font = "anniuziti*", .size = 26, .colour = 0xFFFAF0, .align = Side::middle};
    made->look(ZizodButton::up, false,
               {.skin = skin(colour, width, height), .label = make<UITextField>(width, height, label, format)});
    return made;
}

Ref<ZizodButton> tab(std::string label, double width) {
    const auto made = make<ZizodButton>();
    // One look for each side of the toggle, differing in skin and text colour.
    for (const bool selected : {false, true}) {
        const TextFormat format{
            .font = "anniuziti*", .size = 24, .colour = selected ? light : quiet, .align = Side::middle};
        made->look(ZizodButton::up, selected,
                   {.skin = skin(selected ? "tabOn" : "tab", width, 60),
                    .label = make<UITextField>(width, 56, label, format)});
    }
    made->isToggle(true);
    return made;
}

// In listPage the areas of 420, 270 and 156 move next_ to 468, 786 and 990, which still fits
// HEIGHT. Nothing here checks that, so add up a page's sections before making one higher.
Ref<Container> Page::section(std::string heading, double height) {
    put(this, words(std::move(heading), WIDTH - 8, 22, emphasis), 8, next_);
    const auto area = put(this, make<Container>(), 0, next_ + 38);
    area->add(skin("inset", WIDTH, height));
    next_ += 38 + height + 10;
    return area;
}

// The field is 160 wide with its text in the middle, so it starts 80 left of `x`.
void caption(const Ref<Container>& section, std::string text, double x, double y) {
    put(section, words(std::move(text), 160, 18, quiet, Side::middle), x - 80, y);
}

} // namespace zizod::gallery
