#pragma once

#include <cstdint>
#include <vector>

namespace zizod {

/// The pixels of a surface, as in a `Bitmap`. Packed, each takes only the bytes that it needs to come back unchanged:
/// two where the picture is grey, as letters are, three where it is opaque, else four.
class Pixels {
public:
    Pixels() = default;
    explicit Pixels(std::vector<uint32_t> plain) : plain_(std::move(plain)) {}

    bool empty() const { return plain_.empty() && packed_.empty(); }
    /// On average.
    double bytesEach() const;

    void pack();
    /// All of them, to be written into.
    std::vector<uint32_t>& unpack();
    /// Some of them. They lie in `room` if they are packed.
    const uint32_t* read(size_t first, size_t count, std::vector<uint32_t>& room) const;

private:
    std::vector<uint32_t> plain_;
    size_t count_ = 0;                         // Of the packed ones.
    std::vector<std::vector<uint8_t>> packed_; // Blocks of equally many.
};

} // namespace zizod
