#include "practice/bad_line.h"

#include "messages/catalogue.h"
#include "platform/loop.h"
#include "wire/frames.h"
#include "wire/message_body.h"
#include "wire/plain_values.h"

#include <deque>
#include <set>

namespace zizod {
namespace {

constexpr Ms SWAP_WINDOW{2000};

Ref<Record> recordIn(const Packet& packet) {
    return as<Record>(unpackMessage(std::get<Forward>(packet.body).message, messageCatalogue()));
}

bool isReply(const Packet& packet) {
    const auto reply = as<GeneralResponse>(recordIn(packet));
    return reply && reply->serial > 0;
}

} // namespace

struct BadLine::Link {
    Link(Ref<TcpSocket> accepted, int gatewayPort) : client(std::move(accepted)) {
        client->onData = [this] { sendOn(client->readAll()); };
        client->onClosed = [this] { close(); };
        client->onError = gateway->onError = [this](const std::string&) { close(); };
        gateway->onConnected = [this] { sendOn(""); };
        gateway->onData = [this] { receive(); };
        gateway->onClosed = [this] { close(); };
        gateway->connect("127.0.0.1", gatewayPort);
    }
    ~Link() { close(); }

    void close() {
        client->dispose();
        gateway->dispose();
    }

    /// What the client says is never touched; only the key is taken from its first packet.
    void sendOn(const Bytes& bytes) {
        if (key.empty()) {
            opening.feed(bytes);
            if (const auto first = opening.next()) key = std::get<SSLOpenRequest>(first->body).key;
        }
        unsent += bytes;
        if (gateway->connected()) gateway->write(std::exchange(unsent, {}));
    }

    void receive() {
        fromGateway.feed(gateway->readAll());
        while (auto packet = fromGateway.next()) {
            const PacketType type = packet->type();
            if (type == PacketType::FORWARD) {
                queue.push_back(std::move(*packet));
                continue;
            }
            write(std::move(*packet));
            if (type != PacketType::SSL_OPEN_RES) continue;
            fromGateway.encipher(key);
            toClient.encipher(key);
        }
        deliver();
    }

    bool isClear() const {
        return client->disposed() || (queue.empty() && !alteration && !swapping && !breaking && !dead);
    }

    void hold(Ms time) {
        heldUntil = std::max(heldUntil, Loop::get().now() + time);
        Loop::get().after(client->scope(), time, [this] { deliver(); });
    }

    void deliver() {
        if (Loop::get().now() < heldUntil) return;
        if (std::exchange(swapping, false)) {
            const auto first = std::ranges::find_if(queue, isReply);
            const auto second = first == queue.end() ? first : std::find_if(first + 1, queue.end(), isReply);
            if (second != queue.end()) std::swap(*first, *second);
        }
        for (; !queue.empty(); queue.pop_front()) {
            Packet& next = queue.front();
            if (const auto change = std::exchange(alteration, nullptr))
                if (const auto record = recordIn(next)) next.body = Forward{packMessage(change(record))};
            write(std::move(next));
        }
    }

    void write(Packet packet) {
        if (dead) return;
        const bool isMessage = packet.type() == PacketType::FORWARD;
        const Bytes frame = toClient.write(std::move(packet));
        dead = isMessage && breaking;
        client->write(dead ? frame.substr(0, frame.size() / 2) : frame);
    }

    Ref<TcpSocket> client, gateway = make<TcpSocket>();
    Frames opening, fromGateway, toClient;
    Bytes key, unsent;
    std::deque<Packet> queue;
    Ms heldUntil{};
    std::function<Ref<Record>(Ref<Record>)> alteration;
    bool swapping = false, breaking = false, dead = false;
};

BadLine::BadLine(int gatewayPort) {
    port_ = TcpSocket::listen(scope_, 0, [this, gatewayPort](Ref<TcpSocket> client) {
        std::erase_if(links_, [](const Link& link) { return link.client->disposed(); });
        links_.emplace_back(std::move(client), gatewayPort);
    });
}

BadLine::~BadLine() = default;

bool BadLine::isClear() const { return std::ranges::all_of(links_, &Link::isClear); }

void BadLine::delay(Ms time) {
    for (Link& link : links_) link.hold(time);
}

void BadLine::swapReplies() {
    for (Link& link : links_) {
        link.swapping = true;
        link.hold(SWAP_WINDOW);
    }
}

void BadLine::breakOff() {
    for (Link& link : links_) link.breaking = true;
}

void BadLine::alter(std::function<Ref<Record>(Ref<Record>)> change) {
    for (Link& link : links_) link.alteration = change;
}

namespace {

using Pick = std::function<size_t(size_t)>;

void collectRecords(const Value& value, std::vector<Ref<Record>>& found, std::set<const void*>& seen) {
    if (!value.identity() || !seen.insert(value.identity()).second) return;
    for (const Value& item : value.items()) collectRecords(item, found, seen);
    for (const auto& [name, member] : value.members()) collectRecords(member, found, seen);
    const auto record = as<Record>(value);
    if (!record) return;
    found.push_back(record);
    for (const Field& field : record->recordType().fields) collectRecords(field.get(*record), found, seen);
}

/// A record under another's name, whose fields may hold anything.
struct Forgery : Record {
    explicit Forgery(const Record& original) : type(original.recordType()), values(type.fields.size()) {
        const FieldType* anything = ErrorResponse::staticType().field("extraInfos")->type;
        for (size_t i = 0; i < values.size(); ++i) {
            values[i] = type.fields[i].get(original);
            type.fields[i].type = anything;
            type.fields[i].offset = reinterpret_cast<const char*>(&values[i]) -
                                    reinterpret_cast<const char*>(static_cast<const Record*>(this));
        }
    }
    const RecordType& recordType() const override { return type; }

    RecordType type;
    std::vector<Value> values;
};

Value otherValue(const Field& field, const Value& before, const Pick& pick) {
    static const Value plain[] = {0, 1, -1, 2147483647, -2147483648.0, 1e300, "", "-1", "很长的一句话", Value()};
    if (!before.isList() || before.size() == 0 || pick(3) == 0)
        return field.type->kind < FieldType::Kind::value ? plain[pick(std::size(plain))] : Value();
    Value::Items items = before.items();
    const size_t place = pick(items.size());
    pick(2) ? void(items.erase(items.begin() + place)) : items.push_back(items[place]);
    return Value::list(std::move(items));
}

} // namespace

Ref<Record> withField(const Record& message, std::string_view field, Value value) {
    const auto forgery = make<Forgery>(message);
    for (size_t i = 0; i < forgery->values.size(); ++i)
        if (forgery->type.fields[i].name == field) forgery->values[i] = value;
    return forgery;
}

Ref<Record> withOneFieldChanged(Ref<Record> message, const Pick& pick, std::string& told) {
    std::vector<Ref<Record>> records;
    std::set<const void*> seen;
    collectRecords(message, records, seen);
    const auto record = pick(3) ? records[pick(records.size())] : message;
    const size_t place = pick(record->recordType().fields.size());
    const Field& field = record->recordType().fields[place];
    const Value before = field.get(*record);
    told = std::string(message->className()) + ": " + std::string(record->className()) + "." + std::string(field.name);
    if (record == message && pick(3) == 0) {
        told += " is a list of lists";
        return withField(*message, field.name, Value::list({Value::list({})}));
    }
    const Value after = otherValue(field, before, pick);
    field.set(*record, after);
    told += " is " + (after.isList() ? std::to_string(after.size()) + " items" : dump(after));
    return message;
}

} // namespace zizod
