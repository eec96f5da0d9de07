#include "wire/packet.h"

#include "wire/byte_stream.h"
#include "wire/record_type.h"

namespace zizod {
namespace {

template<class N>
using Bits = typename std::conditional_t<std::is_enum_v<N>, std::underlying_type<N>, std::type_identity<N>>::type;

struct BodyWriter {
    template<class N> BodyWriter& number(N number) {
        appendBigEndian(out, static_cast<Bits<N>>(number));
        return *this;
    }
    BodyWriter& rest(const Bytes& bytes) {
        out += bytes;
        return *this;
    }
    BodyWriter& shortText(const std::string& text) { return number<uint16_t>(text.size()).rest(text); }
    BodyWriter& longText(const std::string& text) { return number<uint32_t>(text.size()).rest(text); }

    Bytes out;
};

struct BodyReader {
    template<class N> BodyReader& number(N& number) {
        number = static_cast<N>(in.number<Bits<N>>());
        return *this;
    }
    BodyReader& take(Bytes& bytes, size_t count) {
        bytes = in.take(count);
        return *this;
    }
    BodyReader& rest(Bytes& bytes) { return take(bytes, in.left()); }
    BodyReader& shortText(std::string& text) { return take(text, in.number<uint16_t>()); }
    BodyReader& longText(std::string& text) { return take(text, in.number<uint32_t>()); }

    ByteReader in;
};

template<size_t index = 0> Packet::Body emptyBody(PacketType type) {
    if constexpr (index == std::variant_size_v<Packet::Body>) {
        throw BadMessage("not support packet type:" + std::to_string(static_cast<int>(type)));
    } else {
        using Body = std::variant_alternative_t<index, Packet::Body>;
        return Body::TYPE == type ? Body() : emptyBody<index + 1>(type);
    }
}

} // namespace

PacketType Packet::type() const {
    return std::visit([](const auto& kind) { return kind.TYPE; }, body);
}

Bytes writePacket(Packet packet) {
    BodyWriter body, whole;
    std::visit([&](auto& kind) { kind.layout(body); }, packet.body);
    whole.out.reserve(Packet::PACKET_HEADER_LENGTH + body.out.size());
    whole.number<uint32_t>(Packet::PACKET_HEADER_LENGTH + body.out.size());
    whole.number(packet.type()).number(packet.oid).number(packet.eid).rest(body.out);
    return std::move(whole.out);
}

Packet readPacket(std::string_view bytes) {
    BodyReader reader{ByteReader(bytes)};
    Packet packet;
    uint32_t length;
    PacketType type;
    reader.number(length).number(type).number(packet.oid).number(packet.eid);
    // Beyond this the length is not compared with the size: a body's last field ends with its frame.
    if (length < Packet::PACKET_HEADER_LENGTH) throw BadMessage("a packet claims to be shorter than its header");
    packet.body = emptyBody(type);
    std::visit([&](auto& kind) { kind.layout(reader); }, packet.body);
    return packet;
}

} // namespace zizod
