/*
 * Takes queued files through fetching, unpacking and storing under names. loadQueue() fetches each
 * entry of a batch, arrived() lines up the results, failures included, and a task run each frame
 * calls decodeSome(), which passes them to take() in order of arrival. Only unpack() runs on other
 * threads, and it works on a file handed over to it, not on the manager's maps. Atlases wait in
 * their Batch until its last file has been taken, because their pictures may arrive after them.
 */
#include "display/asset_manager.h"

#include "display/atlas_text.h"
#include "display/gpu/surface.h"
#include "platform/bad_document.h"
#include "platform/http.h"
#include "platform/json.h"
#include "platform/loop.h"

#include <algorithm>
#include <filesystem>
#include <future>

namespace zizod {
namespace {

// The time is checked between files, so a single slow one can still overrun it.
constexpr Ms DECODING_PER_FRAME{8};
constexpr int PICTURES_AT_ONCE = 6;

// Drops a query: "ui/a.png?v=3" gives "ui/a.png". Without a question mark find() returns npos and
// substr() keeps the whole string.
std::filesystem::path fileOf(const std::string& location) { return location.substr(0, location.find('?')); }

bool isPicture(const std::string& location) {
    const std::string ending = lowerCase(fileOf(location).extension());
    return ending == ".png" || ending == ".jpg" || ending == ".jpeg";
}

/// A picture that only has to become a texture.
struct Unpacked {
    Ref<Texture> texture() const { return surface ? make<Texture>(surface, 1) : Texture::from(tooLarge); }

    std::shared_ptr<Surface> surface = {};
    Bitmap tooLarge = {};
};

/// What takes time; it may run on any thread.
Unpacked unpack(const Bytes& file, const std::string& name) {
    Bitmap bitmap = readPicture(file, name);
    // A picture with a side above the limit gets no surface. texture() then makes it from the
    // bitmap, and it can't be shared through knownPictures().
    if (std::max(bitmap.width, bitmap.height) > Sheet::LARGEST_SIDE) return {.tooLarge = std::move(bitmap)};
    const auto surface =
        std::make_shared<Surface>(Surface{bitmap.width, bitmap.height, Pixels(std::move(bitmap.pixels))});
    // Done here so that the cost falls on the unpacking thread and not on a frame.
    surface->pixels.pack();
    return {surface};
}

/// The pictures in memory, by the hash of their files: the launcher and the game have the same letters.
std::map<size_t, std::weak_ptr<Surface>>& knownPictures() {
    // Weak pointers, so the map itself keeps no picture in memory; an entry whose surface is gone
    // counts as unknown.
    static std::map<size_t, std::weak_ptr<Surface>> known;
    return known;
}

template<class Map> typename Map::mapped_type refIn(const Map& map, const std::string& name) {
    const auto found = map.find(name);
    return found == map.end() ? nullptr : found->second;
}

// The address survives the adding of other names, since std::map doesn't move its elements, but
// not remove() or purge().
template<class Map> const typename Map::mapped_type* addressIn(const Map& map, const std::string& name) {
    const auto found = map.find(name);
    return found == map.end() ? nullptr : &found->second;
}

} // namespace

struct AssetManager::Batch {
    size_t size = 0, done = 0;
    Callback<double> onProgress;
    /// They wait for the end of the batch, when their pictures have come.
    std::vector<std::pair<Entry, Ref<Xml>>> atlases;
};

struct AssetManager::Arrival {
    /// A large picture takes many frames to unpack, so another thread does it. False for any other file.
    bool unpackPicture() {
        // This is asked again each frame while the file waits; a valid future shows that the work
        // has already begun and must not start twice.
        if (!picture.valid() && bytes && isPicture(entry.location)) {
            // The hash has to be taken before the bytes are moved to the other thread.
            hash = std::hash<Bytes>()(*bytes);
            if (const auto surface = knownPictures()[hash].lock()) {
                std::promise<Unpacked> known;
                known.set_value({surface});
                picture = known.get_future();
            } else {
                // Moving the contents leaves the optional engaged, so take() still counts the file
                // as read.
                picture = std::async(std::launch::async, unpack, std::move(*bytes), fileOf(entry.location).string());
            }
        }
        return picture.valid();
    }
    Ref<Texture> texture() {
        // get() waits if need be, rethrows what unpack() threw, so that attempt() can log it, and
        // leaves the future invalid; it works only once.
        const Unpacked unpacked = picture.get();
        knownPictures()[hash] = unpacked.surface;
        return unpacked.texture();
    }
    bool busy() const { return picture.valid() && picture.wait_for(Ms(0)) != std::future_status::ready; }

