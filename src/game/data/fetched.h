#pragma once

#include "connector/ask.h"
#include "connector/request_list.h"
#include "shell/session.h"

#include <optional>
#include <vector>

namespace zizod {

/// A list that a holder fetches when it is first needed; nothing until then.
template<class Row> using Fetched = std::optional<std::vector<Ref<Row>>>;

/// Whether the answer to a request that goes out now still counts when it comes. What an action brings always does, but
/// what a question is told doesn't once the same has been asked anew and answered, nor after the time-out if the player
/// has done something since.
std::function<bool()> takeTurn(const GeneralRequest& request);

/// The step that stores the reply to a request that goes out now.
template<class Reply, class Keep> Step<Reply> storing(const Request<Reply>& request, Keep keep) {
    return [keep, counts = takeTurn(request)](Reply& reply) {
        if (counts()) keep(Ref<Reply>(&reply));
    };
}

/// Asks for a holder's data, or for what changes it: `keep` stores the reply, also when it comes after the time-out.
/// `done` then runs, if its owner still lives. After the time-out it does so only for what has changed the data, since
/// a page must not go on offering it. After a failure neither runs.
template<class Reply, class Keep>
void fetchInto(Request<Reply> request, std::string loadingText, Keep keep, Callback<> done = {}) {
    const auto finish = [done] { done.once(); };
    auto asked = ask(request, loadingText).apply(Session::scope(), storing(request, keep));
    isRepeatable(request.action) ? asked.then(Session::scope(), finish) : asked.apply(Session::scope(), finish);
}

/// The same unless the data is held already; `done` then runs at once.
template<class Held, class Reply, class Keep>
void fetchOnce(const Held& held, Request<Reply> request, std::string loadingText, Keep keep, Callback<> done) {
    if (!held) return fetchInto(std::move(request), std::move(loadingText), keep, std::move(done));
    done.once();
}

/// Asks a question by itself, unseen by the player, in each frame in which `isDue`. At least five seconds lie between
/// two, and up to a minute while no answer comes.
class Asking {
public:
    Asking(std::string path, std::function<bool()> isDue, std::function<void()> ask);
    Asking(const Asking&) = delete;
    Asking& operator=(const Asking&) = delete;

    void answered();

private:
    void look();

    const std::string path_;
    const std::function<bool()> isDue_;
    const std::function<void()> ask_;
    Ms asked_{}, pause_{};
    bool unanswered_ = false;
};

/// Keeps current what a holder has from the server and what doesn't stay true: attempts, wares, countdowns. The holder
/// owns the data, and tells here how it is fetched and stored, and when it is over.
template<class Reply> class Upkeep {
public:
    using Condition = std::function<bool()>;
    struct Data {
        Request<Reply> request;
        std::function<void(const Ref<Reply>&)> keep;
        Condition isOver = nullptr;   ///< Never, without one.
        Condition isNeeded = nullptr; ///< Always, without one. Otherwise only `fetch` asks.
    };

    explicit Upkeep(Data data) : data_(std::move(data)) {}

    /// Fetches it at once, behind the mask, for a page that shows it. After a failure that goes on unseen.
    void fetch(const std::string& loadingText = "", Callback<> done = {}, Callback<> failed = {}) {
        outdated_ = true;
        store(ask(data_.request, loadingText))
            .then(Session::scope(), [done] { done.once(); })
            .failed(Session::scope(), [failed] { failed.once(); });
    }
    /// What is held is no longer true, and is soon fetched again, unseen.
    void outdate() { outdated_ = true; }
    /// It is true again, since the answer to something else has brought it, or there is none any more.
    void renewed() { outdated_ = false; }
    bool isOutdated() const { return outdated_; }

private:
    bool isDue() const {
        return (!data_.isNeeded || data_.isNeeded()) && (outdated_ || (data_.isOver && data_.isOver()));
    }

    Asked<Reply> store(Asked<Reply> asked) {
        const auto keep = [this](const Ref<Reply>& reply) {
            outdated_ = false; // First, since who hears of the new data may know better.
            asking_.answered();
            data_.keep(reply);
        };
        return asked.apply(Session::scope(), storing(data_.request, keep));
    }

    const Data data_;
    bool outdated_ = false;
    Asking asking_{data_.request.action, [this] { return isDue(); }, [this] { store(askUnseen(data_.request)); }};
};

/// For what the held data forbids although other players may have changed it since. `attempt` answers whether it could
/// be done. If not, `renew` fetches that data, and only a second failure says no.
void tryTwice(Scope& owner, std::function<bool()> attempt, void (*renew)(Callback<>), const char* refusal);

} // namespace zizod
