#pragma once

#include <string>

#include "base/text.h"
#include "base/value.h"

namespace zizod {

/// Throws `BadDocument`, which tells `name` and the place, when the text is broken or nested too deeply.
Value readJson(const Bytes& text, const std::string& name = "JSON");

/// One line of JSON. What JSON can't hold (an infinite number, for one) is written as null, bytes that are no UTF-8 as
/// U+FFFD.
Bytes writeJson(const Value& value);

} // namespace zizod
