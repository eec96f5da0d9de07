/*
 * Cuts named parts out of one picture while it is built, and afterwards only looks them up. The
 * constructor checks the whole description before it cuts, then each part as it comes; the first
 * fault throws with its line, so no half-filled atlas is ever handed out.
 */
#include "display/atlas.h"

#include "base/text.h"

#include <algorithm>
#include <stdexcept>

namespace zizod {

Atlas::Atlas(Ref<Texture> picture, const Xml& description) : picture_(std::move(picture)) {
    const auto refuse = [](const Xml& place, const std::string& fault) {
        throw std::runtime_error("line " + std::to_string(place.line) + ": " + fault);
    };
    const double scale = description.number("scale", 1);
    if (!picture_) refuse(description, "the picture \"" + description.attribute("imagePath") + "\" isn't loaded");
    if (scale <= 0) refuse(description, "the scale must be above 0");

    const Rect whole = {0, 0, picture_->width(), picture_->height()};
    for (const auto& part : description.children) {
        if (part->name != "SubTexture") continue;
        const std::string name = part->attribute("name");
        const Rect rect = {part->number("x"), part->number("y"), part->number("width"), part->number("height")};
        if (name.empty()) refuse(*part, "a part has no name");
        if (rect.empty() || !whole.holds(rect)) refuse(*part, "\"" + name + "\" doesn't lie inside the picture");
        // A second part of the same name replaces the first.
        parts_[name] = picture_->part(rect, part->attribute("rotated") == "true", scale);
    }
}

Ref<Texture> Atlas::texture(std::string name) const {
    const auto found = parts_.find(name);
    return found == parts_.end() ? nullptr : found->second;
}

std::vector<std::string> Atlas::names() const {
    std::vector<std::string> names;
    for (const auto& [name, part] : parts_) names.push_back(name);
    // The raw name breaks ties, so the order never depends on the hash map: "b", "a", "A" come out
    // as "A", "a", "b".
    std::ranges::sort(names, {}, [](const std::string& name) { return std::pair(lowerCase(name), name); });
    return names;
}

} // namespace zizod
