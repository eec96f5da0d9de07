#pragma once

#include <cstdint>

/// What the AMF3 reader and writer share.
namespace zizod::amf {

/// The byte that every value begins with.
enum class Marker : uint8_t {
    undefined,
    null,
    no,
    yes,
    integer,
    number,
    string,
    xmlDocument,
    date,
    array,
    object,
    xml,
    byteArray,
    intVector,
    uintVector,
    numberVector,
    objectVector,
    dictionary,
};

// The low bits of the number after a marker. Each that is clear makes the rest of it a reference.
constexpr uint32_t INLINE = 1, INLINE_TRAITS = 2;
constexpr uint32_t EXTERNALIZABLE = 4, DYNAMIC = 8;

constexpr int32_t LARGEST_INTEGER = (1 << 28) - 1, SMALLEST_INTEGER = -(1 << 28);
constexpr int DEEPEST = 200;

} // namespace zizod::amf
