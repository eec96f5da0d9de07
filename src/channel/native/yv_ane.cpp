/*
 * Passes the first argument of the application's "invoke" event to the store's kit; an event
 * without arguments is ignored.
 */
#include "channel/native/yv_ane.h"

#include "platform/app.h"

namespace zizod {

YvAne::YvAne() : NativeExtension(EXTENSION_ID) {
    App::get().addEventListener(scope(), "invoke", [this](Event& event) {
        const auto* arguments = event.get<std::vector<std::string>>();
        if (arguments && !arguments->empty()) alixPayResult(arguments->front());
    });
}

} // namespace zizod
