#pragma once

#include "base/text.h"
#include "base/value.h"

#include <filesystem>

namespace zizod {

/// The game's side of the application, and its settings in the local store.
class AppUtils {
public:
    /// From now on a phone's back key calls the kit's exit, whatever is open, and so does Escape where there is no way
    /// back on the screen. On a phone, picture and sound rest while the application is in the background.
    static void init();
    /// Leaves those events to the launcher again.
    static void reset();
    static void exit();

    static std::string appId();
    /// Where the launcher keeps downloaded resources on a phone; empty on a PC.
    static std::filesystem::path localBaseFolder();

    /// Stores a text as it is, a flag as one byte, a number as a big-endian 32-bit integer if it is one and as a float
    /// if it isn't, and anything else as AMF3.
    static void writeLocalData(const std::string& key, const Value& value);
    /// Empty when nothing is stored. The reader must know the key's type.
    static Bytes readLocalData(const std::string& key);
    static int32_t readLocalWhole(const std::string& key, int32_t fallback = 0);
    static void resetLocalData();
};

} // namespace zizod
