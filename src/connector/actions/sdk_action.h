#pragma once

#include "connector/request.h"
#include "messages/payment.h"

namespace zizod {

/// What the channel kits have the server check: sign-ins and payments.
REQUEST_FAMILY(SdkAction, "/sdk/") {
    REPEATABLE(VerifySdkLoginDto, verifySdkLogin, (int32_t, sdkId), (std::string, json));
    REQUEST(CreateOrderIdDto, createOrderId, (int32_t, sdkId), (std::string, json));
    REQUEST(GeneralResponse, cancelPay, (int32_t, sdkId), (std::string, sn));
    REPEATABLE(GeneralResponse, verifySdkPay, (int32_t, sdkId), (std::string, jsonData));
};

} // namespace zizod
