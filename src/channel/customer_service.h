#pragma once

#include "platform/native_context.h"
#include "views/uilauncher.h"

namespace zizod {

/// The channel's help pages on a phone: a title bar above the game, and the system's web view below it.
/// The element `service` of "config.xml" gives the site's `base` and the game's `product` code there.
class CustomerService : public UIlauncher_L_CustomerServicePanel {
public:
    static constexpr int ERROR = 0, SPRITE = 1, SUBMIT_QUESTION = 2;

    /// Opens the page, in the view that is open if there is one. Without a token it is the error page.
    static void openCustomerWin(const std::string& token, int type = SPRITE);
    CustomerService();

private:
    void load(int type);
    void onDispose() override;

    Ref<NativeContext> webView_ = NativeContext::open("web");
    std::string token_;
    int type_ = ERROR;
};

} // namespace zizod
