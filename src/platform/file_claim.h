#pragma once

#include "platform/files.h"

#include <memory>

namespace zizod {

/// A file that belongs to one holder alone, in this or any other program, until the last copy of the claim has gone.
using FileClaim = std::shared_ptr<void>;

/// Empty while somebody else has the file. Where no file can be made nobody can be kept out.
FileClaim claimFile(const Path& path);

} // namespace zizod
