/*
 * Holds the start parameters and the atlas map in one static object that the getters read. `setup`
 * stores the parameters and then derives the map from them; before it runs, the getters find an
 * empty `Xml`.
 */
#include "shell/params.h"

#include "base/text.h"

namespace zizod {
namespace {

/// They describe the installation, so they outlive a sign-in.
struct Settings {
    StartParameters parameters{.xmlConfig = make<Xml>()};
    std::map<std::string, std::string> atlasMap;
};

Settings& settings() {
    static Settings held;
    return held;
}

} // namespace

void Params::setup(StartParameters parameters) {
    if (!parameters.xmlConfig) parameters.xmlConfig = make<Xml>();
    // Stored before the loop, since `setting` reads the configuration back from here; the old
    // atlas map goes with the same assignment.
    settings() = {std::move(parameters), {}};
    for (const auto& entry : split(setting("res", "atlasMap"), ';')) {
        const auto sides = split(entry, ':');
        if (sides.size() != 2) continue;
        // Turned round for the lookup: "500:501,502" becomes 501 to 500 and 502 to 500.
        for (const auto& source : split(sides[1], ',')) settings().atlasMap[source] = sides[0];
    }
}

const StartParameters& Params::params() { return settings().parameters; }

Ref<Xml> Params::getXmlConfig() { return params().xmlConfig; }

std::string Params::setting(const std::string& element, const std::string& attribute) {
    const auto found = getXmlConfig()->child(element);
    return found ? found->attribute(attribute) : "";
}

std::string Params::getMappedAtlas(const std::string& id) {
    const auto found = settings().atlasMap.find(id);
    return found == settings().atlasMap.end() || found->second.empty() ? id : found->second;
}

} // namespace zizod
