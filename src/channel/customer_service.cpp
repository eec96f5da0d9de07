/*
 * Shows a web page of the help site under a title bar, signed in with the player's token.
 * `openCustomerWin` finds the bar by its name or makes one, stores the token and then calls
 * `load`, which builds the address from that token. The page ends with its close button or with
 * the session, and disposing it stops the web view too.
 */
#include "channel/customer_service.h"

#include "controls/tap.h"
#include "controls/way_out.h"
#include "display/stage.h"
#include "platform/http.h"
#include "shell/gettext.h"
#include "shell/params.h"
#include "shell/session.h"

namespace zizod {
namespace {

constexpr auto NAME = "customerService";

struct Page {
    const char *refer, *title;
};
constexpr Page PAGES[] = {
    {"/login_error.html", "错误"}, {"/assistant.html?{0}", "游戏精灵"}, {"/question.html", "客服中心"}};

} // namespace

void CustomerService::openCustomerWin(const std::string& token, int type) {
    Container& front = Stage::get().front();
    auto bar = as<CustomerService>(front.find(NAME));
    if (!bar) front.add(bar = make<CustomerService>());
    bar->token_ = token;
    // Types index `PAGES`, so only 0 to 2 are let through: 3 or -1 becomes the error page, as does
    // a missing token.
    bar->load(token.empty() || type < 0 || type >= std::ssize(PAGES) ? ERROR : type);
}

CustomerService::CustomerService() {
    name(NAME);
    const Rect viewport = Stage::get().viewport();
    scale(viewport.width / ownBounds().width);
    place(viewport.x, viewport.y);
    tap(backBtn, [this] { webView_->call("back"); });
    wayOut(closeBtn, [this] { dispose(); });
    webView_->onStatus = [this](const std::string& code, const std::string&) {
        // A failure of the error page itself is ignored, or it would load itself over and over.
        if (code == "error" && type_ != ERROR) load(ERROR);
    };
    // The page is signed in as this player.
    scope().atEnd([watch = Session::scope().atEnd([this] { dispose(); })] { watch.finish(); });
}

void CustomerService::load(int type) {
    type_ = type;
    title->text(gettext(PAGES[type].title));
    const std::string address =
        Params::setting("service", "base") + "/service/guide?act=do_login_with_token&token=" + percentEncoded(token_) +
        "&refer=" + StringUtils::format(PAGES[type].refer, Params::setting("service", "product"));
    const Rect viewport = Stage::get().viewport();
    // The web view gets what the bar leaves free: with a viewport 1280 high and a bar of 80, it
    // starts 80 below the top and is 1200 high.
    webView_->call("load", {address, viewport.x, viewport.y + height(), viewport.width, viewport.height - height()});
}

void CustomerService::onDispose() {
    webView_->call("stop");
    webView_->dispose();
}

} // namespace zizod
