#pragma once

#include "base/scope.h"
#include "shell/csv.h"

namespace zizod {

/// Family names and given names, from which names for new roles are drawn.
struct RoleNameVO {
    /// The two columns "prefixs" and "roleNames" are lists of their own.
    static RoleNameVO from(const std::vector<CsvRecord>& rows);
    /// A given name, about seven times in ten behind a prefix. Empty when no name of two characters can be drawn.
    std::string randomName() const;

    std::vector<std::string> prefixs, roleNames;
};

/// Reads "name.csv". A file that can't be read gives no names.
void loadRoleNames(Scope& owner, std::function<void(RoleNameVO)> done);

} // namespace zizod
