#pragma once

#include "base/step.h"
#include "messages/envelope.h"

namespace zizod {

/// What happens to a request wherever its sender gave no function of his own. The game's shows the loading mask, the
/// server's refusals and time-outs. Every send is followed by exactly one clear, after the reply or the time-out.
class ActionCallback : public Counted {
public:
    virtual void onSend(GeneralRequest&, const std::string& /*tip*/) {}
    virtual void clear() {}
    /// These two take the place of `onSend` and `clear` for a request that runs without the loading mask.
    virtual void onQuietSend(GeneralRequest&, const std::string& /*tip*/) {}
    virtual void quietClear() {}

    virtual void onSuccess(GeneralResponse&, GeneralRequest&) {}
    virtual void onError(ErrorResponse&, GeneralRequest&) {}
    virtual void onTimeout() {}
};

/// Observes every request that gets a reply, after its sender has heard it.
class ActionCallbackListener : public Counted {
public:
    virtual void onSuccess(GeneralResponse&, GeneralRequest&) = 0;
    virtual void onError(ErrorResponse&, GeneralRequest&) = 0;
};

/// The sender's own functions for one request. Each that is left out falls back on the `ActionCallback`.
template<class Reply> struct RequestFunctions {
    Step<Reply> onSuccess;
    Step<ErrorResponse> onError;
    std::function<void()> onTimeout;
    std::function<void(GeneralRequest&, const std::string& tip)> onSend;
    std::function<void()> onClear;
    bool quiet = false; ///< Without the loading mask.
    /// Runs after an error or a time-out has been dealt with, by whichever function.
    std::function<void()> afterFailure;
};

/// One request from its sending until its reply or its expiry.
class RequestCallback : public Counted {
public:
    /// How long a request may wait. A change also holds for those under way.
    static inline Ms EXPIRED_TIME{8000};

    RequestCallback(const GeneralRequest& sent, const RecordType& reply, RequestFunctions<GeneralResponse> own,
                    Ref<ActionCallback> fallback, Ref<ActionCallbackListener> listener);

    void onSend(const std::string& tip);
    /// These two end with the clear, whatever goes wrong before it. A reply of another class than the one expected is
    /// reported and counts as a failure.
    void complete(GeneralResponse& reply);
    void expire();
    /// Its link is gone: it fails and is cleared, but nobody is told of a time-out.
    void abandon() { finish(true); }

    bool isExpired() const;

    const Ref<GeneralRequest> request;

private:
    void succeed(GeneralResponse& reply);
    void refuse(ErrorResponse& error);
    void finish(bool failed);

    const RecordType& reply_;
    RequestFunctions<GeneralResponse> own_;
    Ref<ActionCallback> fallback_;
    Ref<ActionCallbackListener> listener_;
    Ms sent_{};
};

} // namespace zizod
