#include "launcher/bootstrap.h"

#include "game/main.h"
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

void start(const std::optional<DirectSignIn>& direct) {
    Params::setup({.xmlConfig = readConfiguration(), .page = App::get().parameters(), .nocache = true});
    CoopSdkProxy::instance(); // An unknown kit ends the start here, not later in an empty window.
    Main::restartLauncher = Upgrade::reCreate;
    Upgrade::prepare([](Ref<Container> root) { Main::main(root, Params::params()); });
    direct ? signInDirectly(*direct) : Upgrade::reCreate();
}

} // namespace zizod::launcher
