#include "game/data/fetched.h"

#include "connector/action_callback_manager.h"
#include "connector/request_list.h"
#include "display/countdown.h"
#include "display/frame_clock.h"
#include "ui/notice.h"
#include "wire/message_body.h"

namespace zizod {
namespace {

constexpr int PAUSE = 5; // seconds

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

void askWhenDue(std::function<bool()> isDue, std::string path, std::function<void()> ask) {
    FrameClock::get().each(Session::scope(), [=, pause = Remaining()](double) mutable {
        // Without a link the player would be told of that. A new one begins without a pause.
        if (!ConnectorManager::isJoined())
            pause = {};
        else if (pause.left() == 0 && isDue() && !ActionCallbackManager::isAwaited(path)) {
            pause = {PAUSE};
            ask();
        }
    });
}

void tryTwice(Scope& owner, std::function<bool()> attempt, void (*renew)(Callback<>), const char* refusal) {
    if (attempt()) return;
    renew({owner, [attempt, refusal] {
               if (!attempt()) red(refusal);
           }});
}

} // namespace zizod
