/*
 * Connects a layout document with its art and with the builder of its objects. Loading goes
 * through setDocument, then loadArt, then finish, which makes the templates known once per
 * document before it calls `done`. Building looks a template up in `links_` and hands its node to
 * a NodeBuilder, inside `naming`, so that errors carry the layout's name. Where a build watch is
 * set, it also receives a function that builds the same thing anew.
 */
#include "ui/builder/json_ui_parser.h"

#include "base/log.h"
#include "base/text.h"
#include "display/bitmap_font.h"
#include "platform/bad_document.h"
#include "shell/assets.h"
#include "shell/layers.h"
#include "ui/builder/build_watch.h"
#include "ui/builder/layout_bundle.h"
#include "ui/builder/node_builder.h"

namespace zizod {

void JsonUIParser::loadUIByData(Scope& owner, std::shared_ptr<const LayoutDocument> document, Done done) {
    setDocument(std::move(document));
    refresh(owner, std::move(done));
}

void JsonUIParser::setDocument(std::shared_ptr<const LayoutDocument> document) {
    // The same document again keeps the tables and `prepared_`, so a repeated load claims no
    // template names a second time.
    if (document == document_) return;
    // The keys and node pointers in `links_` point into the document, so they have to go before
    // the old one is released.
    links_.clear();
    frameCache_.clear();
    prepared_ = false;
    document_ = std::move(document);
    // Reads from `document_`, as the parameter has been moved from. A template without a root is
    // entered as null and so counts as not there.
    for (const auto& [name, root] : document_->templates) links_[name] = root ? &*root : nullptr;
    for (const auto& [id, table] : document_->tweens) frameCache_[id] = std::make_shared<FrameTable>(table);
}

void JsonUIParser::refresh(Scope& owner, Done done) {
    if (!document_) throw std::logic_error("Layout " + uiName_ + " can't be refreshed before it is loaded");
    // The Ref keeps the parser alive until the load has ended, even if everybody else lets go of
    // it meanwhile.
    loadArt(owner, [self = Ref(this), done = std::move(done)] { self->finish(done); });
}

void JsonUIParser::loadUIByJsonAndAsset(std::shared_ptr<const LayoutDocument> document, Ref<ZizodAssetManager> manager,
                                        const Done& done) {
    // The order matters: addFonts reads the font list of the new document, and looks for
    // descriptions and sheets once the given manager is in place.
    setDocument(std::move(document));
    Assets::second(std::move(manager));
    addFonts();
    finish(done);
}

void JsonUIParser::finish(const Done& done) {
    // The flag is set before parseLinks runs. Later refreshes skip it, so they don't take back
    // names that another layout has claimed since.
    if (!std::exchange(prepared_, true)) parseLinks();
    if (done) done();
}

void JsonUIParser::loadArt(Scope& owner, Done done) {
    enqueue();
    // The bare `this` relies on `done`, which refresh has given a Ref to the parser. Fonts are
    // added first, because `done` may start a build that needs them.
    Assets::load(owner, [this, done = std::move(done)] {
        addFonts();
        done();
    });
}

void JsonUIParser::enqueue() const {
    const Node& lists = document_->texturepack;
    for (const auto& atlas : lists.entries("packs")) Assets::enqueueAtlas(atlas, assetManager);
    for (const auto& name : lists.entries("bg")) Assets::enqueueBg(name);
    for (const auto& id : lists.entries("effects")) Assets::enqueueEffect(toWhole(id), assetManager);
    for (const auto& id : lists.entries("particles")) Assets::enqueueParticle(toWhole(id));
    for (const auto& id : lists.entries("spines")) Assets::enqueueSkeletal(toWhole(id), assetManager);
    // A registered font is not queued again: addFonts drops its description after use, so every
    // refresh would otherwise load it anew.
    for (const auto& font : lists.entries("bmfs"))
        if (!findBitmapFont(font)) Assets::enqueueBmf(font, assetManager);
}

/// The sheet of a font is a texture of the font's name in one of the loaded atlases.
void JsonUIParser::addFonts() const {
    for (const auto& font : document_->texturepack.entries("bmfs")) {
        const Ref<Xml> description = Assets::getXml(font);
        // Without a description there is nothing to make a font from; a font that is registered
        // already stays as it is.
        if (!description || findBitmapFont(font)) continue;
        logLine("Adding bitmap font '" + font + "'");
        addBitmapFont(font, description, findTexture(font));
        Assets::common().remove(font);
    }
}

void JsonUIParser::disposeTexture(bool includeCommon) {
    if (!document_) return;
    for (const auto& entry : document_->texturepack.entries("packs")) {
        // An entry may carry a mark: "icons:jpg" gives the atlas "icons". Without the mark, find
        // returns npos and substr keeps the whole entry.
        const std::string atlas = entry.substr(0, entry.find(":jpg"));
        if (includeCommon) Assets::common().remove(atlas);
        Assets::second().remove(atlas);
    }
}

Ref<Texture> JsonUIParser::findTexture(const std::string& name) const { return Assets::getTexture(name); }

Ref<Xml> JsonUIParser::findParticles(const std::string& id) const { return Assets::getXml(id); }

double JsonUIParser::scaleFactor() const { return Layers::scaleFactor(); }

void JsonUIParser::parseLinks() {
    // Nobody could find the templates of a layout without a name, and they must not hide others.
    if (!uiName_.empty()) LayoutRegistry::get().claimTemplates(uiName_, *document_);
}

const Node* JsonUIParser::link(std::string_view name) const {
    const auto found = links_.find(name);
    // Null stands both for an unknown name and for a template without a root, and hasLink says no
    // to both.
    return found == links_.end() ? nullptr : found->second;
}

/// Runs a build, and puts the layout's name before what goes wrong in it.
template<class Build> auto JsonUIParser::naming(const Build& build) {
    try {
        // Each build gets a NodeBuilder of its own, and the result of `build` is passed on, be it
        // an object or nothing.
        return build(NodeBuilder(*this));
    } catch (const std::exception& error) {
        throw BadDocument("layout " + uiName_, error.what());
    }
}

Ref<UISprite> JsonUIParser::parseUI() {
    if (!document_) return {};
    const auto root = NodeBuilder::createObjectByClass<UISprite>(getUIClassPrefix(uiName_), "UISprite");
    buildInto(*root, "");
    return root;
}

Ref<DisplayObject> JsonUIParser::createDisplayObjectByLink(std::string_view name) {
    const Node* root = link(name);
    if (!root) return {};
    const auto object = createDisplayObject(*root);
    // The function given to the watch calls createDisplayObject, not this method, so building
    // again doesn't report to the watch from here a second time.
    if (BuildWatch::onBuilt)
        BuildWatch::onBuilt(object, [self = Ref(this), root] { return self->createDisplayObject(*root); });
    return object;
}

Ref<DisplayObject> JsonUIParser::createDisplayObject(const Node& node) {
    return naming([&](NodeBuilder builder) { return builder.build(&node); });
}

void JsonUIParser::buildInto(UISprite& view, std::string_view templateName) {
    naming([&](NodeBuilder builder) {
        if (templateName.empty()) return builder.fillBody(view, *document_);
        const Node* root = link(templateName);
        // Unlike createDisplayObjectByLink, which returns none, this throws: the caller holds a
        // view that would stay empty. `naming` adds the layout's name to the message.
        if (!root) throw std::runtime_error("it has no template \"" + std::string(templateName) + "\"");
        builder.fillContainer(view, *root);
    });
    if (!BuildWatch::onBuilt) return;
    // Reached only when the build has succeeded. The name is copied into a string, since the view
    // passed in may not outlive the call, and the function makes a new object instead of filling
    // `view` again.
    BuildWatch::onBuilt(&view, [self = Ref(this), name = std::string(templateName)] {
        return name.empty() ? Ref<DisplayObject>(self->parseUI()) : self->createDisplayObjectByLink(name);
    });
}

} // namespace zizod
