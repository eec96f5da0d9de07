#pragma once

#include "platform/files.h"

namespace zizod {

/// The lines of all files below a folder whose names end so, for tests that look at the program's own sources.
std::vector<std::string> linesBelow(const Path& folder, std::string_view ending);

} // namespace zizod
