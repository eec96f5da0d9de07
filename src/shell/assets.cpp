/*
 * Collects requests for art, loads them in batches through two managers, and finds the results by
 * name. A request goes through `need`, which notes the name and queues what isn't there yet;
 * `loadQueue` then takes the noted names, keeps them for the caller's scope and runs both
 * managers. The getters ask the common manager first and the second one after it. Managers, font
 * names and open requests live in one `Library`, which `reset` replaces as a whole.
 */
#include "shell/assets.h"

#include "base/text.h"
#include "display/bitmap_font.h"
#include "platform/loop.h"
#include "shell/params.h"

#include <algorithm>
#include <array>

namespace zizod {
namespace {

/// Holds the art of a battle with its figures, so that one after the other loads next to nothing.
constexpr int64_t screenArtBudget = 40 << 20;
constexpr int firstScreenAtlas = 1000;

/// Art belongs to the installation and outlives a sign-in.
struct Library {
    Ref<ZizodAssetManager> common = make<ZizodAssetManager>(ZizodAssetManager::noBudget);
    Ref<ZizodAssetManager> second = make<ZizodAssetManager>(screenArtBudget);
    std::set<std::string> fonts;
    std::vector<std::string> asked; // Since the last load, queued or not.
    // Holds the requested art between the request and the load, whose owner then takes over.
    Scope keptUntilLoad;
};

std::optional<Library> held;

// Made at first use. `reset` puts a new object in its place, so don't hold on to the reference
// across that call.
Library& library() { return held ? *held : held.emplace(); }

bool isOnItsWay(const std::string& name) {
    return Assets::common().inLoadingQueue(name) || Assets::second().inLoadingQueue(name);
}

/// Notes that the next load needs an asset, and queues its files unless it is there or on its way.
void need(ZizodAssetManager& loader, const std::string& name, bool loaded, const std::vector<std::string>& locations) {
    // The name is noted even if nothing gets queued, because the next load must keep the asset for
    // its owner and wait for it if another batch brings it.
    library().asked.push_back(name);
    // This goes to the second manager whichever loader was chosen, since the common one has no
    // budget to keep within.
    Assets::second().keep(library().keptUntilLoad, name);
    if (loaded || isOnItsWay(name)) return;
    // An empty location is a name that `location` refused. It is skipped, and the batch loads
    // without it.
    for (const auto& location : locations)
        if (!location.empty()) loader.enqueueWithName(location, name);
}

// Description and picture are queued under the same name, so one check covers the pair.
void needAtlas(ZizodAssetManager& loader, const std::string& folder, const std::string& name, const char* ending) {
    need(loader, name, bool(Assets::getTextureAtlas(name)),
         {Assets::location(folder, name + ".xml"), Assets::location(folder, name + ending)});
}

// The setting is searched for the kind as a substring: with "ui,icon" both of these end in ".aaa",
// and "bg" keeps its plain ending.
const char* pictureEnding(std::string_view kind, const char* plain = ".png") {
    return Params::params().useCompressedTextures.find(kind) == std::string::npos ? plain : ".aaa";
}

// Takes a description from the bundle instead of a file, and only while none is held under that
// name.
void addFromBundle(const std::optional<Assets::Documents>& bundle, const std::string& name) {
    if (!bundle || Assets::getXml(name)) return;
    const auto found = bundle->find(name);
    if (found == bundle->end()) return;
    // A broken description is reported, and the screen that asks for it loads all the same.
    Loop::get().event([&] { Assets::common().addXml(name, readXml(found->second, name)); });
}

Ref<Texture> partOf(const std::string& atlasName, const std::string& prefix, int64_t number) {
    const auto atlas = Assets::getTextureAtlas(atlasName);
    return atlas ? atlas->texture(prefix + std::to_string(number)) : nullptr;
}

/// Some of the names may be in the batch of another load.
void finishWhenThere(Scope& owner, const std::vector<std::string>& names, const Callback<double>& tell) {
    // A name that is no longer on its way counts as finished, whether its files arrived or failed.
    if (std::ranges::none_of(names, isOnItsWay)) return tell.once(1);
    // Looks again from the loop instead of blocking. The timer hangs on the owner, which the
    // callback borrows by reference.
    Loop::get().after(owner, Ms(0), [&owner, names, tell] { finishWhenThere(owner, names, tell); });
}

} // namespace

ZizodAssetManager& Assets::common() { return *library().common; }

ZizodAssetManager& Assets::second() { return *library().second; }

// Nothing moves over from the former manager, so the getters no longer find what only that one
// held. Names already noted stay in `asked`.
void Assets::second(Ref<ZizodAssetManager> manager) { library().second = std::move(manager); }

void Assets::reset() {
    common().dispose();
    second().dispose();
    // The fonts must go while their names are still known, because the next step replaces the
    // library together with its list.
    for (const auto& font : library().fonts) removeBitmapFont(font);
    held.emplace();
}

void Assets::enqueueUIXml(const std::string& fileName) {
    need(common(), fileName, bool(getXml(fileName)), {location("ui", fileName)});
}

void Assets::enqueueUIJson(const std::string& fileName) {
    need(common(), fileName, getObject(fileName), {location("ui", fileName)});
}

// Counts as not loaded, so a request reads the bundle again unless it is on its way at that
// moment.
void Assets::enqueueUIAMF() { need(common(), "ui.bin", false, {location("ui", "ui.bin")}); }

void Assets::enqueueAtlas(const std::string& id, Loader loader) {
    // In "1200:jpg" the mark stands at 4, which leaves "1200" to be mapped and selects ".jpg".
    // Without a mark `substr` takes the whole id.
    const size_t mark = id.find(":jpg");
    const std::string name = Params::getMappedAtlas(id.substr(0, mark));
    // The mapped name decides, not the id. One that is no number falls back to 1000 and so goes to
    // the second manager.
    if (!loader) loader = toWhole(name, firstScreenAtlas) < firstScreenAtlas ? &common() : &second();
    needAtlas(*loader, "ui", name, pictureEnding("ui", mark == id.npos ? ".png" : ".jpg"));
}

void Assets::enqueueBg(const std::string& name) {
    // The underscore keeps the two apart: "bg2_5" doesn't begin with "bg_".
    for (const std::string atlas : {"bg", "bg2"})
        if (name.starts_with(atlas + "_")) needAtlas(second(), atlas, atlas, pictureEnding("bg"));
}

void Assets::enqueueEffect(int id, Loader loader) {
    needAtlas(loader ? *loader : second(), "effect", std::to_string(id), ".png");
}

void Assets::enqueueParticle(int id) {
    // The description is stored under the particle's own id, while the pictures of all particles
    // share one atlas.
    addFromBundle(particleAmfData, std::to_string(id));
    needAtlas(common(), "particle", "particle", ".png");
}

void Assets::enqueueBmf(const std::string& name, Loader loader) {
    // Noted before the early returns, so that `reset` removes the font wherever it came from.
    library().fonts.insert(name);
    if (findBitmapFont(name)) return;
    // Once the bundle has been read it is the only source: a font that it lacks isn't looked for
    // as a file.
    if (bmfAmfData) return addFromBundle(bmfAmfData, name);
    need(loader ? *loader : common(), name, bool(getXml(name)), {location("bmf", name + ".fnt")});
}

void Assets::enqueueSkeletal(int id, Loader loader) {
    const std::string name = std::to_string(id);
    // The three files share one name, and the parsed object is the sign that the skeleton is
    // loaded.
    need(loader ? *loader : second(), name, getObject(name),
         {location("spine", name + ".atlas"), location("spine", name + ".json"),
          location("spine", name + pictureEnding("spine"))});
}

void Assets::enqueueIcon() {
    for (const char* atlas : {"iconall", "heroiconall"}) needAtlas(common(), "icon", atlas, pictureEnding("icon"));
}

void Assets::enqueueSubIcon() {
    for (const std::string atlas : {"icon", "heroicon"})
        need(common(), atlas, bool(getTextureAtlas(atlas)), {location("icon", atlas + ".xml")});
}

void Assets::enqueueSkillName() { needAtlas(second(), "skillName", "skillName", pictureEnding("skillName")); }

void Assets::enqueueRes(const std::string& location, Loader loader) {
    const bool loaded = bool(getTexture(location));
    // A refused location isn't noted, so the next load neither waits for it nor keeps it.
    if (!loaded && !isResource(location)) return logLine("Not a resource: " + location);
    need(loader ? *loader : second(), location, loaded, {location});
}

void Assets::load(Scope& owner, std::function<void()> done) {
    loadQueue(owner, [done = std::move(done)](double ratio) {
        if (ratio >= 1 && done) done();
    });
}

void Assets::loadQueue(Scope& owner, std::function<void(double)> onProgress) {
    // Taking the list empties it, so what is requested from here on belongs to the next load.
    const auto names = std::exchange(library().asked, {});
    // The owner's hold must begin before the temporary one is renewed; otherwise the budget could
    // claim the art in between.
    for (const auto& name : names) second().keep(owner, name);
    library().keptUntilLoad.renew();

    const Callback<double> tell(owner, std::move(onProgress));
    const auto ratios = std::make_shared<std::array<double, 2>>();
    // These copies keep both managers alive if a callback resets or replaces them during the loop.
    const std::array managers = {library().common, library().second};
    for (size_t i = 0; i < managers.size(); ++i)
        managers[i]->loadQueue(owner, [&owner, names, tell, ratios, i](double ratio) {
            (*ratios)[i] = ratio;
            // With one manager at 1 and the other at 0.5 this gives 0.75. It reaches 1 only when
            // both have finished.
            const double mean = (ratios->front() + ratios->back()) / 2;
            mean < 1 ? tell(mean) : finishWhenThere(owner, names, tell);
        });
}

Ref<Texture> Assets::getTexture(const std::string& name) {
    const auto found = common().getTexture(name);
    return found ? found : second().getTexture(name);
}

Ref<Atlas> Assets::getTextureAtlas(const std::string& name) {
    const auto found = common().getTextureAtlas(name);
    return found ? found : second().getTextureAtlas(name);
}

Ref<Xml> Assets::getXml(const std::string& name) {
    const auto found = common().getXml(name);
    return found ? found : second().getXml(name);
}

const Value* Assets::getObject(const std::string& name) {
    const auto found = common().getObject(name);
    return found ? found : second().getObject(name);
}

const Bytes* Assets::getByteArray(const std::string& name) {
    const auto found = common().getByteArray(name);
    return found ? found : second().getByteArray(name);
}

Ref<Texture> Assets::getIconPath(int id) {
    const auto found = partOf("icon", "icon", id);
    return found ? found : getHeroIconPath(id);
}

Ref<Texture> Assets::getHeroIconPath(int id, bool big, bool gray) {
    // Big appends a 0 and gray a 1: hero 12 gives 120 when big, 121 when gray and 1201 when both.
    // The 64 bits leave room for the two extra digits.
    int64_t number = id;
    if (big) number *= 10;
    if (gray) number = number * 10 + 1;
    return partOf("heroicon", "icon", number);
}

Ref<Texture> Assets::getSkillName(int id) { return partOf("skillName", "skillName_", id); }

Ref<Texture> Assets::getBattleBg(int id) { return partOf("bg", "bg_10011_", id); }

} // namespace zizod
