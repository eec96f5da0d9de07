/*
 * Loads two independent lists of name parts from a table and joins random entries into names of at
 * least two characters.
 */
#include "channel/role_name_config.h"

#include "base/math_util.h"
#include "base/text.h"
#include "platform/http.h"
#include "shell/assets.h"

namespace zizod {
namespace {

constexpr int MOST_DRAWS = 100;

// The cast cuts the fraction off, so 4.9 becomes index 4.
size_t drawBelow(size_t count) { return static_cast<size_t>(MathUtil::intervalRandom(0, static_cast<double>(count))); }

} // namespace

RoleNameVO RoleNameVO::from(const std::vector<CsvRecord>& rows) {
    RoleNameVO names;
    for (const CsvRecord& row : rows) {
        for (const auto& [column, cell] : row) {
            // The columns may differ in length, and an empty cell must not become a name part.
            if (cell.empty()) continue;
            if (column == "prefixs") names.prefixs.push_back(cell);
            if (column == "roleNames") names.roleNames.push_back(cell);
        }
    }
    return names;
}

std::string RoleNameVO::randomName() const {
    // The limit ends the search when the table holds little but single characters.
    for (int draw = 0; draw < MOST_DRAWS && !roleNames.empty(); ++draw) {
        // Draws past the end of the list mean no prefix: 70 prefixes give a bound of 100, and 70
        // to 99 leave the name bare. An empty list gives 0, which isn't below its size either.
        const size_t prefix = drawBelow(prefixs.size() * 10 / 7);
        const std::string name =
            (prefix < prefixs.size() ? prefixs[prefix] : "") + roleNames[drawBelow(roleNames.size())];
        // Counts characters, not bytes, as one Chinese character takes three bytes in UTF-8.
        if (decodeUtf8(name).size() >= 2) return name;
    }
    return "";
}

void loadRoleNames(Scope& owner, std::function<void(RoleNameVO)> done) {
    fetch(
        owner, {Assets::getDataConfigPath("name", ".csv")},
        [done](Bytes file) { done(RoleNameVO::from(CSVUtil::CSVDataHandle(file))); }, [done] { done({}); });
}

} // namespace zizod
