#pragma once

#include "shell/zizod_asset_manager.h"

namespace zizod {

/// Knows where every kind of resource lies, and loads art into two managers: `common` keeps what all screens share,
/// `second` keeps the rest within a budget. Ask for what you need, then load it:
///
///     Assets::enqueueSkeletal(figure);
///     Assets::load(scope(), [this] { showFigure(); });
///
/// What is loaded or on its way isn't queued again. All that was asked for stays in memory while that scope lives.
class Assets {
public:
    static constexpr auto ASSET_LOADED = ZizodAssetManager::ASSET_LOADED;
    /// The manager that is to hold something; null leaves the choice to `Assets`.
    using Loader = ZizodAssetManager*;
    /// XML texts by name.
    using Documents = std::map<std::string, std::string>;

    /// Particle and font descriptions, once the layout bundle has been read.
    static inline std::optional<Documents> particleAmfData, bmfAmfData;

    static ZizodAssetManager& common();
    static ZizodAssetManager& second();
    /// Puts another in the place of the second.
    static void second(Ref<ZizodAssetManager> manager);
    /// Forgets all that is loaded, the bitmap fonts included.
    static void reset();

    static void enqueueUIXml(const std::string& fileName);
    static void enqueueUIJson(const std::string& fileName);
    /// The layout bundle, under the name "ui.bin".
    static void enqueueUIAMF();
    /// A layout's atlas, such as "101" or "1200:jpg". Numbers below 1000 are common.
    static void enqueueAtlas(const std::string& id, Loader loader = nullptr);
    /// The atlas that holds a background whose name begins with "bg_" or "bg2_".
    static void enqueueBg(const std::string& name);
    static void enqueueEffect(int id, Loader loader = nullptr);
    static void enqueueParticle(int id);
    static void enqueueBmf(const std::string& name, Loader loader = nullptr);
    static void enqueueSkeletal(int id, Loader loader = nullptr);
    static void enqueueIcon();
    /// The atlases "icon" and "heroicon". They are cut from what `enqueueIcon` loads, so they need a later batch.
    static void enqueueSubIcon();
    static void enqueueSkillName();
    /// One picture, named by its location. One that lies outside the resources is refused.
    static void enqueueRes(const std::string& location, Loader loader = nullptr);

    /// Loads all that was asked for since the last load, and waits for what another load has already begun.
    /// `done` comes once, also when files fail, and inside the call when all is there.
    static void load(Scope& owner, std::function<void()> done);
    /// The same, with ratios that rise to 1.
    static void loadQueue(Scope& owner, std::function<void(double ratio)> onProgress);

    /// These look into both managers. What is missing is empty.
    static Ref<Texture> getTexture(const std::string& name);
    static Ref<Atlas> getTextureAtlas(const std::string& name);
    static Ref<Xml> getXml(const std::string& name);
    static const Value* getObject(const std::string& name);
    static const Bytes* getByteArray(const std::string& name);

    /// The icon of an item or skill, else the small one of a hero.
    static Ref<Texture> getIconPath(int id);
    static Ref<Texture> getHeroIconPath(int id, bool big = false, bool gray = false);
    static Ref<Texture> getSkillName(int id);
    static Ref<Texture> getBattleBg(int id);

    /// Where to load a packaged path from: on a phone a downloaded copy wins, file by file.
    static std::string getBaseUrlForFilePath(const std::string& path);
    /// The location of a file in a folder of the resources; empty for a name that would lead elsewhere.
    static std::string location(const std::string& folder, const std::string& fileName);

    static std::string getSoundPath(const std::string& name) { return location("sound", name + ".mp3"); }
    static std::string getVideoPath(const std::string& name = "startMv") { return location("video", name + ".mp4"); }
    static std::string getSensitivity(const std::string& name) { return location("sensitivity", name + ".txt"); }
    static std::string getDataConfigPath(const std::string& name, const std::string& ending) {
        return location("data", name + ending);
    }
    static std::string getHeroPath(const std::string& name) { return location("herobg", name + ".jpg"); }
    static std::string getBigEquipicon(int id) { return location("equipicon", std::to_string(id) + ".png"); }
    static std::string getExloadPath(const std::string& fileName) { return location("exLoad", fileName); }

private:
    static bool isResource(const std::string& location);
};

} // namespace zizod
