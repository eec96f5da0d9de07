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
    virtual void onTimeout(GeneralRequest&) {}
    /// The server has carried the request out, but what the client keeps may not agree with that: the answer couldn't
    /// be read, came after the time-out, or was overtaken by that of a later request.
    virtual void onDoubt(GeneralRequest&) {}
};

/// Observes every request that gets a reply, after its sender has heard it.
class ActionCallbackListener : public Counted {
public:
    virtual void onSuccess(GeneralResponse&, GeneralRequest&) = 0;
    virtual void onError(ErrorResponse&, GeneralRequest&) = 0;
};

/// A function that takes a reply, or nothing, or the reply and the request that it answers.
template<class Reply> struct ReplyStep : std::function<void(Reply&, GeneralRequest&)> {
    ReplyStep() = default;
    template<class F, class = std::enable_if_t<!std::is_same_v<F, ReplyStep>>>
    ReplyStep(F step) : std::function<void(Reply&, GeneralRequest&)>(adapt(std::move(step))) {}

private:
    template<class F> static std::function<void(Reply&, GeneralRequest&)> adapt(F step) {
        if constexpr (std::is_invocable_v<F&, Reply&, GeneralRequest&>) {
            return step;
        } else {
            const Step<Reply> alone = std::move(step);
            if (!alone) return {};
            return [alone](Reply& reply, GeneralRequest&) { alone(reply); };
        }
    }
};

/// The sender's own functions for one request. Each that is left out falls back on the `ActionCallback`.
template<class Reply> struct RequestFunctions {
    ReplyStep<Reply> onSuccess;
    ReplyStep<ErrorResponse> onError;
    std::function<void()> onTimeout;
    std::function<void(GeneralRequest&, const std::string& tip)> onSend;
    std::function<void()> onClear;
    bool quiet = false; ///< Without the loading mask.
    /// Runs after an error or a time-out has been dealt with, by whichever function.
    std::function<void()> afterFailure;
    /// Takes a reply that comes after the time-out, when no other function hears of it any more.
    Step<Reply> onLate;
};

/// One request from its sending until its reply. Nobody waits for it any more once it has expired.
class RequestCallback : public Counted {
public:
    /// How long a request may wait. A change also holds for those under way.
    static inline Ms EXPIRED_TIME{8000};

    RequestCallback(const GeneralRequest& sent, const RecordType& reply, RequestFunctions<GeneralResponse> own,
                    Ref<ActionCallback> fallback, Ref<ActionCallbackListener> listener);

    void onSend(const std::string& tip);
    /// These three end with the clear, whatever goes wrong before it. A reply of another class than the one expected is
    /// reported and counts as a failure, as does one that can't be read.
    void complete(GeneralResponse& reply);
    void fail(const std::string& why);
    void expire();
    /// Its link is gone: it fails and is cleared, but nobody is told of a time-out.
    void abandon();

    /// Whether it has waited for too long.
    bool isDue() const;
    bool hasExpired() const { return expired_; }
    Ms sent() const { return sent_; }
    /// Its answer tells how things were before that request, whose answer has come already.
    void overtakenBy(GeneralRequest& later) { fallback_->onDoubt(later); }

    const Ref<GeneralRequest> request;

private:
    void takeLate(GeneralResponse& reply);
    void succeed(GeneralResponse& reply);
    void refuse(ErrorResponse& error);
    void finish(bool failed);

    const RecordType& reply_;
    RequestFunctions<GeneralResponse> own_;
    Ref<ActionCallback> fallback_;
    Ref<ActionCallbackListener> listener_;
    Ms sent_{};
    bool expired_ = false;
};

} // namespace zizod
