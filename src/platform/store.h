#pragma once

#include <string>

#include "base/text.h"

/// The local store: bytes under text keys that outlast the run. It is one file in the storage folder, which only its
/// owner can read. It isn't encrypted, so no secret belongs in it.
namespace zizod::store {

/// Empty for an unknown key.
Bytes get(const std::string& key);

void set(const std::string& key, Bytes value);

void clear();

} // namespace zizod::store
