/*
 * Reads the configuration, settles the start parameters and hands over to the launcher or to the
 * direct sign-in. The parameters must be set up before the channel kit is made, since its name
 * comes from them. The launcher gets its way into the game and its restart before either sign-in
 * begins.
 */
#include "launcher/bootstrap.h"

#include "game/main.h"
#include "launcher/stand_in/channel_script.h"
#include "launcher/upgrade.h"
#include "platform/app.h"
#include "platform/files.h"
#include "shell/params.h"

namespace zizod::launcher {
namespace {

Ref<Xml> readConfiguration() {
    const char* chosen = std::getenv("ZIZOD_CONFIG");
    const Path file = chosen ? Path(chosen) : files::at(files::application, "config.xml");
    const auto text = files::read(file);
    if (!text) throw std::runtime_error("Can't read " + file.string());
    return readXml(*text, file);
}

} // namespace

void start(std::optional<DirectSignIn> direct, const std::string& channelScript) {
    StartParameters parameters{.xmlConfig = readConfiguration(), .page = App::get().parameters(), .nocache = true};
    if (!channelScript.empty()) {
        // Gets the parameters before `Params::setup` takes them over.
        playThroughChannel(channelScript, direct ? direct->account : "veteran", parameters);
        // Emptied so that the last line opens the launcher's pages instead of skipping them.
        direct.reset();
    }
    Params::setup(std::move(parameters));
    MiniCoopSdkProxy::instance(); // An unknown kit ends the start here, not later in an empty window.
    Main::restartLauncher = Upgrade::reCreate;
    Upgrade::prepare([](Ref<Container> root) { Main::main(root, Params::params()); });
    direct ? signInDirectly(*direct) : Upgrade::reCreate();
}

} // namespace zizod::launcher
