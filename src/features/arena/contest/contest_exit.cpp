/*
 * Sends the request to leave or resign and handles the answer in two steps. The shared state is
 * updated in apply(), which doesn't depend on the owner, and the caller's `left` follows in
 * then(), which does.
 */
#include "features/arena/contest/contest_exit.h"

#include "connector/actions/contest_action.h"
#include "connector/ask.h"
#include "features/arena/data/title_match_data.h"
#include "game/link/player_pushes.h"
#include "shell/gettext.h"
#include "ui/tip_win.h"

namespace zizod::ContestExit {

namespace {

void send(const Request<ContestDto>& request, Scope& owner, std::function<void()> left) {
    ask(request)
        .apply([](ContestDto& contest) {
            WealthNotifyProcessor::showNotify();
            TitleMatchData::contestDto(&contest);
        })
        .then(owner, std::move(left));
}

} // namespace

void leave(Scope& owner, std::function<void()> left) { send(ContestAction::exitRoom(), owner, std::move(left)); }

void resign(Scope& owner, std::function<void()> left) { send(ContestAction::resign(), owner, std::move(left)); }

void offerToResign(Scope& owner, std::function<void()> left) {
    // The callback is bound to the owner, so the reference captured inside it isn't used after the
    // owner has ended.
    const auto question = TipWin::confirm(gettext("放弃比赛不会返回参赛\n费用，是否要放弃？"),
                                          Callback<>(owner, [&owner, left] { resign(owner, left); }));
    // It must not lie over the match when that begins.
    owner.atEnd([question] { question->dispose(); });
}

} // namespace zizod::ContestExit
