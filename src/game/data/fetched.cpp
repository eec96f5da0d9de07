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
    std::map<Bytes, int> latestAnswered; ///< By question.
};

} // namespace

std::function<bool()> takeTurn(const GeneralRequest& request) {
    if (!isRepeatable(request.action)) return [] { return true; };
    return [question = packMessage(make<GeneralRequest>(request)), turn = ++Session::get<Turns>().last] {
        int& latest = Session::get<Turns>().latestAnswered[question];
        latest = std::max(latest, turn);
        return latest == turn;
    };
}

Asking::Asking(std::string path, std::function<bool()> isDue, std::function<void()> ask)
    : path_(std::move(path)), isDue_(std::move(isDue)), ask_(std::move(ask)) {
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
