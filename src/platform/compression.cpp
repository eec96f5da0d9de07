/*
 * Packs and unpacks zlib streams in memory with libdeflate. The unpacker and the packers, one for
 * each level used, are kept between calls, so calls must not overlap on several threads.
 */
#include "platform/compression.h"

#include <libdeflate.h>

#include <algorithm>
#include <array>
#include <stdexcept>

#include "platform/owned.h"

namespace zizod {

Bytes inflate(std::string_view packed, size_t limit) {
    static const Owned<libdeflate_decompressor, libdeflate_free_decompressor> unpacker(libdeflate_alloc_decompressor());
    // A stream doesn't tell its size. A wrong guess is cheap: unpacking stops as soon as the room is used up.
    for (size_t room = std::min(limit, packed.size() * 8 + 1024);; room = std::min(limit, room * 4)) {
        // 100 packed bytes get 1824 bytes of room first, then 7296, and so on up to the limit.
        Bytes plain(room, '\0');
        size_t size = 0;
        const auto result =
            libdeflate_zlib_decompress(unpacker.get(), packed.data(), packed.size(), plain.data(), room, &size);
        if (result == LIBDEFLATE_SUCCESS) {
            plain.resize(size);
            return plain;
        }
        if (result != LIBDEFLATE_INSUFFICIENT_SPACE) throw std::runtime_error("broken zlib stream");
        // Checked only after a try with the full limit, so a stream of exactly that size still
        // passes.
        if (room == limit) throw std::runtime_error("zlib stream holds more than " + std::to_string(limit) + " bytes");
    }
}

Bytes deflate(std::string_view plain, int level) {
    static std::array<Owned<libdeflate_compressor, libdeflate_free_compressor>, 13> packers;
    // A level outside 0 to 12 makes at() throw std::out_of_range.
    auto& packer = packers.at(level);
    if (!packer) packer.reset(libdeflate_alloc_compressor(level));
    // The bound is the worst case, so packing can't run out of room; the resize then drops the
    // unused tail.
    Bytes packed(libdeflate_zlib_compress_bound(packer.get(), plain.size()), '\0');
    packed.resize(libdeflate_zlib_compress(packer.get(), plain.data(), plain.size(), packed.data(), packed.size()));
    return packed;
}

} // namespace zizod
