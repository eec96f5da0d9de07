#include "connector/actions/other_action.h"
#include "connector/actions/sdk_action.h"
#include "platform/json.h"
#include "practice/answers.h"

namespace zizod::practice {
namespace {

/// There is no channel to ask, so whoever the sign-in data names is believed.
Ref<VerifySdkLoginDto> verifyLogin(Visit&, int /*sdkId*/, const std::string& json) {
    const Value data = readJson(json);
    const auto reply = make<VerifySdkLoginDto>();
    for (const char* key : {"accountId", "account", "uid", "userId", "openid"})
        if (reply->accountId.empty()) reply->accountId = data[key].toText();
    if (reply->accountId.empty()) reply->accountId = "guest";
    reply->success = true;
    reply->nickName = reply->accountId;
    reply->comeFrom = "practice";
    return reply;
}

Ref<CreateOrderIdDto> createOrder(Visit& visit, int /*sdkId*/, const std::string& /*json*/) {
    const auto order = make<CreateOrderIdDto>();
    order->submit_time = std::to_string(visit.realm.clock.now());
    order->sn = order->orderNumber = visit.newKey("o");
    return order;
}

Ref<CustomTokenDto> customToken(Visit& visit) {
    const auto reply = make<CustomTokenDto>();
    reply->token = "practice-" + visit.player().id;
    return reply;
}

const Feature feature("channel", [](Answers& answers) {
    answers.on(SdkAction::verifySdkLogin, verifyLogin);
    answers.on(SdkAction::createOrderId, createOrder);
    answers.on(OtherAction::customToken, customToken);
});

} // namespace
} // namespace zizod::practice
