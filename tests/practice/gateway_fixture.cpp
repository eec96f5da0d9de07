/*
 * Runs the client's connector against a gateway in the same process and turns its callbacks into
 * plain calls that return the answer. login() connects first when there is no link; requests go
 * through exchange(), which steps the loop until a callback has stored the reply. All waiting ends
 * in await(), which throws when time is up, so a lost reply fails a test instead of hanging it.
 */
#include "practice/gateway_fixture.h"

#include "connector/action_callback_manager.h"
#include "connector/actions/login_action.h"
#include "platform/run_until.h"
#include "practice/link.h"
#include "practice/realm.h"
#include "wire/plain_values.h"

namespace zizod {
namespace {

constexpr int FIRST_LOOK = 11002;

void await(const char* what, const std::function<bool()>& reached) {
    if (!runUntil(reached)) throw std::runtime_error(std::string("waited in vain for ") + what);
}

} // namespace

GatewayFixture::~GatewayFixture() {
    // The connector is global, so it is reset here, while the gateway member still exists, and the
    // expiry found at construction is put back for the next test.
    ConnectorManager::reset();
    RequestCallback::EXPIRED_TIME = expiryBefore_;
}

ConnectorConfig GatewayFixture::config() const {
    return {.publicKey = "practicepracticeprac",
            .host = "127.0.0.1",
            .port = gateway.port(),
            .serviceId = practice::Link::SERVICE_ID};
}

void GatewayFixture::connect(Ref<ActionCallback> defaultCallback, Ref<ConnectorListener> listener) {
    ConnectorManager::setup(config(), std::move(defaultCallback), std::move(listener));
    await("the join", [] { return !ConnectorManager::config().localIp.empty(); });
}

Ref<ZizodPlayerDto> GatewayFixture::login(const std::string& name) {
    if (!ConnectorManager::isConnected()) connect();
    gateway.run([&](practice::Realm& realm) {
        if (!realm.signedInAs(name)) realm.createAccount(name, name, FIRST_LOOK);
    });
    return replyTo(LoginAction::login2(gateway.account(name)->player->id, name, "", ""));
}

void GatewayFixture::settle() {
    // On the loopback address what is written can be read at once, so a few quiet frames mean that nothing more comes.
    int quietFrames = 0;
    // Any request in flight sets the count back to 0; six quiet frames in a row end the wait.
    await("the replies", [&] {
        quietFrames = ActionCallbackManager::count() ? 0 : quietFrames + 1;
        return quietFrames > 5;
    });
}

Ref<GeneralResponse> GatewayFixture::exchange(const GeneralRequest& request) {
    // Shared with the callbacks, which may still be held after await() has thrown and this call is
    // gone.
    const auto answer = std::make_shared<Ref<GeneralResponse>>();
    const auto keep = [answer](GeneralResponse& reply) { *answer = &reply; };
    ConnectorManager::send(request, GeneralResponse::staticType(), "",
                           {.onSuccess = keep, .onError = keep, .quiet = true});
    await(request.action.c_str(), [&] { return bool(*answer); });
    return *answer;
}

Ref<GeneralResponse> GatewayFixture::expected(const GeneralRequest& request, const RecordType& type) {
    const auto reply = exchange(request);
    // The second test is needed when the expected type is GeneralResponse, which an error is too.
    if (!reply->recordType().is(type) || as<ErrorResponse>(reply))
        throw std::runtime_error(request.action + " was answered with " + dump(reply));
    return reply;
}

} // namespace zizod
