#pragma once

#include "channel/native/phone_extension.h"

namespace zizod {

/// The publisher's native kit.
class ZarnExtension : public PhoneExtension {
public:
    static constexpr auto EXTENSION_ID = "com.zarn.ane";

    ZarnExtension() : PhoneExtension(EXTENSION_ID, "zarn_") {}

    /// Only the server hears how it ends.
    void pay(const std::string& orderId, int yuan) { call("zarn_function_pay", {orderId, yuan}); }
    void setServer(const std::string& id, const std::string& name) { call("zarn_function_set_server", {id, name}); }
    void setRole(const std::string& id, const std::string& name) { call("zarn_function_set_role", {id, name}); }
    void setRank(const std::string& level) { call("zarn_function_set_rank", {level}); }
    void floatInit(int y = 2000) { call("zarn_function_float_init", {y}); }
    /// Nothing comes when the player declines.
    void exit(Done confirmed) {
        on("EXIT_CONFIRM", confirmed);
        call("zarn_function_exit");
    }
};

} // namespace zizod
