#include "practice/gateway.h"

#include "platform/loop.h"
#include "practice/answers.h"
#include "practice/link.h"
#include "practice/player_pushes.h"
#include "wire/message_body.h"

namespace zizod::practice {
namespace {

constexpr size_t REQUESTS_REMEMBERED = 1000;

} // namespace

/// One client: its link, its visit, and the player as it has last been told of him.
struct Gateway::Client {
    Client(Gateway& gateway, Ref<TcpSocket> socket)
        : link(std::move(socket), ++gateway.lastClientId_,
               [this, &gateway](GeneralRequest& request) { gateway.serve(*this, request); }),
          visit(*gateway.accounts_) {}

    void send(const Ref<Record>& message) { link.send(packMessage(message)); }

    void catchUp() {
        if (!visit.loggedIn) return;
        visit.passTime();
        const auto pushes = playerPushes(told, visit.player());
        for (const auto& push : pushes) send(push);
        if (!pushes.empty()) told = visit.player();
    }

    Link link;
    Visit visit;
    ZizodPlayerDto told;
};

Gateway::Gateway(Options options)
    : accounts_(std::make_unique<Accounts>(options.accounts)), answers_(std::make_unique<Answers>()) {
    World::get(); // A broken world shows at the start, not at the first login.
    port_ = TcpSocket::listen(scope_, options.port,
                              [this](Ref<TcpSocket> socket) { clients_.emplace_back(*this, socket); });
    Loop::get().every(scope_, Ms(1000), [this] { tick(); });
}

Gateway::~Gateway() = default;

void Gateway::push(const Ref<Record>& message) {
    for (Client& client : clients_)
        if (client.link.joined()) client.send(message);
}

void Gateway::drop() {
    for (Client& client : clients_) client.link.close();
}

void Gateway::change(const std::function<void(Visit&)>& step) {
    for (Client& client : clients_) {
        if (!client.visit.loggedIn || !client.link.isOpen()) continue;
        step(client.visit);
        client.catchUp();
        accounts_->save(client.visit.loggedIn);
    }
}

void Gateway::refuse(std::string path, std::string message) {
    troubles_.push_back({std::move(path), errorResponse(Errors::PARAM_IS_NULL_OR_ERROR, std::move(message))});
}

void Gateway::delay(Ms time, std::string path) { troubles_.push_back({.path = std::move(path), .delay = time}); }

void Gateway::ignore(std::string path) { troubles_.push_back({.path = std::move(path), .silence = true}); }

void Gateway::reply(const std::string& path, Ref<GeneralResponse> record) { replies_[path] = std::move(record); }

Ref<Account> Gateway::account(const std::string& name) { return accounts_->find(name); }

std::vector<std::string> Gateway::heardPaths() const {
    std::vector<std::string> paths;
    for (const auto& request : heard_) paths.push_back(request->action);
    return paths;
}

void Gateway::serve(Client& client, GeneralRequest& request) {
    heard_.push_back(&request);
    if (heard_.size() > REQUESTS_REMEMBERED) heard_.pop_front();
    if (onRequest) onRequest(request);

    const auto planned = std::ranges::find_if(
        troubles_, [&](const Trouble& trouble) { return trouble.path.empty() || trouble.path == request.action; });
    if (planned == troubles_.end()) return answer(client, request, {});
    const Trouble trouble = *planned;
    troubles_.erase(planned);
    if (trouble.refusal) return answer(client, request, trouble.refusal);
    if (trouble.silence) return;
    Loop::get().after(client.link.scope(), trouble.delay, [this, &client, request] { answer(client, request, {}); });
}

void Gateway::answer(Client& client, const GeneralRequest& request, Ref<GeneralResponse> reply) {
    if (const auto set = replies_.find(request.action); !reply && set != replies_.end()) reply = set->second;
    if (!reply) reply = answers_->answer(client.visit, request);

    // A reply may be a record that is kept and sent again, inside another or as a push.
    reply->serial = request.serial;
    client.send(reply);
    reply->serial = 0;

    if (client.visit.loggedIn && reply == client.visit.loggedIn->player) loggedIn(client);
    client.catchUp();
}

void Gateway::loggedIn(Client& client) {
    client.told = client.visit.player();
    for (Client& other : clients_) {
        if (&other == &client || other.visit.loggedIn != client.visit.loggedIn) continue;
        other.send(make<DuplicateLoginNotify>());
        other.visit.loggedIn = nullptr;
    }
}

void Gateway::tick() {
    std::erase_if(clients_, [](const Client& client) { return !client.link.isOpen(); });
    for (Client& client : clients_) client.catchUp();
}

} // namespace zizod::practice
