/*
 * Turns a font description and its sheet into letters and kerning pairs, and keeps the finished
 * fonts in one registry by name. The constructor divides each measure by the font's size, so a
 * user multiplies by whatever size it wants. A font is built completely before it is registered,
 * so a faulty description leaves a former font of that name in place.
 */
#include "display/bitmap_font.h"

#include "base/log.h"
#include "base/text.h"

#include <cmath>
#include <stdexcept>

namespace zizod {
namespace {

/// Fonts are art, not a player's state: they stay until they are removed.
std::map<std::string, Ref<BitmapFont>>& registered() {
    static std::map<std::string, Ref<BitmapFont>> fonts;
    return fonts;
}

const Xml& section(const Xml& description, const std::string& name) {
    const Ref<Xml> found = description.child(name);
    if (!found)
        throw std::runtime_error("line " + std::to_string(description.line) + ": no <" + name + "> in the font");
    // The local handle ends here, so the reference is good only as long as the description holds
    // the child.
    return *found;
}

char32_t characterOf(const Xml& element, const std::string& attribute) { return toWhole(element.number(attribute)); }

} // namespace

BitmapFont::BitmapFont(const Xml& description, const Texture& sheet) {
    const Xml& info = section(description, "info");
    // The size may be written as a negative number; only its magnitude counts. Refusing what is
    // below 1 also keeps the divisions below away from 0.
    const double size = std::abs(info.number("size"));
    if (size < 1) throw std::runtime_error("line " + std::to_string(info.line) + ": the font has no size");
    const double baseline = section(description, "common").number("base", size);

    for (const auto& entry : section(description, "chars").children) {
        const Rect cut{entry->number("x"), entry->number("y"), entry->number("width"), entry->number("height")};
        // The place is measured from the baseline, with negative y above it. For size 32, base 26,
        // yoffset 6 and height 20, y is -0.625 and the height 0.625, so the letter stands exactly
        // on the baseline. An empty cut, such as a space, keeps its advance but has no picture.
        letters_[characterOf(*entry, "id")] = {.picture = cut.empty() ? nullptr : sheet.part(cut),
                                               .place = {entry->number("xoffset") / size,
                                                         (entry->number("yoffset") - baseline) / size, cut.width / size,
                                                         cut.height / size},
                                               .advance = entry->number("xadvance") / size};
    }
    // Unlike the sections above, this one may be absent.
    if (const Ref<Xml> pairs = description.child("kernings"))
        for (const auto& pair : pairs->children)
            kernings_[{characterOf(*pair, "first"), characterOf(*pair, "second")}] = pair->number("amount") / size;
}

// The pointer leads into the font's own map, so the caller must hold the font while using it.
const BitmapFont::Letter* BitmapFont::letter(char32_t character) const {
    const auto found = letters_.find(character);
    return found != letters_.end() ? &found->second : nullptr;
}

double BitmapFont::kerning(char32_t first, char32_t second) const {
    const auto found = kernings_.find({first, second});
    return found != kernings_.end() ? found->second : 0;
}

void addBitmapFont(std::string name, Ref<Xml> description, Ref<Texture> sheet) {
    if (!description || !sheet) return logLine("bitmap font " + name + ": its description or its sheet is missing");
    try {
        registered().insert_or_assign(name, make<BitmapFont>(*description, *sheet));
    } catch (const std::runtime_error& fault) {
        logLine("bitmap font " + name + ": " + fault.what());
    }
}

// Only the registry's handle goes; whoever still holds the font can go on using it.
void removeBitmapFont(std::string name) { registered().erase(name); }

Ref<BitmapFont> findBitmapFont(const std::string& name) {
    const auto found = registered().find(name);
    return found != registered().end() ? found->second : nullptr;
}

} // namespace zizod
