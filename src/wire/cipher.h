#pragma once

#include "base/text.h"

#include <optional>
#include <span>
#include <vector>

namespace zizod {

/// The codes by which the handshake names a cipher. It only ever agrees on RC4.
enum class CryptMethod : uint8_t { XXTEA = 1, RC4 = 2 };

/// RC4 as the gateway uses it: every frame starts the key stream anew. That hides little, but the peer speaks it.
class ARC4 {
public:
    explicit ARC4(std::string_view key);

    /// Enciphers or deciphers one frame in place.
    void apply(std::span<char> frame);

    /// In bytes.
    static int getBlockSize() { return 1; }
    static std::string toString() { return "rc4"; }

    /// Overwrites all that comes of the key, and forgets it. No frame can go through it any more.
    void dispose();

private:
    std::vector<uint8_t> state_;
    uint8_t i_ = 0, j_ = 0;
    Bytes stream_; ///< The same for every frame, so it is made once, as far as the longest has needed it.
};

/// XXTEA over little-endian words, with the length of the data as the last word. A key counts with its first 16 bytes;
/// a shorter one is filled with zeros.
namespace XXTEA {

Bytes encrypt(std::string_view data, std::string_view key);
/// None when the stored length cannot be right.
std::optional<Bytes> decrypt(std::string_view data, std::string_view key);

} // namespace XXTEA

/// Both ciphers behind their method code.
namespace CryptUtils {

Bytes encrypt(CryptMethod method, Bytes data, std::string_view key);
std::optional<Bytes> decrypt(CryptMethod method, Bytes data, std::string_view key);

} // namespace CryptUtils
} // namespace zizod
