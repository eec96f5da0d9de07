#pragma once

#include "connector/ask.h"
#include "connector/connector_manager.h"
#include "shell/session.h"

#include <optional>
#include <vector>

namespace zizod {

/// A list that a holder fetches when it is first needed; nothing until then.
template<class Row> using Fetched = std::optional<std::vector<Ref<Row>>>;

/// Whether the answer to a request that goes out now still counts when it comes. What an action brings always does, but
/// what a question is told doesn't once the same has been asked anew and answered.
std::function<bool()> takeTurn(const GeneralRequest& request);

/// The step that stores the reply to a request that goes out now.
template<class Reply, class Keep> Step<Reply> storing(const Request<Reply>& request, Keep keep) {
    return [keep, counts = takeTurn(request)](Reply& reply) {
        if (counts()) keep(Ref<Reply>(&reply));
    };
}

/// Asks for a holder's data, or for what changes it: `keep` stores the reply, also when it comes after the time-out.
/// `done` then runs, if its owner still lives and still waits. After a failure neither does.
template<class Reply, class Keep>
void fetchInto(Request<Reply> request, std::string loadingText, Keep keep, Callback<> done = {}) {
    ask(request, loadingText).apply(Session::scope(), storing(request, keep)).then(Session::scope(), [done] {
        done.once();
    });
}

/// The same unless the data is held already; `done` then runs at once.
template<class Held, class Reply, class Keep>
void fetchOnce(const Held& held, Request<Reply> request, std::string loadingText, Keep keep, Callback<> done) {
    if (!held) return fetchInto(std::move(request), std::move(loadingText), keep, std::move(done));
    done.once();
}

/// Asks in each frame in which `isDue`, unless that request is under way already, whoever has sent it. At least five
/// seconds lie between two questions.
void askWhenDue(std::function<bool()> isDue, std::string path, std::function<void()> ask);

/// For a holder whose data has an end: asks again by itself once `isOver`, until an answer comes that isn't. The player
/// sees nothing of it but what has changed: no mask, and no word of a failure.
template<class Reply, class Keep> void keepCurrent(std::function<bool()> isOver, Request<Reply> request, Keep keep) {
    const Callback<Reply&> take(Session::scope(), [keep](Reply& reply) {
        const Unasked unasked; // So is what those ask for who hear of it.
        keep(Ref<Reply>(&reply));
    });
    const auto ask = [request, take] {
        ConnectorManager::request(request, "",
                                  {.onSuccess = [take](Reply& reply) { take(reply); },
                                   .onError = [] {},
                                   .onTimeout = [] {},
                                   // Not even counted: the mask of another request would wait for it.
                                   .onSend = [](auto&, auto&) {},
                                   .onClear = [] {},
                                   .onLate = [take](Reply& reply) { take(reply); }});
    };
    askWhenDue(std::move(isOver), request.action, ask);
}

/// For what the held data forbids although other players may have changed it since. `attempt` answers whether it could
/// be done. If not, `renew` fetches that data, and only a second failure says no.
void tryTwice(Scope& owner, std::function<bool()> attempt, void (*renew)(Callback<>), const char* refusal);

} // namespace zizod
