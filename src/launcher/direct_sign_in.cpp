/*
 * Signs in with an account from the command line and enters the game without the launcher's pages.
 * Once the layout has loaded, it uses the given gateway or asks `ServerFinder` for one. Both ways
 * end in `enterGame`.
 */
#include "launcher/direct_sign_in.h"

#include "channel/direct_coop_sdk.h"
#include "game/main.h"
#include "launcher/server_finder.h"
#include "launcher/windows/dialogs.h"
#include "launcher/windows/root.h"
#include "shell/gettext.h"
#include "ui/builder/launcher_layout.h"

namespace zizod::launcher {
namespace {

// The kit and the selected server must be in place before `Main::main`, which starts the game with
// them.
void enterGame(const std::string& account, const zizod::ServerVO& server) {
    make<DirectCoopSdk>()->accountId = account;
    zizod::Servers::selectedServer = server;
    Main::main(&root(), Params::params());
}

void findServer(const std::string& account) {
    ServerFinder::instance().getInfo(root().scope(), {account, "varnelo"}, [account] {
        const ServerFinder& servers = ServerFinder::instance();
        const ServerVO* server = servers.defaultChoice();
        // Without a default choice the first server of the list is taken.
        if (!server) server = &servers.serverList.front();
        zizod::Servers::init(servers.json, server->id);
        enterGame(account, *server);
    });
}

} // namespace

void signInDirectly(const DirectSignIn& signIn) {
    loadLauncherLayout(root().scope(), [signIn] {
        loading(gettext("加载主模块"));
        // Port 0 stands for "no gateway given"; a host without a port is ignored.
        if (signIn.port == 0) return findServer(signIn.account);
        enterGame(signIn.account, {.id = "1", .host = signIn.host, .port = signIn.port, .serviceId = "1"});
    });
}

} // namespace zizod::launcher
