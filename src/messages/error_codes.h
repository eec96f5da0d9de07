#pragma once

#include "wire/record.h"

namespace zizod {

/// The codes of an `ErrorResponse`. The client shows the server's text and never branches on them. The class has an
/// alias although no message carries it.
struct ZizodErrorCodes : Record {
#define ERROR_CODE(name, value) static constexpr int32_t name = value;
#include "messages/error_codes.inc"
#undef ERROR_CODE

    RECORD(ZizodErrorCodes, Record, "com.trelo.zizod.model.ZizodErrorCodes")
};

} // namespace zizod
