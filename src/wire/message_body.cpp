#include "wire/message_body.h"

#include "base/log.h"
#include "platform/compression.h"

#include <stdexcept>

namespace zizod {
namespace {

/// Shorter messages gain next to nothing from packing, which would take longer than all else on their way.
constexpr size_t WORTH_PACKING = 256;
constexpr int STORED = 0;

Bytes inflatedIfPossible(std::string_view body) {
    try {
        return inflate(body, LARGEST_MESSAGE);
    } catch (const std::runtime_error& error) {
        logLine(error.what());
        return Bytes(body);
    }
}

} // namespace

Bytes packMessage(const Value& message) {
    const Bytes plain = writeAmf(message);
    return plain.size() < WORTH_PACKING ? deflate(plain, STORED) : deflate(plain);
}

Value unpackMessage(std::string_view body, const RecordCatalogue& catalogue) {
    return readAmf(inflatedIfPossible(body), catalogue);
}

} // namespace zizod
