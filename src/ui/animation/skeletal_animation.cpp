/*
 * Shows skeleton figures on the animation clock and shares their parsed data through one cache. A
 * new figure looks there by id first; on a miss its files are read, provided `canInit` finds them,
 * and the result is stored. When the asset manager evicts an id, a listener drops the entry of
 * that name.
 */
#include "ui/animation/skeletal_animation.h"

#include <deque>

#include "display/atlas_text.h"
#include "shell/assets.h"
#include "shell/layers.h"

namespace zizod {
namespace {

using Cached = std::pair<std::string, Ref<SkeletonData>>;

/// Oldest first. Figures are the same for every player, so the cache outlives a login.
std::deque<Cached> cacheQueue;

/// Cached data holds its pictures, which would keep in memory what the budget has given up.
void followEvictions() {
    ZizodAssetManager& assets = Assets::second();
    assets.setEventListener(assets.scope(), ZizodAssetManager::ASSET_EVICTED, [](Event& event) {
        SkeletalAnimation::removeSkeletalDataFromCache(*event.get<std::string>());
    });
}

Ref<Atlas> atlasOf(const std::string& id) {
    if (SkeletalAnimation::useTextureAtlas) return Assets::getTextureAtlas(id);
    const Bytes* description = Assets::getByteArray(id);
    const auto picture = Assets::getTexture(id);
    return description && picture ? make<Atlas>(picture, *readAtlasText(*description, id + ".atlas")) : nullptr;
}

Ref<SkeletonData> dataOf(const std::string& id) {
    if (const auto found = std::ranges::find(cacheQueue, id, &Cached::first); found != cacheQueue.end())
        return found->second;
    if (!SkeletalAnimation::canInit(id)) return {};
    // `canInit` has just checked the sources that `atlasOf` reads, under the same flag; without
    // that check the dereferences here could meet null.
    const Ref<SkeletonData> data =
        SkeletonData::read(*Assets::getObject(id), *atlasOf(id), Layers::scaleFactor(), id + ".json");
    followEvictions();
    // A hit doesn't renew an entry's place, so with a limit of 10 the eleventh id pushes out the
    // first. A limit of 0 or less keeps nothing, yet the figure still gets its data; the `max`
    // with 0 also ends the loop once the queue is empty.
    if (data) cacheQueue.emplace_back(id, data);
    while (int(cacheQueue.size()) > std::max(SkeletalAnimation::maxCacheCount, 0)) cacheQueue.pop_front();
    return data;
}

} // namespace

SkeletalAnimation::SkeletalAnimation(const std::string& skeletonId, int frameCount, double fps)
    : Skeleton(dataOf(skeletonId)), IAnimation(*this, frameCount, fps, true) {
    setAnimationByName(0, "idle", true);
}

bool SkeletalAnimation::canInit(const std::string& skeletonId) {
    if (!Assets::getObject(skeletonId)) return false;
    if (useTextureAtlas) return bool(Assets::getTextureAtlas(skeletonId));
    return Assets::getByteArray(skeletonId) && Assets::getTexture(skeletonId);
}

void SkeletalAnimation::removeSkeletalDataFromCache(const std::string& skeletonId) {
    std::erase_if(cacheQueue, [&](const Cached& cached) { return cached.first == skeletonId; });
}

void SkeletalAnimation::showFrame(double passedTime, int) {
    visible(true);
    advance(passedTime);
}

} // namespace zizod
