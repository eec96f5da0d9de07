/*
 * Drives the tutorial from the frame clock. start() makes a guide for each unfinished group that
 * has rows; from then on advance() asks the running guide, or the waiting ones in the order of
 * their numbers while none runs. ask() decides whether a guide moves on, ends or begins again.
 * running_ and Newbies::group change together and must stay equal.
 */
#include "features/tutorial/newbie_engine.h"

#include "base/log.h"
#include "connector/actions/newbie_action.h"
#include "connector/connector_manager.h"
#include "display/frame_clock.h"
#include "features/tutorial/data/newbies.h"
#include "platform/loop.h"
#include "shell/records/game_info.h"
#include "shell/session.h"
#include "ui/loading_tip.h"

namespace zizod {
namespace {

constexpr int savesAfterErrors = 3;
constexpr Ms pauseAfterError{5000};

// Null for an unknown group and for a step past its rows, such as index 4 of four rows; ask() then
// ends the group.
Ref<StaticNewbieStep> rowOf(int group, size_t step) {
    const auto& groups = GameInfo::instance().staticNewbieStepLib;
    const auto rows = groups.find(group);
    return rows != groups.end() && step < rows->second.size() ? rows->second[step] : nullptr;
}

// An error uses up a try and waits five seconds, so three tries left mean at most four refused
// requests. A timeout repeats at once and uses up none.
void report(int group, int triesLeft) {
    const auto refused = [=](ErrorResponse& error) {
        logLine("The tutorial's group " + std::to_string(group) + " isn't saved: " + error.message);
        if (triesLeft > 0) Loop::get().after(Session::scope(), pauseAfterError, [=] { report(group, triesLeft - 1); });
    };
    ConnectorManager::request(NewbieAction::saveNewbieStep(std::to_string(group)),
                              "保存完成新手组" + std::to_string(group),
                              {.onError = refused, .onTimeout = [=] { report(group, triesLeft); }});
}

} // namespace

NewbieEngine& NewbieEngine::instance() { return Session::get<NewbieEngine>(); }

void NewbieEngine::start() {
    stop();
    // A server that doesn't describe a group doesn't want it taught.
    for (const auto& [group, make] : allGuides())
        if (!Newbies::hasFinishGroup(group) && rowOf(group, 0)) guides_[group] = make();
    if (!guides_.empty()) FrameClock::get().each(scope_, [this](double seconds) { advance(seconds); });
}

void NewbieEngine::stop() {
    scope_.renew();
    Newbies::group(running_ = 0);
    // guides_ is already empty while the guides leave, so whatever that sets off finds no group
    // here.
    for (const auto& [group, guide] : std::exchange(guides_, {})) guide->leave();
}

int NewbieEngine::stepOf(int group) const {
    return running_ && running_ == group ? int(guides_.at(group)->index_) + 1 : 0;
}

void NewbieEngine::save(int group) { report(group, savesAfterErrors); }

void NewbieEngine::advance(double seconds) {
    if (running_) {
        const int group = running_;
        // A reference of its own, because ask() may remove the guide from guides_ while it is
        // still needed below.
        const Ref<Guide> guide = guides_.at(group);
        const Answer answer = ask(group, guide);
        if (answer == Answer::notYet && !guide->disposed()) {
            // Only unbroken waiting counts: one frame in which he isn't lost sets it back to 0.
            guide->waited_ = isLost(*guide) ? guide->waited_ + seconds : 0;
            if (guide->waited_ > guide->patience) beginAgain(group);
        }
        // After a group is over, the waiting ones are asked in the same frame.
        if (answer != Answer::over) return;
    }
    askWaiting();
    if (guides_.empty()) scope_.renew();
}

void NewbieEngine::askWaiting() {
    // A copy, since ask() can take groups out of guides_ during the loop.
    std::vector<std::pair<int, Ref<Guide>>> inOrder(guides_.begin(), guides_.end());
    for (const auto& [group, guide] : inOrder) {
        if (guide->disposed() || guide->deserted()) continue;
        const Answer answer = ask(group, guide);
        if (answer == Answer::done) Newbies::group(running_ = group);
        // A group that is over ends the round as well; those behind it are asked in the next
        // frame.
        if (answer != Answer::notYet) return;
    }
}

NewbieEngine::Answer NewbieEngine::ask(int group, const Ref<Guide>& guide) {
    guide->row_ = rowOf(group, guide->index_);
    if (!guide->row_) {
        end(group);
        return Answer::over;
    }
    bool done = false;
    try {
        done = guide->deserted() ? guide->beginAgain() : guide->steps_[guide->index_]();
    } catch (...) {
        end(group);
        throw;
    }
    // The step may have led to another login.
    if (guide->disposed()) return Answer::notYet;
    // Checked before the index moves, since the guide is replaced here and its progress dropped.
    if (guide->end_ == Guide::End::again) {
        beginAgain(group);
        return Answer::notYet;
    }
    // The index moves only when a step is done. In a guide of four steps the last success raises
    // it from 3 to 4, which is the size.
    const bool last = done && ++guide->index_ == guide->steps_.size();
    if (last || guide->end_ == Guide::End::finished) {
        save(group);
        end(group);
        return last ? Answer::over : Answer::notYet;
    }
    return done ? Answer::done : Answer::notYet;
}

void NewbieEngine::end(int group) {
    Newbies::finish(group);
    if (running_ == group) Newbies::group(running_ = 0);
    if (const auto ended = guides_.extract(group)) ended.mapped()->leave();
}

void NewbieEngine::beginAgain(int group) {
    if (guides_.at(group)->saved_) return end(group); // He has learnt what matters.
    if (running_ == group) Newbies::group(running_ = 0);
    // The new guide is in its place before the old one leaves, so the group never drops out of
    // guides_ and waits again at its first step.
    std::exchange(guides_.at(group), allGuides().at(group)())->leave();
}

/// It shows him nothing, and nothing is under way that could bring him further.
bool NewbieEngine::isLost(const Guide& guide) const {
    // A patience of 0 turns this off for a guide.
    return guide.patience > 0 && !NewbiePointer::leads() && Guide::silent() && Guide::watched() &&
           !LoadingTip::showing();
}

} // namespace zizod
