/*
 * Loads and builds the launcher's layout from a bundle of its own. loadLauncherLayout registers
 * one LauncherParser with CommonUIs and loads through it; launcherArt later asks CommonUIs for
 * that same parser. The parser reads the bundle when it is made and replaces the hooks of
 * JsonUIParser, so that textures, particles, fonts and scale come from its own assets and bundle.
 */
#include "ui/builder/launcher_layout.h"

#include "display/asset_manager.h"
#include "display/bitmap_font.h"
#include "platform/bad_document.h"
#include "platform/files.h"
#include "ui/builder/common_uis.h"
#include "ui/builder/layout_bundle.h"

namespace zizod {
namespace {

constexpr auto LAYOUT = "launcher.ui";

/// Keeps the launcher's art and template names apart from the game's.
class LauncherParser : public JsonUIParser {
public:
    explicit LauncherParser(std::string folder) : JsonUIParser(LAYOUT), folder_(std::move(folder)) {
        const std::string file = folder_ + "/launcher.bin";
        const auto bytes = files::read(files::locate(file));
        if (!bytes) throw BadDocument(file, "it can't be read");
        bundle_ = readLayoutBundle(*bytes, file);
        // Just the layout is moved out of the bundle. Its fonts and particles stay in `bundle_`,
        // where loadArt and findParticles read them.
        setDocument(std::make_shared<LayoutDocument>(std::move(bundle_.uis[LAYOUT])));
    }

protected:
    void loadArt(Scope& owner, Done done) override {
        for (const auto& entry : document()->texturepack.entries("packs")) {
            const std::string atlas = entry.substr(0, entry.find(":jpg"));
            // The atlas equals the entry when there was no ":jpg" mark, and then its picture is a
            // PNG.
            enqueueAtlas(folder_, atlas, atlas == entry ? ".png" : ".jpg");
        }
        if (!bundle_.particles.empty()) enqueueAtlas(folder_ + "/../particle", "particle", ".png");
        assets_->loadQueue(owner, [this, done](double ratio) {
            // The queue reports its progress here; anything below 1 means that art is still on its
            // way.
            if (ratio < 1) return;
            // The sheets are textures of the atlases, so fonts can be made only now, and must be
            // there before `done` lets builds begin.
            for (const auto& [font, text] : bundle_.bmfs)
                if (!findBitmapFont(font)) addBitmapFont(font, readXml(text, font), findTexture(font));
            done();
        });
    }

    Ref<Xml> findParticles(const std::string& id) const override {
        const auto found = bundle_.particles.find(id);
        return found == bundle_.particles.end() ? nullptr : readXml(found->second, "particles " + id);
    }

    Ref<Texture> findTexture(const std::string& name) const override { return assets_->getTexture(name); }
    // A length of 1080 in the layout comes out as 720.
    double scaleFactor() const override { return 2.0 / 3; }
    // Empty, so that `finish` claims nothing in the LayoutRegistry; launcherArt finds templates
    // through the parser itself.
    void parseLinks() override {}

private:
    void enqueueAtlas(const std::string& folder, const std::string& atlas, const char* ending) {
        // An atlas that is there already is not queued again when the layout is loaded once more.
        if (assets_->getTextureAtlas(atlas)) return;
        assets_->enqueueWithName(folder + "/" + atlas + ".xml");
        assets_->enqueueWithName(folder + "/" + atlas + ending);
    }

    std::string folder_;
    LayoutBundle bundle_;
    Ref<AssetManager> assets_ = make<AssetManager>();
};

} // namespace

void loadLauncherLayout(Scope& owner, std::function<void()> done, const std::string& folder) {
    // `folder` counts only in the call that makes the parser. If its constructor throws, nothing
    // has been saved, and a later call tries again.
    if (!CommonUIs::getUIParser(LAYOUT)) CommonUIs::saveUIParser(LAYOUT, make<LauncherParser>(folder));
    CommonUIs::load(owner, {LAYOUT}, std::move(done));
}

Ref<DisplayObject> launcherArt(const std::string& name) {
    const auto parser = CommonUIs::getUIParser(LAYOUT);
    return parser ? parser->createDisplayObjectByLink(name) : nullptr;
}

} // namespace zizod
