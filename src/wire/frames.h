#pragma once

#include "wire/packet.h"

#include <stdexcept>

namespace zizod {

/// A frame's length cannot be right, so that nothing behind it can be found any more.
struct BrokenStream : std::runtime_error {
    using std::runtime_error::runtime_error;
};

/// Turns packets into the bytes of one connection, and back. Until the handshake is over a frame is the packet itself;
/// from then on it is its own length followed by the enciphered packet.
class Frames {
public:
    void encipher(std::string_view key) { cipher_.emplace(key); }

    Bytes write(Packet packet);

    /// Takes bytes as they arrive.
    void feed(std::string_view bytes);
    /// None while the next frame is incomplete. After a `BadMessage` that frame is skipped and reading may go on;
    /// after `BrokenStream` it cannot.
    std::optional<Packet> next();

private:
    std::optional<ARC4> cipher_;
    Bytes arrived_;
    size_t consumed_ = 0;
};

} // namespace zizod
