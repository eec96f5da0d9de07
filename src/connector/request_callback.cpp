/*
 * Carries one request to its end, calling the sender's own functions where there are some and the
 * fallback's where not. `onSend` starts the clock; `complete`, `fail`, `expire` or `abandon` then
 * ends the request through `finish`, which runs the failure step before the clear. Once `expire`
 * has set `expired_`, a reply goes to `takeLate`, and `complete`, `fail` and `abandon` no longer
 * clear, because the time-out has done so.
 */
#include "connector/request_callback.h"

#include "platform/loop.h"
#include "wire/record_type.h"

namespace zizod {

RequestCallback::RequestCallback(const GeneralRequest& sent, const RecordType& reply,
                                 RequestFunctions<GeneralResponse> own, Ref<ActionCallback> fallback,
                                 Ref<ActionCallbackListener> listener)
    : request(make<GeneralRequest>(sent)), reply_(reply), own_(std::move(own)),
      fallback_(fallback ? fallback : make<ActionCallback>()), listener_(std::move(listener)) {}

void RequestCallback::onSend(const std::string& tip) {
    sent_ = Loop::get().now();
    if (own_.onSend) return own_.onSend(*request, tip);
    own_.quiet ? fallback_->onQuietSend(*request, tip) : fallback_->onSend(*request, tip);
}

void RequestCallback::complete(GeneralResponse& reply) {
    if (expired_) return takeLate(reply);
    const auto error = as<ErrorResponse>(reply);
    // The class matters only to the sender's own `onSuccess`, which expects that one type; the
    // fallback's takes any reply, so a mismatch passes there.
    if (!error && own_.onSuccess && !reply.recordType().is(reply_)) return fail(std::string(reply.className()));
    Loop::get().event([&] { error ? refuse(*error) : succeed(reply); });
    finish(bool(error));
}

void RequestCallback::takeLate(GeneralResponse& reply) {
    if (as<ErrorResponse>(reply)) return;
    if (own_.onLate && reply.recordType().is(reply_)) Loop::get().event([&] { own_.onLate(reply); });
    fallback_->onDoubt(*request);
}

void RequestCallback::fail(const std::string& why) {
    // Thrown inside the event so that it is reported there and the doubt and the clear below still
    // follow.
    Loop::get().event([&] { throw BadMessage(request->action + " was answered with " + why); });
    fallback_->onDoubt(*request);
    if (!expired_) finish(true);
}

void RequestCallback::expire() {
    // Set before the handlers run: if one of them calls `abandon`, or a reply comes in meanwhile,
    // there is no second clear.
    expired_ = true;
    Loop::get().event([&] { own_.onTimeout ? own_.onTimeout() : fallback_->onTimeout(*request); });
    finish(true);
}

void RequestCallback::abandon() {
    if (!expired_) finish(true);
}

// The limit itself is still in time: with 8000, a request sent at 1000 is not yet due at 9000.
bool RequestCallback::isDue() const { return !expired_ && Loop::get().now() - sent_ > EXPIRED_TIME; }

void RequestCallback::succeed(GeneralResponse& reply) {
    own_.onSuccess ? own_.onSuccess(reply, *request) : fallback_->onSuccess(reply, *request);
    if (listener_) listener_->onSuccess(reply, *request);
}

void RequestCallback::refuse(ErrorResponse& error) {
    own_.onError ? own_.onError(error, *request) : fallback_->onError(error, *request);
    if (listener_) listener_->onError(error, *request);
}

void RequestCallback::finish(bool failed) {
    if (failed && own_.afterFailure) Loop::get().event(own_.afterFailure);
    Loop::get().event([&] {
        if (own_.onClear) return own_.onClear();
        own_.quiet ? fallback_->quietClear() : fallback_->clear();
    });
}

} // namespace zizod
