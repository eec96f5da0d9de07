// layout_bundle LAYOUTS RESOURCES: packs the layouts, with the particles and fonts that lie below RESOURCES, into
// RESOURCES/ui/ui.bin and launcher.bin. The editor files are put beside them, for a client without the bundle.

#include "layout_files.h"
#include "platform/compression.h"
#include "ui/layout/bundle_form.h"
#include "wire/amf.h"

namespace zizod {
namespace {

using Texts = std::map<std::string, std::string>;

Texts textsIn(const Path& folder, const std::string& ending) {
    Texts texts;
    for (const Path& file : filesIn(folder, ending)) texts[file.stem()] = files::read(file).value_or("");
    return texts;
}

Texts only(Texts texts, const std::vector<std::string>& names) {
    std::erase_if(texts, [&](const auto& entry) { return !std::ranges::count(names, entry.first); });
    return texts;
}

void write(const Path& file, const LayoutBundle& bundle) {
    writeIfChanged(file, deflate(writeAmf(writeBundleForm(bundle))));
}

void pack(const Path& layouts, const Path& resources) {
    LayoutBundle game{readLayouts(layouts), textsIn(resources / "particle", ".xml"),
                      textsIn(resources / "bmf", ".fnt")};
    game.particles.erase("particle"); // That is the description of their atlas.

    if (auto entry = game.uis.extract("launcher.ui")) {
        const Node& lists = entry.mapped().texturepack;
        LayoutBundle launcher{
            {}, only(game.particles, lists.entries("particles")), only(game.bmfs, lists.entries("bmfs"))};
        launcher.uis.insert(std::move(entry));
        write(resources / "ui/launcher.bin", launcher);
    }
    write(resources / "ui/ui.bin", game);
    for (const auto& [id, text] : textsIn(layouts, ".xml")) writeIfChanged(resources / "ui" / (id + ".ui"), text);
}

} // namespace
} // namespace zizod

int main(int count, char** arguments) {
    return zizod::runTool([&] {
        if (count != 3) throw std::runtime_error("usage: layout_bundle LAYOUTS RESOURCES");
        zizod::pack(arguments[1], arguments[2]);
    });
}
