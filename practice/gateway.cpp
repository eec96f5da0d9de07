/*
 * Takes requests from the clients' links, decides how each is met, and sends packed replies.
 * `tick` drives it on the loop's input turn. A link hands its request to `serve`, which remembers
 * it and applies a planned trouble if one fits; `answer` then uses a fixed reply or asks the
 * realm. Replies and pushes both leave through the client's `Line`, which is where `onSend` hears
 * them. Handlers and steps from outside run within `realm_->run`.
 */
#include "practice/gateway.h"

#include "platform/loop.h"
#include "practice/answers.h"
#include "practice/answers/channel.h"
#include "practice/link.h"
#include "wire/message_body.h"

namespace zizod::practice {
namespace {

constexpr size_t REQUESTS_REMEMBERED = 1000, LONGEST_REMEMBERED = 64 << 10;

// A request of up to 65536 bytes is kept itself. Of a longer one only the first 100 bytes of its
// path stay, which bounds what the list can hold in memory.
Ref<GeneralRequest> remembered(GeneralRequest& request, size_t bytes) {
    if (bytes <= LONGEST_REMEMBERED) return &request;
    const auto path = make<GeneralRequest>();
    path->action = request.action.substr(0, 100);
    return path;
}

} // namespace

/// One client: its link, and who plays on it.
struct Gateway::Client {
    // The callbacks hold `this`, so a client must stay where it was built; `clients_` is a list,
    // which doesn't move its elements. The first client gets the id 7, as the counter is raised
    // before use.
    Client(Gateway& gateway, Ref<TcpSocket> socket)
        : link(std::move(socket), ++gateway.lastClientId_,
               [this, &gateway](GeneralRequest& request, size_t bytes) { gateway.serve(*this, request, bytes); }),
          line{[this, &gateway](Bytes body) {
              if (gateway.onSend) gateway.onSend(body);
              link.send(std::move(body));
          }},
          guest(*gateway.realm_, line) {}

    void send(const Ref<Record>& message) { line.send(packMessage(message)); }
    // Requests are served as `guest` as long as the line has no player.
    Visit& visit() { return line.player ? *line.player : guest; }

    Link link;
    Line line;
    Visit guest;
};

Gateway::Gateway(Options options) : realm_(std::make_unique<Realm>(options)) {
    port_ = TcpSocket::listen(scope_, options.port,
                              [this](Ref<TcpSocket> socket) { clients_.emplace_back(*this, socket); });
    Loop::get().each(scope_, Loop::Turn::input, [this](double) { tick(); });
}

Gateway::~Gateway() = default;

void Gateway::push(const Ref<Record>& message) {
    for (Client& client : clients_)
        if (client.link.joined()) client.send(message);
}

void Gateway::drop() {
    for (Client& client : clients_) client.link.close();
}

void Gateway::run(const std::function<void(Realm&)>& step) {
    realm_->run([&] { step(*realm_); });
}

bool Gateway::platformReports(const std::string& report) {
    // Carries the result out of the step, as `run` returns nothing.
    bool taken = false;
    run([&](Realm& realm) { taken = practice::platformReports(realm, report); });
    return taken;
}

void Gateway::change(const std::function<void(Visit&)>& step) {
    run([&](Realm& realm) {
        for (Visit* visit : realm.online()) step(*visit);
    });
}

void Gateway::refuse(std::string path, std::string message) {
    troubles_.push_back({std::move(path), errorResponse(Errors::PARAM_IS_NULL_OR_ERROR, std::move(message))});
}

void Gateway::delay(Ms time, std::string path) { troubles_.push_back({.path = std::move(path), .delay = time}); }

void Gateway::ignore(std::string path) { troubles_.push_back({.path = std::move(path), .silence = true}); }

void Gateway::reply(const std::string& path, Ref<GeneralResponse> record) { replies_[path] = std::move(record); }

Ref<Account> Gateway::account(const std::string& name) {
    Visit* visit = realm_->signedInAs(name);
    return visit ? &visit->account() : nullptr;
}

std::vector<std::string> Gateway::heardPaths() const {
    std::vector<std::string> paths;
    for (const auto& request : heard_) paths.push_back(request->action);
    return paths;
}

void Gateway::serve(Client& client, GeneralRequest& request, size_t bytes) {
    heard_.push_back(remembered(request, bytes));
    if (heard_.size() > REQUESTS_REMEMBERED) heard_.pop_front();
    // Comes before the troubles, so it hears requests that will be refused or ignored as well.
    if (onRequest) onRequest(request);

    // The trouble planned first wins among those that fit, and one without a path fits every
    // request.
    const auto planned = std::ranges::find_if(
        troubles_, [&](const Trouble& trouble) { return trouble.path.empty() || trouble.path == request.action; });
    if (planned == troubles_.end()) return answer(client, request, {});
    // A copy, because erasing ends the element. It goes before it is applied, so it holds for one
    // request.
    const Trouble trouble = *planned;
    troubles_.erase(planned);
    if (trouble.refusal) return answer(client, request, trouble.refusal);
    if (trouble.silence) return;
    // The lambda copies the request, which `serve` has only by reference. `client` is held by
    // reference, so the timer is tied to the scope of that client's link.
    Loop::get().after(client.link.scope(), trouble.delay, [this, &client, request] { answer(client, request, {}); });
}

void Gateway::answer(Client& client, const GeneralRequest& request, Ref<GeneralResponse> reply) {
    // A refusal handed in goes before a fixed reply, and an empty record in `replies_` leaves the
    // answer to the realm.
    if (const auto set = replies_.find(request.action); !reply && set != replies_.end()) reply = set->second;
    Bytes message;
    const auto handle = [&] {
        if (!reply) {
            reply = realm_->answers.answer(client.visit(), request);
            realm_->answers.finish(client.visit(), *reply);
        }
        // A reply may be a record that is kept and sent again, inside another or as a push.
        reply->serial = request.serial;
        // Must be packed between the two changes of `serial`, or the reply would go out without
        // the number of its request.
        message = packMessage(reply);
        reply->serial = 0;
    };
    realm_->run(handle, [&] { client.line.send(std::move(message)); });
}

void Gateway::tick() {
    realm_->passTime();
    for (Client& client : clients_) client.link.takeTurn();
    // A closed client stays in the list while its line has a player: he leaves in a realm step
    // first, and the erasing below passes over any client that still has one.
    for (Client& client : clients_)
        if (!client.link.isOpen() && client.line.player) realm_->run([&] { client.line.player->leave(); });
    std::erase_if(clients_, [](const Client& client) { return !client.link.isOpen() && !client.line.player; });
}

} // namespace zizod::practice
