#pragma once

#include "connector/ask.h"
#include "shell/session.h"

#include <optional>
#include <vector>

namespace zizod {

/// A list that a holder fetches when it is first needed; nothing until then.
template<class Row> using Fetched = std::optional<std::vector<Ref<Row>>>;

/// Asks for a holder's data: `keep` stores the reply, then `done` runs, if its owner still lives. After a failure
/// neither does.
template<class Reply, class Keep>
void fetchInto(Request<Reply> request, std::string loadingText, Keep keep, Callback<> done = {}) {
    ask(std::move(request), std::move(loadingText)).then(Session::scope(), [keep, done](Reply& reply) {
        keep(Ref<Reply>(&reply));
        done.once();
    });
}

/// The same unless the data is held already; `done` then runs at once.
template<class Held, class Reply, class Keep>
void fetchOnce(const Held& held, Request<Reply> request, std::string loadingText, Keep keep, Callback<> done) {
    if (!held) return fetchInto(std::move(request), std::move(loadingText), keep, std::move(done));
    done.once();
}

} // namespace zizod