    std::shared_ptr<Batch> batch;
    Entry entry;
    std::optional<Bytes> bytes;
    size_t hash = 0;
    std::future<Unpacked> picture = {};
};

std::string AssetManager::enqueueWithName(std::string location, std::string name) {
    // "img/hero.png?v=2" becomes "hero", and "hero.v2.png" becomes "hero.v2".
    if (name.empty()) name = fileOf(location).stem();
    const Entry entry = {std::move(location), name};
    // Only the same location under the same name is a duplicate; under a second name the file is
    // loaded again.
    if (!disposed() && std::ranges::find(queue_, entry) == queue_.end()) queue_.push_back(entry);
    return name;
}

void AssetManager::loadQueue(Scope& owner, std::function<void(double)> onProgress) {
    // Only the report is bound to the owner. The fetches belong to loading_, so they outlast it.
    const Callback<double> report(owner, std::move(onProgress));
    if (queue_.empty()) return report.once(1);
    const auto batch = std::make_shared<Batch>(Batch{.size = queue_.size(), .onProgress = report});
    // The queue is emptied before the first fetch, so a file queued from then on belongs to the
    // next batch.
    for (const Entry& entry : std::exchange(queue_, {}))
        fetch(
            loading_, {entry.location},
            [=, this](Bytes bytes) {
                arrived({batch, entry, std::move(bytes)});
            },
            [=, this] {
                arrived({batch, entry, std::nullopt});
            });
}

bool AssetManager::isQueued(std::string name) const { return std::ranges::count(queue_, name, &Entry::name) > 0; }

std::vector<std::string> AssetManager::queuedNames() const {
    std::vector<std::string> names;
    for (const Entry& entry : queue_) names.push_back(entry.name);
    return names;
}

void AssetManager::arrived(Arrival arrival) {
    arrivals_.push_back(std::make_shared<Arrival>(std::move(arrival)));
    // One task serves all batches; it is started when none is active and cancelled when nothing is
    // left to decode.
    if (!decoding_.active())
        decoding_ = Loop::get().each(loading_, Loop::Turn::input, [this](double) { decodeSome(); });
}

void AssetManager::decodeSome() {
    // Listeners called from take() may let go of the manager, and the loop still needs arrivals_
    // afterwards.
    const Ref<AssetManager> keep = this;
    Loop& loop = Loop::get();
    // Stepped time stands still inside a frame, so there everything is decoded at once.
    const Ms deadline = loop.now() + DECODING_PER_FRAME;
    while (!arrivals_.empty() && loop.now() < deadline) {
        int unpacking = 0;
        // Starts pictures ahead of their turn, at most six from the front. Those unpacked but
        // still waiting count too, which limits how many pile up behind a slow one.
        for (const auto& waiting : arrivals_)
            if (waiting->unpackPicture() && ++unpacking == PICTURES_AT_ONCE) break;
        const auto arrival = arrivals_.front();
        // Files are taken strictly in order, so even a small one waits behind a busy picture until
        // a later frame. With stepped time the loop goes on, and get() waits instead.
        if (arrival->busy() && !loop.stepped()) return;
        // Taken off the line first, since a listener may call purge() and clear arrivals_; the
        // local pointer keeps this one alive.
        arrivals_.pop_front();
        loop.event([&] { take(*arrival); });
    }
    if (arrivals_.empty()) decoding_.cancel();
}

void AssetManager::take(Arrival& arrival) {
    Batch& batch = *arrival.batch;
    attempt(arrival.entry, [&] {
        if (!arrival.bytes) throw std::runtime_error("it can't be read");
        decode(arrival);
    });
    // Failed files count as done, or the batch would never end. Four files report 0.25, 0.5 and
    // 0.75, and 1 follows only after the atlases are made.
    if (++batch.done < batch.size) return batch.onProgress(1.0 * batch.done / batch.size);
    for (const auto& atlas : batch.atlases) attempt(atlas.first, [&] { makeAtlas(atlas.first, *atlas.second); });
    batch.onProgress.once(1);
}

void AssetManager::decode(Arrival& arrival) {
    Batch& batch = *arrival.batch;
    const Entry& entry = arrival.entry;
    Bytes& bytes = *arrival.bytes;
    const std::filesystem::path file = fileOf(entry.location);
    const std::string ending = lowerCase(file.extension());
    // Pictures come first because their bytes have been moved away and only the future holds the
    // result.
    if (arrival.picture.valid()) {
        addTexture(entry.name, arrival.texture());
    } else if (ending == ".json") {
        addObject(entry.name, readJson(bytes, file));
    } else if (ending == ".atlas") {
        batch.atlases.emplace_back(entry, readAtlasText(bytes, file));
        // This must follow readAtlasText(), since the move empties the bytes it reads.
        bytes_[entry.name] = std::move(bytes);
    } else if (ending == ".xml" || ending == ".fnt" || ending == ".ui") {
        const Ref<Xml> document = readXml(bytes, file);
        // The root element decides, not the ending: an atlas waits for its picture, while other
        // documents are stored at once.
        if (document->name == "TextureAtlas")
            batch.atlases.emplace_back(entry, document);
        else
            addXml(entry.name, document);
    } else {
        bytes_[entry.name] = std::move(bytes);
    }
}

void AssetManager::makeAtlas(const Entry& entry, const Xml& description) {
    // A picture loaded under the atlas's own name goes first; otherwise imagePath names it, so
    // "img/ui.png" asks for "ui".
    Ref<Texture> picture = refIn(textures_, entry.name);
    if (!picture) picture = getTexture(fileOf(description.attribute("imagePath")).stem());
    addTextureAtlas(entry.name, make<Atlas>(picture, description));
}

void AssetManager::attempt(const Entry& entry, const std::function<void()>& step) {
    try {
        return step();
    } catch (const BadDocument& error) {
        logLine(error.what());
    } catch (const std::exception& error) {
        logLine(fileOf(entry.location).string() + ": " + error.what());
    }
    // A listener may throw; the batch must end all the same.
    Loop::get().event([&] { dispatchEventWith("ioError", false, entry.location); });
}

void AssetManager::addTexture(std::string name, Ref<Texture> texture) { textures_[name] = std::move(texture); }

void AssetManager::addTextureAtlas(std::string name, Ref<Atlas> atlas) {
    // An empty atlas is ignored, which leaves one already stored in place and spares lookups a
    // null check.
    if (atlas) atlases_[name] = std::move(atlas);
}

void AssetManager::addXml(std::string name, Ref<Xml> xml) { documents_[name] = std::move(xml); }

void AssetManager::addObject(std::string name, Value object) { objects_[name] = std::move(object); }

Ref<Texture> AssetManager::getTexture(std::string name) {
    // An atlas may hold a part of its own name; then that is meant, not the atlas's whole picture.
    if (const auto atlas = refIn(atlases_, name))
        if (auto part = atlas->texture(name)) return part;
    if (auto single = refIn(textures_, name)) return single;
    // The map is sorted, so when several atlases hold the part, the one whose name sorts first
    // supplies it.
    for (const auto& [atlasName, atlas] : atlases_)
        if (auto part = atlas->texture(name)) return part;
    return {};
}

Ref<Atlas> AssetManager::getTextureAtlas(std::string name) { return refIn(atlases_, name); }

Ref<Xml> AssetManager::getXml(std::string name) const { return refIn(documents_, name); }

const Value* AssetManager::getObject(std::string name) const { return addressIn(objects_, name); }

const Bytes* AssetManager::getByteArray(std::string name) const { return addressIn(bytes_, name); }

// Queued and running loads aren't touched, so a file still on its way can bring the name back.
void AssetManager::remove(std::string name) {
    textures_.erase(name);
    atlases_.erase(name);
    documents_.erase(name);
    objects_.erase(name);
    bytes_.erase(name);
}

void AssetManager::purge() {
    // Renewed first, to cut off the fetches under way before the stores are emptied; otherwise a
    // late file could fill them again.
    loading_.renew();
    queue_.clear();
    arrivals_.clear();
    textures_.clear();
    atlases_.clear();
    documents_.clear();
    objects_.clear();
    bytes_.clear();
}

void AssetManager::onDispose() { purge(); }

} // namespace zizod
