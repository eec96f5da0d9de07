/*
 * Gathers lines from a whole folder tree for source checks. Their order follows the directory
 * iterator, so callers can't rely on a sorted one.
 */
#include "features/sources.h"

#include "base/text.h"

#include <algorithm>

namespace zizod {

std::vector<std::string> linesBelow(const Path& folder, std::string_view ending) {
    std::vector<std::string> lines;
    for (const auto& file : std::filesystem::recursive_directory_iterator(folder))
        if (file.path().string().ends_with(ending))
            std::ranges::move(split(files::read(file.path()).value(), '\n'), std::back_inserter(lines));
    return lines;
}

} // namespace zizod
