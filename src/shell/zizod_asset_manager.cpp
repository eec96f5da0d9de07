/*
 * Adds a byte budget to the asset manager by counting textures as they come and go and letting an
 * LRU cache choose what to evict. A name enters the cache only if isEvictable accepts it, on use
 * or at the end of its batch, and leaves it when an owner keeps it. totalBytes_ must equal the sum
 * of textureBytes_, so both change together.
 */
#include "shell/zizod_asset_manager.h"

#include "base/math_util.h"
#include "base/text.h"
#include "platform/loop.h"
#include "shell/params.h"

#include <stdexcept>

namespace zizod {

ZizodAssetManager::ZizodAssetManager(int64_t maxMemory)
    : maxMemory_(maxMemory), evictable_([this] { return maxMemory_ >= 0 && totalBytes_ > maxMemory_; },
                                        [this](const std::string& name) { evict(name); }) {
    addEventListener(scope(), "ioError", [this](Event& event) { failed(*event.get<std::string>()); });
}

// The set counts owners: an asset kept by two scopes becomes evictable only after both have ended.
// The weak reference allows the manager to go before the owner does.
void ZizodAssetManager::keep(Scope& owner, const std::string& name) {
    kept_.insert(name);
    evictable_.forget(name);
    owner.atEnd([manager = Weak(this), name] {
        const auto self = manager.lock();
        if (!self) return;
        // extract takes out one entry; erase by name would drop the claims of the other owners
        // too.
        self->kept_.extract(name);
        self->used(name);
    });
}

bool ZizodAssetManager::inLoadingQueue(const std::string& name) const {
    return loading_.contains(name) || isQueued(name);
}

std::string ZizodAssetManager::enqueueWithName(std::string location, std::string name) {
    const StartParameters& params = Params::params();
    // A version of 7 turns a.png into a.png?r=7, while nocache puts a random number there so that
    // a cached copy isn't matched. With an empty version the location stays as it is.
    const std::string query = params.nocache ? numberText(MathUtil::intervalRandom(0, 1)) : params.version;
    if (!query.empty()) location += "?r=" + query;
    return AssetManager::enqueueWithName(std::move(location), std::move(name));
}

void ZizodAssetManager::loadQueue(Scope& owner, std::function<void(double)> onProgress) {
    const auto queued = queuedNames();
    const std::set<std::string> names(queued.begin(), queued.end());
    // Batches can overlap, so each adds its own entry, and a shared name stays protected until the
    // last of them ends.
    loading_.insert(names.begin(), names.end());
    // The books are kept under the manager's own scope: the batch goes on when its owner has gone.
    AssetManager::loadQueue(scope(),
                            [this, names, tell = Callback<double>(owner, std::move(onProgress))](double ratio) {
                                if (ratio < 1) return tell(ratio);
                                // Room is made before the batch can be evicted itself.
                                if (!names.empty()) evictable_.refreshUntilFit();
                                for (const auto& name : names) {
                                    loading_.extract(name);
                                    // Refreshing without removal keeps the first names of the
                                    // batch from being evicted while the rest are still being
                                    // entered.
                                    if (isEvictable(name)) evictable_.refreshWithoutRemove(name);
                                }
                                tell.once(1);
                                for (const auto& name : names) dispatchEventWith(ASSET_LOADED, false, name);
                            });
}

void ZizodAssetManager::addTexture(std::string name, Ref<Texture> texture) {
    // The old size goes first, or a replaced texture would count twice: with 1000 bytes in total,
    // replacing 400 by 100 gives 700.
    uncount(name);
    if (texture) totalBytes_ += textureBytes_[name] = texture->bytes();
    AssetManager::addTexture(std::move(name), std::move(texture));
}

Ref<Texture> ZizodAssetManager::getTexture(std::string name) {
    used(name);
    return AssetManager::getTexture(std::move(name));
}

Ref<Atlas> ZizodAssetManager::getTextureAtlas(std::string name) {
    used(name);
    return AssetManager::getTextureAtlas(std::move(name));
}

void ZizodAssetManager::remove(std::string name) {
    uncount(name);
    evictable_.forget(name);
    AssetManager::remove(std::move(name));
}

void ZizodAssetManager::purge() {
    AssetManager::purge();
    totalBytes_ = 0;
    // kept_ is left alone, since its owners may still be living and take out their own entries.
    textureBytes_.clear();
    loading_.clear();
    evictable_.clearCache();
}

bool ZizodAssetManager::isEvictable(const std::string& name) const {
    return textureBytes_.contains(name) && !kept_.contains(name) && !loading_.contains(name);
}

void ZizodAssetManager::used(const std::string& name) {
    if (isEvictable(name)) evictable_.refresh(name);
}

void ZizodAssetManager::uncount(const std::string& name) {
    if (const auto counted = textureBytes_.extract(name)) totalBytes_ -= counted.mapped();
}

void ZizodAssetManager::evict(const std::string& name) {
    remove(name);
    dispatchEventWith(ASSET_EVICTED, false, name);
}

void ZizodAssetManager::failed(const std::string& location) {
    // The query is cut off before the check, so a.png?r=1 and a.png?r=2 are reported as one file.
    if (!reported_.insert(location.substr(0, location.find('?'))).second) return;
    const std::string text = "ioError:" + location;
    if (Params::isDebug() && Params::isPC())
        Loop::get().report(std::make_exception_ptr(std::runtime_error(text)));
    else if (report)
        report(text);
}

} // namespace zizod
