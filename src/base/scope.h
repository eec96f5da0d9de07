#pragma once

#include "base/ref.h"

#include <functional>

namespace zizod {

class Scope;

/// The state behind a `Task`. Its scope holds it for as long as it is under way.
class Job : public Counted {
public:
    bool active() const { return scope_ != nullptr; }
    bool under(const Scope& scope) const { return scope_ == &scope; }
    void stop(bool cancelled);

protected:
    /// Lets go of all that the job holds. Runs once.
    virtual void stopped(bool cancelled) = 0;

private:
    friend class Scope;
    Scope* scope_ = nullptr;
    Job* older_ = nullptr;
    Job* newer_ = nullptr;
};

/// One thing under way. Letting go of the handle stops nothing.
class Task {
public:
    Task() = default;
    explicit Task(Ref<Job> job) : job_(std::move(job)) {}

    void cancel() const;
    /// For whoever does the work: it is over, and the scope may forget it without cancelling.
    void finish() const;
    bool active() const { return job_ && job_->active(); }
    bool under(const Scope& scope) const { return job_ && job_->under(scope); }

protected:
    Ref<Job> job_;
};

/// Whatever may call back later is started under a scope, and ends with it.
class Scope {
public:
    Scope() = default;
    Scope(const Scope&) = delete;
    Scope& operator=(const Scope&) = delete;
    ~Scope() { end(); }

    /// Cancels everything, newest first, for good.
    void end();
    /// Cancels everything; the scope is usable again.
    void renew();
    bool ended() const { return ended_; }

    /// Runs `undo` when the scope ends or the task is cancelled; at once if the scope has already ended.
    Task atEnd(std::function<void()> undo);
    /// Takes a job in, or cancels it at once if the scope has ended.
    void adopt(Job& job);

private:
    friend class Job;
    Job* newest_ = nullptr;
    bool ended_ = false;
};

/// A function that falls silent when its scope ends. Copies are handles of the same function. Its closure is freed
/// as soon as it is cancelled, or, if it is running just then, when it returns.
template<class... Arguments> class Callback : public Task {
public:
    using Function = std::function<void(Arguments...)>;

    Callback() = default;
    /// `onCancel` runs when the callback is cancelled before it has finished: the place to stop the work behind it.
    Callback(Scope& owner, Function function, std::function<void()> onCancel = {})
        : Task(make<State>(std::move(function), std::move(onCancel))) {
        owner.adopt(*job_);
    }

    void operator()(Arguments... arguments) const { run(false, std::forward<Arguments>(arguments)...); }
    /// Finishes the task and calls the function for the last time.
    void once(Arguments... arguments) const { run(true, std::forward<Arguments>(arguments)...); }

private:
    struct State : Job {
        State(Function function, std::function<void()> onCancel)
            : function(std::move(function)), onCancel(std::move(onCancel)) {}
        void stopped(bool cancelled) override {
            const auto undo = std::exchange(onCancel, nullptr);
            if (!running) function = nullptr;
            if (cancelled && undo) undo();
        }
        Function function;
        std::function<void()> onCancel;
        int running = 0;
    };

    void run(bool last, Arguments... arguments) const {
        if (!active()) return;
        struct Running {
            Ref<State> state;
            ~Running() {
                if (--state->running == 0 && !state->active()) state->function = nullptr;
            }
        } call{static_cast<State*>(job_.get())};
        ++call.state->running;
        if (last) call.state->stop(false);
        if (call.state->function) call.state->function(std::forward<Arguments>(arguments)...);
    }
};

extern template class Callback<>;

} // namespace zizod
