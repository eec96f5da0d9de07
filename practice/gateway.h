#pragma once

#include "base/scope.h"
#include "messages/envelope.h"
#include "practice/options.h"

#include <deque>
#include <list>
#include <map>
#include <memory>

namespace zizod::practice {

struct Account;
class Realm;
class Visit;

/// A stand-in for the game's server on the loopback address, for playing and testing. The loop drives it, so a test
/// runs it in its own process. It believes whoever signs in. A request that it has no answer to and a fault in a
/// handler go to `Loop::report`, which fails a test and writes a line that begins with "error: " otherwise.
class Gateway {
public:
    using Options = practice::Options;

    Gateway() : Gateway(Options{}) {}
    explicit Gateway(Options options);
    ~Gateway();

    int port() const { return port_; }

    /// To every client that has joined.
    void push(const Ref<Record>& message);
    /// Closes every link.
    void drop();
    /// Runs a step in the realm as a timer would: what it causes is pushed and saved.
    void run(const std::function<void(Realm&)>& step);
    /// Changes every player who is logged in, and pushes what the server would.
    void change(const std::function<void(Visit&)>& step);

    /// What a channel's platform tells the server: "paid/ORDER" or "member/ACCOUNT". False when that can't be so.
    bool platformReports(const std::string& report);

    // Each of these three holds for one request: the next with this path, or without a path the next of all.
    void refuse(std::string path = "", std::string message = "操作失败");
    void delay(Ms time, std::string path = "");
    void ignore(std::string path = "");
    /// Answers a path with this record from now on; an empty one brings back the usual answer.
    void reply(const std::string& path, Ref<GeneralResponse> record);

    /// Does what a line of the console says ("help" lists the commands), and returns the console's answer. Throws when
    /// it makes no sense.
    std::string command(const std::string& line);

    Realm& realm() { return *realm_; }
    /// Empty while the name has no role. A client sees what is changed here when it next logs in.
    Ref<Account> account(const std::string& name);
    /// The latest requests, up to a thousand, oldest first. Very long ones come without their arguments.
    const std::deque<Ref<GeneralRequest>>& heard() const { return heard_; }
    /// The same by their paths.
    std::vector<std::string> heardPaths() const;

    /// Hears each request as it arrives.
    std::function<void(const GeneralRequest&)> onRequest;
    /// Hears each reply and push as it goes out, packed.
    std::function<void(const Bytes& messageBody)> onSend;

private:
    struct Client;
    struct Trouble {
        std::string path;
        Ref<GeneralResponse> refusal;
        Ms delay{};
        bool silence = false;
    };

    void serve(Client& client, GeneralRequest& request, size_t bytes);
    void answer(Client& client, const GeneralRequest& request, Ref<GeneralResponse> reply);
    void tick();

    std::unique_ptr<Realm> realm_;
    std::list<Client> clients_;
    std::vector<Trouble> troubles_;
    std::map<std::string, Ref<GeneralResponse>> replies_;
    std::deque<Ref<GeneralRequest>> heard_;
    uint32_t lastClientId_ = 6;
    int port_;
    Scope scope_;
};

} // namespace zizod::practice
