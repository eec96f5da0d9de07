#include "launcher/stand_in/channel_script.h"

#include "launcher/stand_in/scripted_context.h"
#include "platform/json.h"

namespace zizod::launcher {

void playThroughChannel(const Path& file, const std::string& account, StartParameters& parameters) {
    const auto text = files::read(file);
    if (!text) throw std::runtime_error("Can't read the channel's script " + file.string());
    const Value script = readJson(*text, file.string());
    if (!script["coop"].has("implClass")) throw std::runtime_error(file.string() + " names no kit.");

    const auto coop = make<Xml>();
    coop->name = "coop";
    for (const auto& [key, value] : script["coop"].members()) coop->attributes[key] = value.toText();
    Xml& config = *parameters.xmlConfig;
    // Former entries go first, so the script's kit is the one that a search by name finds.
    std::erase_if(config.children, [](const auto& child) { return child->name == "coop"; });
    config.children.push_back(coop);
    config.attributes["os"] = script["os"].text();

    // Shared by the contexts, so a value that one of them sets is seen by the others.
    const auto values = std::make_shared<ScriptedContext::Values>();
    (*values)["account"] = account;
    for (const auto& [key, value] : script["page"].members())
        parameters.page[key] = ScriptedContext::filled(value, *values);
    for (const auto& [id, functions] : script["contexts"].members())
        standIn(id, [values, functions = functions] { return make<ScriptedContext>(functions, values); });
}

} // namespace zizod::launcher
