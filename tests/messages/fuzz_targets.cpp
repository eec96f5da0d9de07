/*
 * Holds three properties that must be true for whatever input comes: packets don't depend on how
 * the bytes are split, AMF that was written reads back the same, and inflating keeps to its limit.
 * Input that is refused ends the check quietly, while a broken property leaves as a
 * `std::logic_error`.
 */
#include "fuzz_targets.h"

#include "messages/catalogue.h"
#include "platform/compression.h"
#include "wire/amf.h"
#include "wire/frames.h"
#include "wire/record_type.h"

namespace zizod::fuzz {
namespace {

void require(bool holds, const char* what) {
    if (!holds) throw std::logic_error(what);
}

/// All that comes out of a stream that arrives in pieces of one size, written anew.
Bytes readInPieces(std::string_view stream, size_t piece) {
    Frames frames;
    Bytes found;
    // An empty stream comes with a piece size of 0, but then the loop is never entered.
    for (size_t at = 0; at < stream.size(); at += piece) {
        frames.feed(stream.substr(at, piece));
        // One piece may complete several packets, so they are drained until none is left.
        while (true) {
            try {
                const auto packet = frames.next();
                if (!packet) break;
                found += writePacket(*packet);
                // From here on the stream counts as enciphered. The key must be set before the
                // next packet is taken, whatever has already been fed.
                if (packet->type() == PacketType::SSL_OPEN_RES) frames.encipher("key");
            } catch (const BadMessage&) {
                found += "skipped";
            } catch (const BrokenStream&) {
                return found + "broken";
            }
        }
    }
    return found;
}

std::optional<Bytes> inflated(std::string_view packed, size_t limit) {
    try {
        return inflate(packed, limit);
    } catch (const std::runtime_error&) {
        return {};
    }
}

} // namespace

void packets(std::string_view input) {
    require(readInPieces(input, input.size()) == readInPieces(input, 3), "how the bytes arrive changes the packets");
}

void amf(std::string_view input) {
    Bytes written;
    try {
        written = writeAmf(readAmf(input, messageCatalogue()));
    } catch (const BadMessage&) {
        return;
    }
    // Compares two writings and not the input, which may spell the same value differently.
    require(writeAmf(readAmf(written, messageCatalogue())) == written, "what was written reads back as something else");
}

void inflater(std::string_view input) {
    constexpr size_t LIMIT = 1 << 16;
    if (const auto plain = inflated(input, LIMIT)) require(plain->size() <= LIMIT, "the limit was passed");

    // Random bytes are hardly ever a stream, so one is also made of them, and then cut and damaged.
    if (input.empty()) return;
    Bytes packed = deflate(input, input.size() % 7);
    require(inflated(packed, input.size()) == input, "a stream of just the limit's size is refused");
    require(!inflated(packed, input.size() - 1), "the limit was passed");
    // Without the cast a negative `char` would become a huge index. The remainder is below the
    // size, so the cut loses at least one byte.
    const size_t place = static_cast<uint8_t>(input.back()) % packed.size();
    require(!inflated(packed.substr(0, place), LIMIT), "a stream that is cut short passes");
    packed[place] ^= input.front();
    // The damaged stream may still be valid, so the result isn't checked.
    inflated(packed, LIMIT);
}

} // namespace zizod::fuzz
