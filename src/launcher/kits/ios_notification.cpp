#include "launcher/kits/ios_notification.h"

#include "base/log.h"

namespace zizod::launcher {

IosNotification& IosNotification::instance() {
    static IosNotification one;
    return one;
}

void IosNotification::subscribe() {
    notifier_ = NativeContext::open("push");
    notifier_->onStatus = [this](const std::string& kind, const std::string& content) {
        // Neither the token nor a notification's words belong in a log.
        if (kind == "token" || kind == "notification") logLine("A push " + kind + " has arrived.");
        if (kind == "token" && !content.empty()) token_ = content;
    };
    notifier_->call("subscribe", {"badge", "sound"});
}

} // namespace zizod::launcher
