/*
 * Stores pixels in blocks, each with as few bytes a pixel as its own content allows. `pack` turns
 * the plain list into blocks and `unpack` turns it back; one of the two forms is in use at a time.
 * `read` serves from either, and finds a block's bytes a pixel from its size alone, so no format
 * is stored.
 */
#include "display/gpu/pixels.h"

#include <algorithm>
#include <span>

namespace zizod {
namespace {

constexpr size_t BLOCK = 1 << 14;
// Packing must save at least 3 percent, or the pixels stay plain.
constexpr double WORTH_IT = 0.97;
constexpr int GREY = 2, OPAQUE = 3, ANY = 4;

int bytesNeeded(std::span<const uint32_t> pixels) {
    uint32_t colour = 0, clearness = 0;
    for (const uint32_t pixel : pixels) {
        // Compares neighbouring colour bytes: no bit is left when all three are equal. One pixel
        // that differs settles it for the block. Below, `clearness` stays 0 only if every alpha is
        // 255.
        colour |= (pixel ^ pixel >> 8) & 0xFFFF;
        clearness |= ~pixel >> 24;
    }
    return colour == 0 ? GREY : clearness == 0 ? OPAQUE : ANY;
}

template<int bytes> void packInto(uint8_t* to, std::span<const uint32_t> pixels) {
    for (const uint32_t pixel : pixels)
        for (int byte = 0; byte < bytes; ++byte)
            // Of a grey pixel the last two are kept.
            *to++ = static_cast<uint8_t>(pixel >> 8 * (bytes == GREY ? byte + 2 : byte));
}

std::vector<uint8_t> packed(std::span<const uint32_t> pixels) {
    const int bytes = bytesNeeded(pixels);
    std::vector<uint8_t> block(pixels.size() * bytes);
    const auto pack = bytes == GREY ? packInto<GREY> : bytes == OPAQUE ? packInto<OPAQUE> : packInto<ANY>;
    pack(block.data(), pixels);
    return block;
}

void unpackFrom(const uint8_t* from, int bytes, std::span<uint32_t> pixels) {
    if (bytes == GREY)
        for (uint32_t& pixel : pixels) pixel = from[0] * 0x010101U | uint32_t(from[1]) << 24, from += GREY;
    else if (bytes == OPAQUE)
        for (uint32_t& pixel : pixels) pixel = from[0] | from[1] << 8 | from[2] << 16 | 0xFF000000, from += OPAQUE;
    else
        std::copy_n(from, pixels.size_bytes(), reinterpret_cast<uint8_t*>(pixels.data()));
}

} // namespace

double Pixels::bytesEach() const {
    size_t bytes = 0;
    for (const auto& block : packed_) bytes += block.size();
    return packed_.empty() ? ANY : double(bytes) / double(count_);
}

void Pixels::pack() {
    // Measures everything before changing anything. The spans point into `plain_`, so that is
    // given up last.
    std::vector<std::span<const uint32_t>> blocks;
    size_t bytes = 0;
    for (size_t at = 0; at < plain_.size(); at += BLOCK) {
        const auto& block = blocks.emplace_back(&plain_[at], std::min(BLOCK, plain_.size() - at));
        bytes += block.size() * bytesNeeded(block);
    }
    if (bytes > plain_.size() * ANY * WORTH_IT) return;
    for (const auto& block : blocks) packed_.push_back(packed(block));
    count_ = plain_.size();
    plain_ = std::vector<uint32_t>(); // With `{}` it would keep its memory.
}

std::vector<uint32_t>& Pixels::unpack() {
    if (!packed_.empty()) {
        // The blocks must still be there, or `read` would take the pixels for plain ones.
        read(0, count_, plain_);
        packed_.clear();
    }
    return plain_;
}

const uint32_t* Pixels::read(size_t first, size_t count, std::vector<uint32_t>& room) const {
    // Plain pixels aren't copied: the pointer leads into `plain_` and holds only until that
    // changes.
    if (packed_.empty()) return &plain_[first];
    room.resize(count);
    for (size_t done = 0, now = 0; done < count; done += now) {
        const auto& block = packed_[(first + done) / BLOCK];
        // The last block may be shorter. Of 20000 pixels the second block has 20000 - 16384 =
        // 3616, and if it takes 7232 bytes, that makes 2 a pixel.
        const size_t from = (first + done) % BLOCK, size = std::min(BLOCK, count_ - (first + done - from));
        const int bytes = static_cast<int>(block.size() / size);
        now = std::min(count - done, size - from);
        unpackFrom(&block[from * bytes], bytes, {&room[done], now});
    }
    return room.data();
}

} // namespace zizod
