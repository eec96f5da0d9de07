#pragma once

#include "base/text.h"

#include <concepts>
#include <cstdint>
#include <string_view>

namespace zizod {

/// Takes big-endian numbers and runs of bytes from the front of a buffer. Throws `BadMessage` rather than pass its end.
class ByteReader {
public:
    explicit ByteReader(std::string_view bytes) : at_(bytes.data()), end_(bytes.data() + bytes.size()) {}

    size_t left() const { return end_ - at_; }
    uint8_t byte() {
        if (at_ == end_) endOfData();
        return *at_++;
    }
    std::string_view take(size_t count) {
        if (count > left()) endOfData();
        at_ += count;
        return {at_ - count, count};
    }
    std::string_view rest() { return take(left()); }
    template<std::integral N> N number() {
        uint64_t bits = 0;
        for (const uint8_t one : take(sizeof(N))) bits = bits << 8 | one;
        return static_cast<N>(bits);
    }

private:
    [[noreturn]] static void endOfData();

    const char* at_;
    const char* end_;
};

template<std::integral N> void appendBigEndian(Bytes& bytes, N number) {
    for (int shift = 8 * (sizeof(N) - 1); shift >= 0; shift -= 8) bytes += static_cast<char>(number >> shift);
}

} // namespace zizod
