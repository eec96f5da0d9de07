#pragma once

#include <deque>
#include <functional>
#include <map>
#include <memory>
#include <optional>

#include "base/event.h"
#include "base/text.h"
#include "base/value.h"
#include "display/atlas.h"

namespace zizod {

/// Loads files in batches and keeps what they hold under names: pictures as textures, atlas descriptions as atlases,
/// other XML and JSON as documents, all else as bytes, and so a figure's ".atlas" as well.
/// A file that is missing or broken is logged with its fault and posts "ioError", whose data is its location.
class AssetManager : public EventDispatcher {
public:
    /// Without a name it takes the file's, less folders, query and last ending. Returns the name.
    virtual std::string enqueueWithName(std::string location, std::string name = "");
    /// Loads all that is queued so far as one batch. Ratios rise to 1, also when files fail.
    /// An empty queue reports 1 inside the call. When the scope ends, the load goes on in silence.
    virtual void loadQueue(Scope& owner, std::function<void(double ratio)> onProgress);
    /// True from `enqueueWithName` until a batch takes the entry.
    bool isQueued(std::string name) const;
    std::vector<std::string> queuedNames() const;

    /// Every loaded picture comes through here, also that of an atlas.
    virtual void addTexture(std::string name, Ref<Texture> texture);
    void addTextureAtlas(std::string name, Ref<Atlas> atlas);
    void addXml(std::string name, Ref<Xml> xml);
    void addObject(std::string name, Value object);

    /// Single textures first, then parts of any atlas. What is missing is empty, never an error.
    virtual Ref<Texture> getTexture(std::string name);
    virtual Ref<Atlas> getTextureAtlas(std::string name);
    Ref<Xml> getXml(std::string name) const;
    const Value* getObject(std::string name) const;
    const Bytes* getByteArray(std::string name) const;

    /// Forgets everything of that name. What still draws a texture keeps it.
    virtual void remove(std::string name);
    /// Forgets everything, and drops the queue and the running batches without a report.
    virtual void purge();

protected:
    void onDispose() override;

private:
    struct Entry {
        std::string location, name;

        bool operator==(const Entry&) const = default;
    };
    struct Batch;
    struct Arrival;

    void arrived(Arrival arrival);
    void decodeSome();
    void take(Arrival& arrival);
    void decode(Arrival& arrival);
    void makeAtlas(const Entry& entry, const Xml& description);
    void attempt(const Entry& entry, const std::function<void()>& step);

    std::vector<Entry> queue_;
    std::deque<std::shared_ptr<Arrival>> arrivals_;
    Scope loading_;
    Task decoding_;
    std::map<std::string, Ref<Texture>> textures_;
    std::map<std::string, Ref<Atlas>> atlases_;
    std::map<std::string, Ref<Xml>> documents_;
    std::map<std::string, Value> objects_;
    std::map<std::string, Bytes> bytes_;
};

} // namespace zizod
