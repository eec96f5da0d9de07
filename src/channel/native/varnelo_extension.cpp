/*
 * Each asynchronous request here registers its handlers with `on` under the kit's event codes and
 * then makes the native call, so a result that comes during the call already finds them. Some
 * codes serve several requests: orders, logouts and installs each share theirs, and a handler must
 * accept a result from any of these. Structured events and notices cross to the kit as JSON text.
 */
#include "channel/native/varnelo_extension.h"

#include "platform/json.h"

namespace zizod {

void VarneloExtension::init(Done success, Done error) {
    on("INIT_SUCCESS", success);
    on("INIT_ERROR", error);
    call("varnelo_function_init");
}

void VarneloExtension::setLogoutCallback(Done success, Failed failure) {
    on("LOGOUT_SUCCESS", success);
    on("LOGOUT_FAIL", failure);
}

// Sets the same codes as `setLogoutCallback`, which also hears logouts that the game hasn't asked
// for.
void VarneloExtension::logout(Done success, Failed failure) {
    setLogoutCallback(success, failure);
    call("varnelo_function_logout");
}

// `pay` and `checkUnpay` answer under these two codes, so the order id inside the JSON, not the
// handler, tells which order is meant.
void VarneloExtension::setOrderCallback(Told success, Told failure) {
    on("ORDER_SUCCESS", success);
    on("ORDER_FAIL", failure);
}

void VarneloExtension::pay(Text productId, Text name, Text orderId, const Value& extra, Told success, Told failure) {
    setOrderCallback(success, failure);
    call("varnelo_function_pay", {productId, name, orderId, extra});
}

void VarneloExtension::checkUnpay(Told success, Told failure) {
    setOrderCallback(success, failure);
    call("varnelo_function_unpay_check");
}

void VarneloExtension::showExitView(Done confirmed, Done askInstead) {
    // Without an exit view nothing is registered and no native call is made; `askInstead` runs at
    // once.
    if (!hasExitView()) return askInstead.once();
    on("EXIT_CONFIRM", confirmed);
    on("SHOW_EXIT_FAIL", askInstead);
    call("varnelo_function_show_exit");
}

void VarneloExtension::usageLog(const char* type, Value::Members fields) {
    Value event = Value::map(std::move(fields));
    // The common keys are set after the caller's fields, so `fields` shouldn't use these names for
    // data of its own.
    event.set("type", type);
    event.set("project", "p1");
    event.set("source", "varnelo_p1");
    event.set("udid", device.deviceInfo()["udid"]);
    call("varnelo_usageLog", {writeJson(event)});
}

void VarneloExtension::install(Text apkUrl, Text filePath, Told progress, Done failure) {
    on("INSTALL_PROGRESS", progress);
    on("INSTALL_ERROR", failure);
    call("varnelo_function_install", {apkUrl, filePath});
}

// Takes no `progress`; only the failure code is shared with `install`.
void VarneloExtension::install2(Text filePath, Done failure) {
    on("INSTALL_ERROR", failure);
    call("varnelo_function_install2", {filePath});
}

void VarneloExtension::nativePush(const Value& notice) { call("varnelo_native_push", {writeJson(notice)}); }

void VarneloExtension::setPushCallback(Told received, Told gotId) {
    on("RECEIVE_PUSH_MESSAGE", received);
    on("GET_DEV_ID_SUCCESS", gotId);
}

bool VarneloExtension::hasFullScreen(const Value& loginData) {
    constexpr int OLDEST_SYSTEM = 19;
    // Only the store "dastra_open" depends on the system: there 18 gives false and 19 gives true.
    // For other stores the version isn't even read.
    return loginData["loginChannel"].text() != "dastra_open" ||
           toWhole(device.deviceInfo()["os_ver_int"].toText(), OLDEST_SYSTEM) >= OLDEST_SYSTEM;
}

} // namespace zizod
