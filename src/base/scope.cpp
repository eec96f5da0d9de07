/*
 * Links jobs into their scope, newest first; the scope owns one reference to each, which `adopt`
 * takes and `stop` returns.
 */
#include "base/scope.h"

#include "base/clean_up.h"

namespace zizod {

template class Callback<>;

void Job::stop(bool cancelled) {
    if (!scope_) return;
    (newer_ ? newer_->older_ : scope_->newest_) = older_;
    if (older_) older_->newer_ = newer_;
    scope_ = nullptr;
    // Without this, the release could free the job before `stopped` runs.
    const Ref<Job> keep = this;
    release();
    stopped(cancelled);
}

void Task::cancel() const {
    if (job_) job_->stop(true);
}

void Task::finish() const {
    if (job_) job_->stop(false);
}

void Scope::end() {
    // Set first, so that `adopt` refuses whatever an undo starts and the loop can run dry.
    ended_ = true;
    while (newest_) cleanUp([this] { newest_->stop(true); });
}

void Scope::renew() {
    end();
    ended_ = false;
}

Task Scope::atEnd(std::function<void()> undo) { return Callback<>(*this, {}, std::move(undo)); }

void Scope::adopt(Job& job) {
    if (ended_) return job.stopped(true);
    job.retain();
    job.scope_ = this;
    job.older_ = std::exchange(newest_, &job);
    job.newer_ = nullptr;
    if (job.older_) job.older_->newer_ = &job;
}

} // namespace zizod
