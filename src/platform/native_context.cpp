#include "platform/native_context.h"

#include "platform/app.h"

namespace zizod {
namespace {

/// Takes the web view's place where there is none.
class BrowserContext : public NativeContext {
public:
    Value call(std::string function, std::vector<Value> arguments, const Bitmap*) override {
        if (function == "load" && !arguments.empty()) App::get().openUrl(arguments.front().text());
        return {};
    }
};

auto& standIns() {
    static std::map<std::string, std::function<Ref<NativeContext>()>> makers;
    return makers;
}

} // namespace

Ref<NativeContext> NativeContext::open(std::string extensionId) {
    // The look-up adds an empty maker for an unknown id, which counts as false here. A maker that
    // returns nothing falls through to the choices below.
    if (const auto& maker = standIns()[extensionId])
        if (const auto context = maker()) return context;
    if (extensionId == "web") return make<BrowserContext>();
    return make<NativeContext>();
}

Value NativeContext::call(std::string, std::vector<Value>, const Bitmap*) { return {}; }

void standIn(std::string extensionId, std::function<Ref<NativeContext>()> maker) {
    standIns()[extensionId] = std::move(maker);
}

} // namespace zizod
