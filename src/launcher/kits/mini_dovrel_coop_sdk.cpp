/*
 * Turns the parameters of the hosting page into a sign-in and a server choice before it reports
 * success. The path is init(), fetchServers(), chooseServer(), and the success event comes at its
 * end. loginJsonData carries the parameters through these steps and on to the game's kit.
 */
#include "launcher/kits/mini_dovrel_coop_sdk.h"

#include "channel/dovrel_coop_sdk.h"
#include "launcher/server_finder.h"
#include "launcher/windows/dialogs.h"
#include "shell/gettext.h"

namespace zizod::launcher {

void MiniDovrelCoopSdk::init(const std::map<std::string, std::string>& pageParameters) {
    const auto testLogin = Params::isDev() ? Params::getXmlConfig()->child("testLogin") : nullptr;
    // The configured test login stands in when a development build gets no page parameters;
    // parameters that are given win.
    const auto& given = pageParameters.empty() && testLogin ? testLogin->attributes : pageParameters;
    loginJsonData = Value::map({given.begin(), given.end()});
    lookup_.renew();
    clearLoading();
    if (loginJsonData["openid"].text().empty()) return alert(lookup_, gettext("请从平台页面进入游戏"), exitApp);
    fetchServers();
}

void MiniDovrelCoopSdk::fetchServers() {
    const std::string channel = loginJsonData["pf"].text();
    ServerFinder::instance().getInfo(lookup_, {loginJsonData["openid"].text(), channel, channel},
                                     [this] { chooseServer(); });
}

void MiniDovrelCoopSdk::chooseServer() {
    const ServerVO* server = ServerFinder::instance().findById(loginJsonData["serverid"].text());
    if (!server || !server->enable)
        return alert(lookup_, gettext(server ? "服务器维护中，请稍后再试" : "找不到所选的服务器"),
                     [this] { fetchServers(); });
    ServerFinder::instance().select(server->id);
    dispatchEventWith(SDK_INIT_SUCCESS_EVENT);
}

void MiniDovrelCoopSdk::gameLogin() { make<DovrelCoopSdk>(page_, loginJsonData); }

} // namespace zizod::launcher
