/*
 * Decides which replies still count, and repeats questions in the background. Each request gets a
 * rising turn number when it goes out, and the function from takeTurn must be called when its
 * reply comes, since that call also records the turn as answered. Asking looks once in each frame
 * whether its question is due.
 */
#include "game/data/fetched.h"

#include "connector/action_callback_manager.h"
#include "connector/connector_manager.h"
#include "connector/request_list.h"
#include "display/frame_clock.h"
#include "platform/loop.h"
#include "ui/notice.h"
#include "wire/message_body.h"

namespace zizod {
namespace {

constexpr Ms SHORTEST_PAUSE{5000}, LONGEST_PAUSE{60'000};

struct Turns {
    int last = 0;
    // Of those that have been answered.
    int latestAction = 0;
    std::map<Bytes, int> latestOfQuestion;
};

} // namespace

std::function<bool()> takeTurn(const GeneralRequest& request) {
    const int turn = ++Session::get<Turns>().last;
    if (!isRepeatable(request.action))
        return [turn] {
            int& latest = Session::get<Turns>().latestAction;
            latest = std::max(latest, turn);
            return true;
        };
    return [turn, question = packMessage(make<GeneralRequest>(request)), asked = Loop::get().now()] {
        auto& [last, latestAction, latestOfQuestion] = Session::get<Turns>();
        int& latest = latestOfQuestion[question];
        // Replies can overtake each other. If turn 5 is answered before turn 3 of the same
        // question, the latest stays 5 and the reply to 3 is dropped; in the other order both
        // count.
        latest = std::max(latest, turn);
        // Until the time-out somebody waits for it, and has done nothing.
        const bool isLate = Loop::get().now() - asked > RequestCallback::EXPIRED_TIME;
        return latest == turn && (!isLate || latestAction < turn);
    };
}

Asking::Asking(std::string path, std::function<bool()> isDue, std::function<void()> ask)
    : path_(std::move(path)), isDue_(std::move(isDue)), ask_(std::move(ask)) {
    // The callback holds this object until the session's scope ends, so the object must live as
    // long.
    FrameClock::get().each(Session::scope(), [this](double) { look(); });
}

void Asking::answered() {
    unanswered_ = false;
    pause_ = std::min(pause_, SHORTEST_PAUSE);
}

void Asking::look() {
    const Ms now = Loop::get().now();
    // Without a link the player would be told of that. A new one begins without a pause.
    if (!ConnectorManager::isJoined()) {
        unanswered_ = false;
        pause_ = {};
        return;
    }
    if (now - asked_ < pause_ || !isDue_() || ActionCallbackManager::isAwaited(path_)) return;
    asked_ = now;
    // Without answers the pauses are 5, 10, 20, 40 and then 60 seconds. This is set before asking,
    // so that an answer arriving during the call is not overwritten.
    pause_ = std::exchange(unanswered_, true) ? std::min(2 * pause_, LONGEST_PAUSE) : SHORTEST_PAUSE;
    ask_();
}

void tryTwice(Scope& owner, std::function<bool()> attempt, void (*renew)(Callback<>), const char* refusal) {
    if (attempt()) return;
    renew({owner, [attempt, refusal] {
               if (!attempt()) red(refusal);
           }});
}

} // namespace zizod
