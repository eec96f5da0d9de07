#pragma once

#include "base/text.h"
#include "base/value.h"

#include <string_view>

namespace zizod {

class RecordCatalogue;

/// Reads one AMF3 value. Objects whose alias the catalogue knows become records, stamped with the loop's time; all
/// others become maps. What is referred to twice stays one object. Dates become numbers, byte arrays and XML texts,
/// vectors lists.
///
/// Throws `BadMessage` for broken input, and for a value that contains itself, is nested more than 200 deep or would
/// take more than 128 MB with all its references written out.
Value readAmf(std::string_view bytes, const RecordCatalogue& catalogue);
Value readAmf(std::string_view bytes);

/// Writes records as typed objects and maps as anonymous ones. Whole numbers beyond 29 bits go as doubles.
Bytes writeAmf(const Value& value);

} // namespace zizod
