#pragma once

#include "wire/amf.h"

namespace zizod {

/// No frame, and no message once it is unpacked, may be larger.
constexpr size_t LARGEST_MESSAGE = 16 << 20;

/// The body of a forward packet: one AMF3 value as a zlib stream.
Bytes packMessage(const Value& message);

/// A body that is no zlib stream is read as it stands. Throws `BadMessage`.
Value unpackMessage(std::string_view body, const RecordCatalogue& catalogue);

} // namespace zizod
