#pragma once

#include "base/string_utils.h"

#include <functional>

namespace zizod {

/// The translation catalogue, a file in the GNU MO format. Without one the Chinese source texts show.
class Gettext {
public:
    /// Loads the catalogue unless one is held. `done` comes in any case, also when the file is missing or broken.
    static void init(const std::string& location, std::function<void()> done = {});
    /// Takes the content of a catalogue file. A broken one counts as none and gives false.
    static bool read(std::string_view file);
    static void clear();

    static std::string translate(std::string_view source);
};

/// The text in the player's language, with "{0}", "{1}" … filled: `gettext("{0}级开启", 12)`.
template<class... Values> std::string gettext(std::string_view source, const Values&... values) {
    return StringUtils::format(Gettext::translate(source), values...);
}

} // namespace zizod
