#pragma once

#include "display/texture.h"
#include "platform/xml.h"

#include <map>
#include <unordered_map>

namespace zizod {

/// Letters that were drawn beforehand, on one sheet. All measures are shares of the font's size.
class BitmapFont : public Counted {
public:
    struct Letter {
        Ref<Texture> picture; ///< None for a blank.
        Rect place;           ///< From the pen on the baseline.
        double advance = 0;
    };

    /// Reads a BMFont XML description, whose numbers are units of the sheet. Throws when it is none.
    BitmapFont(const Xml& description, const Texture& sheet);

    const Letter* letter(char32_t character) const;
    double kerning(char32_t first, char32_t second) const;

private:
    std::unordered_map<char32_t, Letter> letters_;
    std::map<std::pair<char32_t, char32_t>, double> kernings_;
};

/// A broken description or a missing sheet is reported; the shipped font then stands in.
void addBitmapFont(std::string name, Ref<Xml> description, Ref<Texture> sheet);
void removeBitmapFont(std::string name);
Ref<BitmapFont> findBitmapFont(const std::string& name);

} // namespace zizod
