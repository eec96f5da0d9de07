#include "wire/frames.h"

#include "wire/byte_stream.h"
#include "wire/message_body.h"

namespace zizod {
namespace {

constexpr size_t PREFIX = sizeof(uint32_t);
/// Until the handshake is over. Nothing that precedes it is longer than a key.
constexpr size_t LONGEST_GREETING = 64 << 10;

} // namespace

Bytes Frames::write(Packet packet) {
    Bytes plain = writePacket(std::move(packet));
    if (!cipher_) return plain;
    cipher_->apply(plain);
    Bytes frame;
    appendBigEndian<uint32_t>(frame, PREFIX + plain.size());
    frame += plain;
    return frame;
}

void Frames::feed(std::string_view bytes) {
    arrived_.erase(0, std::exchange(consumed_, 0));
    arrived_ += bytes;
}

std::optional<Packet> Frames::next() {
    const auto waiting = std::span(arrived_).subspan(consumed_);
    if (waiting.size() < PREFIX) return {};
    const auto length = ByteReader({waiting.data(), PREFIX}).number<uint32_t>();
    if (length < PREFIX || length > (cipher_ ? LARGEST_MESSAGE : LONGEST_GREETING))
        throw BrokenStream("a frame claims a length of " + std::to_string(length));
    if (length > waiting.size()) return {};

    consumed_ += length;
    const auto packet = waiting.first(length).subspan(cipher_ ? PREFIX : 0);
    if (cipher_) cipher_->apply(packet);
    return readPacket({packet.data(), packet.size()});
}

} // namespace zizod
