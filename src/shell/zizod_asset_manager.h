#pragma once

#include "base/lru_cache.h"
#include "display/asset_manager.h"

#include <set>
#include <variant>

namespace zizod {

/// An asset manager with a budget for its textures. While it is over the budget it forgets the art that was used
/// longest ago, but none that is kept for a living owner; and whatever still draws a forgotten texture goes on doing
/// so.
class ZizodAssetManager : public AssetManager {
public:
    /// Posted for each name of a batch when that ends, loaded or not. The data is the name.
    static constexpr auto ASSET_LOADED = "Assets.ASSET_LOADED";
    /// Posted when the budget has taken an asset. The data is the name.
    static constexpr auto ASSET_EVICTED = "Assets.ASSET_EVICTED";
    static constexpr int64_t noBudget = -1;

    /// Tells the server of a file that can't be loaded, once for each file. The game fills it.
    static inline std::function<void(const std::string& text)> report;

    explicit ZizodAssetManager(int64_t maxMemory = 40 << 20);

    /// The bytes of the textures that it holds, and how many it should hold at most.
    int64_t totalBytes() const { return totalBytes_; }
    int64_t maxMemory() const { return maxMemory_; }
    void maxMemory(int64_t bytes) { maxMemory_ = bytes; }

    /// Protects an asset from eviction until the owner ends. It need not be loaded yet.
    void keep(Scope& owner, const std::string& name);
    /// True from queueing until the end of the batch.
    bool inLoadingQueue(const std::string& name) const;

    std::string enqueueWithName(std::string location, std::string name = "") override;
    void loadQueue(Scope& owner, std::function<void(double ratio)> onProgress) override;
    void addTexture(std::string name, Ref<Texture> texture) override;
    Ref<Texture> getTexture(std::string name) override;
    Ref<Atlas> getTextureAtlas(std::string name) override;
    void remove(std::string name) override;
    void purge() override;

private:
    bool isEvictable(const std::string& name) const;
    void used(const std::string& name);
    void uncount(const std::string& name);
    void evict(const std::string& name);
    void failed(const std::string& location);

    int64_t totalBytes_ = 0, maxMemory_;
    std::map<std::string, int64_t> textureBytes_;
    std::multiset<std::string> loading_, kept_;
    std::set<std::string> reported_;
    LRUCache<std::string, std::monostate> evictable_; // Kept assets aren't in it.
};

} // namespace zizod
