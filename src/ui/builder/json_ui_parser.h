#pragma once

#include <functional>
#include <memory>
#include <set>
#include <unordered_map>

#include "display/atlas.h"
#include "ui/layout/layout_document.h"
#include "ui/ui_sprite.h"

namespace zizod {

class ZizodAssetManager;

/// Serves one layout: loads the art that it lists, and builds its body and its templates as often as asked.
/// Screens rarely meet it; they make view classes, or ask `CommonUIs`.
class JsonUIParser : public Counted {
public:
    using Done = std::function<void()>;

    /// `uiName` is the layout's file name, such as "114.ui".
    explicit JsonUIParser(std::string uiName) : uiName_(std::move(uiName)) {}

    const std::string& uiName() const { return uiName_; }
    /// None until a layout has been given.
    const LayoutDocument* document() const { return document_.get(); }
    /// Its art has been loaded at least once.
    bool isPrepared() const { return prepared_; }

    /// Takes a layout and loads its art, which then stays in memory while `owner` lives. `done` comes once, inside the
    /// call when nothing was missing. Any number of loads may run at once.
    void loadUIByData(Scope& owner, std::shared_ptr<const LayoutDocument> document, Done done);
    /// Takes a layout whose art is there already: `manager` becomes the second of `Assets`, for the whole program.
    /// `done` comes inside the call.
    void loadUIByJsonAndAsset(std::shared_ptr<const LayoutDocument> document, Ref<ZizodAssetManager> manager,
                              const Done& done);
    /// Loads again what has been evicted since.
    void refresh(Scope& owner, Done done);
    /// Gives up the layout's atlases; those of the common manager only if asked.
    void disposeTexture(bool includeCommon = true);

    /// A new body, as an object of the layout's root view class.
    Ref<UISprite> parseUI();
    bool hasLink(std::string_view name) const { return link(name); }
    /// A new object of one of its templates; none when it has no such template.
    Ref<DisplayObject> createDisplayObjectByLink(std::string_view name);
    /// None for a kind that nobody builds. An error names the layout.
    Ref<DisplayObject> createDisplayObject(const Node& node);
    /// Builds a template, or for an empty name the body, into a view that exists already.
    void buildInto(UISprite& view, std::string_view templateName);

    /// Where its art is loaded; none leaves the choice to `Assets`.
    ZizodAssetManager* assetManager = nullptr;

protected:
    /// A layout that has to do without the game's assets and scale replaces these.
    virtual void loadArt(Scope& owner, Done done);
    virtual Ref<Texture> findTexture(const std::string& name) const;
    virtual Ref<Xml> findParticles(const std::string& id) const;
    virtual double scaleFactor() const;
    /// Runs when the art has been loaded for the first time: makes the templates known to `CommonUIs::createUI`.
    virtual void parseLinks();

    void uiName(std::string name) { uiName_ = std::move(name); }
    void setDocument(std::shared_ptr<const LayoutDocument> document);
    void enqueue() const;

private:
    friend class NodeBuilder;

    void addFonts() const;
    void finish(const Done& done);
    const Node* link(std::string_view name) const;
    template<class Build> auto naming(const Build& build);

    std::string uiName_;
    std::shared_ptr<const LayoutDocument> document_;
    std::unordered_map<std::string_view, const Node*> links_;
    std::map<int, std::shared_ptr<FrameTable>> frameCache_;
    std::set<std::string> reported_;
    bool prepared_ = false;
};

} // namespace zizod
