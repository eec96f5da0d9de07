/*
 * Opens the customer service window and asks before leaving the game, handing the real work to the
 * shared managers.
 */
#include "channel/corvane_coop_sdk.h"

#include "channel/customer_service.h"
#include "connector/actions/other_action.h"
#include "connector/connector_manager.h"
#include "game/link/connector_client.h"
#include "platform/app.h"
#include "shell/gettext.h"
#include "shell/params.h"
#include "ui/tip_win.h"

namespace zizod {

void CorvaneCoopSdk::openCustomerService(int pageType) {
    if (Params::isPC()) return;
    // Serves both outcomes of the request: a failure opens the window with an empty token. It
    // copies pageType so that the callbacks do not depend on this call's stack.
    const auto open = [pageType](const std::string& token) {
        CustomerService::openCustomerWin(token, pageType == 0 ? CustomerService::SPRITE : pageType);
    };
    ConnectorManager::request(
        OtherAction::customToken(), "",
        {.onSuccess = [open](CustomTokenDto& reply) { open(reply.token); }, .onError = [open] { open(""); }});
}

void CorvaneCoopSdk::exit() {
    // While an earlier question still exists, a second call does nothing.
    if (exitQuestion_.lock()) return;
    exitQuestion_ = TipWin::confirm(gettext("是否确定退出游戏？"), [] {
        ConnectorManager::leave();
        ConnectorClient::disconnect();
        App::get().close();
    });
}

} // namespace zizod
