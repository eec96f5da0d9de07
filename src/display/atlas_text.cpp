/*
 * Brings both forms of an atlas description to one element tree. Text that holds "<TextureAtlas"
 * anywhere goes to the XML reader; any other text is read line by line. The words are stored as
 * they stand, without a check here that they are numbers.
 */
#include "display/atlas_text.h"

#include "platform/bad_document.h"

namespace zizod {

Ref<Xml> readAtlasText(const Bytes& text, const std::string& name) {
    if (text.find("<TextureAtlas") != text.npos) return readXml(text, name);
    const auto atlas = make<Xml>();
    atlas->name = "TextureAtlas";
    int number = 0;
    for (const std::string& line : split(text, '\n')) {
        ++number;
        auto words = split(trimmed(line), ' ');
        // Runs of spaces can leave empty words, which would upset the counts below.
        std::erase(words, "");
        if (words.empty()) continue;

        const bool rotated = words.size() == 6 && words[5] == "rotated";
        // The count decides: "scale 2" sets the scale, while "scale 0 0 8 8" is a part named
        // scale.
        if (words.size() == 2 && words[0] == "scale") {
            atlas->attributes["scale"] = words[1];
        } else if (words.size() == 5 || rotated) {
            const Ref<Xml> part = atlas->children.emplace_back(make<Xml>());
            part->name = "SubTexture";
            part->line = number;
            part->attributes = {{"name", words[0]},  {"x", words[1]},      {"y", words[2]},
                                {"width", words[3]}, {"height", words[4]}, {"rotated", rotated ? "true" : "false"}};
        } else {
            throw BadDocument(name, "line " + std::to_string(number) + ": a part needs a name and four numbers");
        }
    }
    return atlas;
}

} // namespace zizod
