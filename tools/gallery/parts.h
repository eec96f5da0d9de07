#pragma once

#include "controls/zizod_button.h"
#include "display/image.h"

/// What the gallery's pages are put together from: the art pack's skins, in stage units.
namespace zizod::gallery {

constexpr uint32_t light = 0xFFF4D6, quiet = 0xC9B6F2, emphasis = 0xFFD75A;

/// Adds a child at a place, and hands it back.
template<class T> Ref<T> put(const Ref<Container>& parent, Ref<T> child, double x, double y, std::string name = "") {
    child->place(x, y);
    if (!name.empty()) child->name(std::move(name));
    parent->add(child);
    return child;
}

/// A panel, button or bar of the art pack, stretched to a size.
Ref<DisplayObject> skin(const std::string& name, double width, double height);
Ref<Image> picture(const std::string& texture);
Ref<Image> picture(Ref<Texture> texture, double width);
/// A hero's face in the frame of a quality, 1 to 7.
Ref<Container> heroTile(int hero, int quality, double size);

Ref<UITextField> words(std::string text, double width, double size = 22, uint32_t colour = light,
                       Side align = Side::start);
Ref<ZizodButton> button(const std::string& colour, std::string label, double width = 146, double height = 62);
Ref<ZizodButton> tab(std::string label, double width);

/// A page of sections, one below the other.
class Page : public Container {
public:
    static constexpr double WIDTH = 660, HEIGHT = 1010;

    /// A heading and a sunken area below it, which is returned for the exhibits.
    Ref<Container> section(std::string heading, double height);

private:
    double next_ = 0;
};

/// Writes a name below an exhibit whose middle is at `x`.
void caption(const Ref<Container>& section, std::string text, double x, double y);

Ref<DisplayObject> buttonPage();
Ref<DisplayObject> valuePage();
Ref<DisplayObject> listPage();
Ref<DisplayObject> popupPage();
Ref<DisplayObject> textPage();
Ref<DisplayObject> filterPage();
Ref<DisplayObject> motionPage();

} // namespace zizod::gallery
