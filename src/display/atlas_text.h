#pragma once

#include "platform/xml.h"

namespace zizod {

/// Reads the text form of an atlas description (docs/formats.md) into what its XML form would give. Throws
/// `BadDocument`, which tells `name` and the line.
Ref<Xml> readAtlasText(std::string_view text, const std::string& name);

} // namespace zizod
