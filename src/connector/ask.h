#pragma once

#include "base/scope.h"
#include "base/step.h"
#include "connector/request.h"

namespace zizod {

/// While one lives, all that is asked goes without the loading mask: for what the player hasn't asked for himself.
class Unasked {
public:
    Unasked() { ++alive_; }
    ~Unasked() { --alive_; }
    Unasked(const Unasked&) = delete;
    Unasked& operator=(const Unasked&) = delete;

    static bool any() { return alive_ > 0; }

private:
    static inline int alive_ = 0;
};

/// What waits for the answer to one `ask`.
class AnswerSteps : public Counted {
public:
    using Function = std::function<void(GeneralResponse&)>;

    static Ref<AnswerSteps> send(const GeneralRequest& request, const RecordType& reply, const std::string& tip,
                                 bool unseen = false);

    ~AnswerSteps() override;

    /// Without an owner the step runs whoever lives. Only an `evenLate` one runs after the time-out.
    void onReply(Scope* owner, bool evenLate, Function step);
    void onFailure(Scope& owner, std::function<void()> step);

private:
    struct ReplyStep {
        bool evenLate;
        Callback<GeneralResponse&> run;
    };

    void take(GeneralResponse& answer, bool late);

    const bool unasked_ = Unasked::any(); ///< So is what the answer sets off.
    Scope own_;
    std::vector<ReplyStep> replySteps_;
    std::vector<Callback<>> failureSteps_;
};

/// A request under way. Its steps run in the order in which they are written; each takes the reply, or nothing.
template<class Reply> class Asked {
public:
    explicit Asked(Ref<AnswerSteps> steps) : steps_(std::move(steps)) {}

    /// Always runs, also when the window that asked has gone and when the answer comes after the time-out: for data,
    /// texts and notifications.
    Asked& apply(Step<Reply> step) { return add(nullptr, true, std::move(step)); }
    /// The same while the owner lives.
    Asked& apply(Scope& owner, Step<Reply> step) { return add(&owner, true, std::move(step)); }
    /// Runs while the owner lives, and not after the time-out: for drawing, and for what the player waits for.
    Asked& then(Scope& owner, Step<Reply> step) { return add(&owner, false, std::move(step)); }
    /// Runs after an error or a time-out has been shown.
    Asked& failed(Scope& owner, std::function<void()> step) {
        steps_->onFailure(owner, std::move(step));
        return *this;
    }

private:
    Asked& add(Scope* owner, bool evenLate, Step<Reply> step) {
        steps_->onReply(owner, evenLate, [step = std::move(step)](GeneralResponse& reply) {
            if (step) step(static_cast<Reply&>(reply));
        });
        return *this;
    }

    Ref<AnswerSteps> steps_;
};

/// Sends a request behind the loading mask. An error shows the server's text, a time-out its own. The answer never
/// comes inside the call; without a link no step runs at all.
template<class Reply> Asked<Reply> ask(const Request<Reply>& request, const std::string& loadingText = "") {
    return Asked<Reply>(AnswerSteps::send(request, Reply::staticType(), loadingText));
}

/// The same without the loading mask.
template<class Reply> Asked<Reply> askQuietly(const Request<Reply>& request) {
    const Unasked unasked;
    return ask(request);
}

/// The same without a word of a failure. It isn't even counted, or the mask of another request would wait for it.
template<class Reply> Asked<Reply> askUnseen(const Request<Reply>& request) {
    const Unasked unasked;
    return Asked<Reply>(AnswerSteps::send(request, Reply::staticType(), "", true));
}

} // namespace zizod
