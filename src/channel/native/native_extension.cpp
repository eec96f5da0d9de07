/*
 * Joins the game to a native kit in both directions. `call` passes requests on and turns an
 * exception into an empty value, while status codes coming back are looked up in `slots_` and run
 * what `on` has registered there. A code without a slot is logged and otherwise ignored.
 */
#include "channel/native/native_extension.h"

#include "base/log.h"
#include "platform/bad_document.h"
#include "platform/json.h"

namespace zizod {

NativeExtension::NativeExtension(const std::string& extensionId) : context_(NativeContext::open(extensionId)) {
    context_->onStatus = [this](const std::string& code, const std::string& level) {
        logLine("A native kit reports " + code); // Levels hold tokens and receipts.
        const auto found = slots_.find(code);
        if (found == slots_.end()) return;
        const auto slot = found->second; // It may register its successor.
        slot(level);
    };
}

Value NativeExtension::call(const std::string& function, std::vector<Value> arguments, const Bitmap* picture) {
    try {
        return context_->call(function, std::move(arguments), picture);
    } catch (const std::exception&) {
        logLine("A native kit has failed in " + function); // Its reason may quote the arguments.
        return {};
    }
}

void NativeExtension::on(const std::string& code, Done slot) {
    // The three kinds of callback are stored in one form; this one drops the level.
    slots_[code] = [slot](const std::string&) { slot(); };
}

void NativeExtension::on(const std::string& code, Failed slot) {
    slots_[code] = [slot](const std::string& level) { slot(toWhole(level)); };
}

void NativeExtension::onDispose() {
    // The old handler holds `this`, so it is replaced before the context is disposed.
    context_->onStatus = [](auto, auto) {};
    context_->dispose();
}

Value nativeObject(const std::string& json) {
    try {
        // Valid JSON that isn't an object, such as "[1]", also ends as an empty map, but without a
        // log line.
        if (Value object = readJson(json); object.isMap()) return object;
    } catch (const BadDocument&) {
        if (!json.empty()) logLine("A native kit has sent broken JSON.");
    }
    return Value::map();
}

} // namespace zizod
