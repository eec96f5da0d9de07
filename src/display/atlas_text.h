#pragma once

#include "platform/xml.h"

namespace zizod {

/// Reads an atlas description in either form (docs/formats.md); the text form gives what its XML form would. Throws
/// `BadDocument`, which tells `name` and the line.
Ref<Xml> readAtlasText(const Bytes& text, const std::string& name);

} // namespace zizod
